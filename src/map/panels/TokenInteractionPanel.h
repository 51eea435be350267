#pragma once

#include "platform/scene/Component.h"

// Offers what can be done at the picked token.
class TokenInteractionPanel : public Component {
public:
    virtual bool IsShowing() const = 0;
};
