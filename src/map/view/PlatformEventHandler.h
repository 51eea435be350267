#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"

// Does one thing on phones and tablets, and another elsewhere, when it is switched on.
class PlatformEventHandler : public Component {
public:
    static void Describe(Description<PlatformEventHandler>& description);

    Event<> ifPC;
    Event<> ifMobile;

protected:
    void OnSwitchedOn() override;
};
