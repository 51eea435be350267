#pragma once

#include "core/GameManager.h"
#include "platform/scene/Component.h"

class PlayerInput;

// Tells the game in every frame which kind of device the player uses, and remembers it for the next start.
//
// It stands beside a PlayerInput; without one it does nothing.
class PlayerInputHandler : public Component {
public:
    static void Describe(Description<PlayerInputHandler>& description);

    // Off while scenes change. On again, the player goes on with the devices used last.
    void SetPlayerInputState(bool state);

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void OnInputTypeChanged(GameManager::InputType inputType);

    Ref<PlayerInput> playerInput;
};
