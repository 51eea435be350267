#pragma once

#include "platform/scene/Component.h"

class WarToken;

// The card of the selected unit.
class WarTokenSelectionPanel : public Component {
public:
    virtual void Setup() = 0; // nothing is selected
    virtual void Setup(const Ref<WarToken>& unit) = 0;
    virtual void Hide() = 0;
};
