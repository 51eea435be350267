#pragma once

#include "platform/scene/Component.h"

// Marks the tokens that have something to offer.
class TokenIndicatorPanel : public Component {
public:
    virtual void Setup() = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
};
