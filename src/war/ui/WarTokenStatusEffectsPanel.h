#pragma once

#include "platform/scene/Component.h"
#include "war/WarKinds.h"

class WarToken;

// A row of icons for each unit's status effects. What they do to a battle is worked out elsewhere.
class WarTokenStatusEffectsPanel : public Component {
public:
    virtual void Add(const Ref<WarToken>& unit, WarTokenStatusEffectType effect) = 0;
    virtual void Remove(const Ref<WarToken>& unit, WarTokenStatusEffectType effect) = 0;
    virtual void RemoveAllForToken(const Ref<WarToken>& unit) = 0;
    virtual void RemoveAllInstances() = 0;
};
