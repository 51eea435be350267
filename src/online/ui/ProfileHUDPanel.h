#pragma once

#include "platform/scene/Component.h"

// The player's profile at the top of the screen.
class ProfileHUDPanel : public Component {
public:
    virtual void Setup() = 0;
};
