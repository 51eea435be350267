#pragma once

#include "platform/scene/Component.h"

// The action points of the turn, and the button that ends it.
class WarHUDPanel : public Component {
public:
    enum class WarHUDButtonState { EndTurn = 0, EnemyTurn = 1, ReinforcementDeploy = 2, OperationStart = 3 };

    // Refreshes the points and shows itself.
    virtual void Setup() = 0;
    virtual void Setup(WarHUDButtonState buttonState) = 0;
    virtual void Hide() = 0;
    virtual void SetInteractable(bool isInteractable) = 0;
    // The veil over the map while the enemy moves. It catches clicks.
    virtual void SetEnemyTurnBackgroundState(bool isOn) = 0;
};
