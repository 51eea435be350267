#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"

#include <string>

class WarFragmentData;

// Leads through an operation of the war mode.
class WarFlowManager : public Component {
public:
    // A fresh state of the war in the active save, unless an operation is under way.
    virtual void Setup() = 0;
    // One that the player opens on the map.
    virtual void SetupWarFragment(const Ref<WarFragmentData>& warFragment) = 0;
    virtual void SetupDebugWar(const std::string& debugOperationName) = 0;
    virtual void SetIsAnyOperationInProgress(bool isInProgress) = 0;
    virtual void RefundDeployedTokens() = 0;

    Event<> onStartWarFragment;

    bool isWarFlowPaused = false; // while a story fragment is played
    bool isInOperationPhase = false;
};
