#pragma once

#include "platform/scene/Component.h"

class WarToken;

// A plate for each unit that is no city, with what it is worth.
class WarTokenUnitStatsPanel : public Component {
public:
    // Rebuilds all of them.
    virtual void Setup() = 0;
    // Refreshes the one that the unit has, if any.
    virtual void Setup(const Ref<WarToken>& unit) = 0;
    virtual void Show(const Ref<WarToken>& unit) = 0;
    virtual void HideAll() = 0;
};
