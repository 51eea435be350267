#pragma once

#include "platform/scene/Component.h"

// Dims the CanvasGroup beside it while a gamepad's buttons don't reach the panel that it belongs to. A mouse
// may press it then.
class GamepadReach : public Component {
public:
    static void Describe(Description<GamepadReach>& description);

protected:
    void OnLateFrame() override;
};
