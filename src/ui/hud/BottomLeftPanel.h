#pragma once

#include "platform/scene/Component.h"

// Shows the player's portrait and title.
class BottomLeftPanel : public Component {
public:
    virtual void Setup() = 0;
};
