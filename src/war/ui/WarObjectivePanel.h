#pragma once

#include "platform/scene/Component.h"

class WarObjectiveData;
class WarToken;

// Marks on the map what has to be taken.
class WarObjectivePanel : public Component {
public:
    virtual void Setup(const Ref<WarObjectiveData>& objective) = 0;
    virtual void Setup(const Ref<WarToken>& city) = 0;
    virtual void RemoveObjective(const Ref<WarObjectiveData>& objective) = 0;
    virtual void RemoveObjective(const Ref<WarToken>& city) = 0;
};
