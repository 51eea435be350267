#pragma once

#include "platform/scene/Component.h"

#include <functional>

// The button that ends the turn.
class ContinueButtonPanel : public Component {
public:
    // Shows itself; a press calls back once.
    virtual void SetupForTurnEnd(std::function<void()> callback) = 0;
};
