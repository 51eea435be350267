#include "ui/framework/focus/PlayerInputHandler.h"

#include "core/VelmarchControls.h"
#include "core/settings/LocalPlayerSettings.h"
#include "platform/input/Input.h"
#include "platform/input/PlayerInput.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "ui/framework/looks/FadePanel.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <string>
#include <utility>

static const ComponentClass<PlayerInputHandler> registration;
static const ManagerClass<PlayerInputHandler> slot;

static constexpr const char* controlSchemeReferenceName = "ControlScheme";
static constexpr const char* gamepadScheme = "Gamepad";
static constexpr std::pair<const char*, GameManager::InputType> schemes[] = {
    {"Keyboard&Mouse", GameManager::InputType::MouseKeyboard},
    {gamepadScheme, GameManager::InputType::Gamepad},
    {"Touch", GameManager::InputType::Touch}};

void PlayerInputHandler::Describe(Description<PlayerInputHandler>&) {}

void PlayerInputHandler::OnCreated() {
    playerInput = Object().Get<PlayerInput>();
    if (!playerInput) {
        Log::Error("Player Input not found");
        return;
    }
    playerInput->SetSchemes(VelmarchControls().Set().Schemes());
    if (const Ref<GameManager> game = GameManager::Instance())
        game->RegisterToOnInputTypeChanged(this, &PlayerInputHandler::OnInputTypeChanged);
    SetPlayerInputState(true);
}

void PlayerInputHandler::SetPlayerInputState(bool state) {
    if (!playerInput)
        return;
    playerInput->SetEnabled(state);
    if (!state) {
        playerInput->DeactivateInput();
        return;
    }
    const std::string stored = LocalPlayerSettings::GetString(controlSchemeReferenceName);
    if (!stored.empty() && stored != playerInput->CurrentScheme())
        playerInput->SwitchScheme(stored);
    playerInput->ActivateInput();
}

void PlayerInputHandler::OnFrame() {
    const Ref<GameManager> game = GameManager::Instance();
    if (!playerInput || !game)
        return;
    playerInput->FeedInterface(!FadePanel::IsOverScreen());
    // A pen over the screen plays like a finger, whatever was used last.
    if (Input::IsPenInRange()) {
        game->SetInputType(GameManager::InputType::Touch);
        return;
    }
    // Elsewhere moving the mouse alone doesn't count: the table was bumped into. Without the gamepad that was
    // used last there is nothing else.
    if (playerInput->CurrentScheme() == gamepadScheme && !Input::IsPresent(DeviceKind::Gamepad) &&
        Input::PointerMovement() != glm::vec2(0.0f))
        Input::TakeUp(DeviceKind::Mouse);
    for (const auto& [scheme, inputType] : schemes)
        if (playerInput->CurrentScheme() == scheme)
            game->SetInputType(inputType);
}

void PlayerInputHandler::OnInputTypeChanged(GameManager::InputType inputType) {
    for (const auto& [scheme, ofScheme] : schemes)
        if (ofScheme == inputType)
            LocalPlayerSettings::SetString(controlSchemeReferenceName, scheme);
    LocalPlayerSettings::Save();
}
