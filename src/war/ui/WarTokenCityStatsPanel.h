#pragma once

#include "platform/scene/Component.h"

class WarToken;

// A plate for each city, with what it is worth.
class WarTokenCityStatsPanel : public Component {
public:
    // Rebuilds all of them.
    virtual void Setup() = 0;
    // Refreshes the one that the unit has, if any.
    virtual void Setup(const Ref<WarToken>& unit) = 0;
    virtual void Show(const Ref<WarToken>& city) = 0;
    virtual void HideAll() = 0;
};
