#pragma once

#include "platform/scene/Component.h"

// Shows the collection items that the player has found.
class CollectionItemManager : public Component {
public:
    virtual void Setup() = 0;
};
