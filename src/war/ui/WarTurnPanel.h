#pragma once

#include "platform/scene/Component.h"

#include <string>

// The banner that tells the phase and the turn.
class WarTurnPanel : public Component {
public:
    virtual void Setup(const std::string& title, int turn) = 0;
    virtual void Hide() = 0;
};
