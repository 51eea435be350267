#pragma once

#include "platform/scene/Component.h"

// Shows how far the works at the tokens have come.
class TokenProgressPanel : public Component {
public:
    virtual void Setup() = 0;
};
