#pragma once

#include "platform/scene/Component.h"

class TokenData;

// Tells the facts of a token.
class TokenInformationPanel : public Component {
public:
    virtual void Setup(const Ref<TokenData>& token) = 0;
};
