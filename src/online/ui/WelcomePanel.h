#pragma once

#include "platform/scene/Component.h"

// Greets the player once.
class WelcomePanel : public Component {
public:
    virtual void Show() = 0;
};
