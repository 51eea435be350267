#include "ui/adapters/GamepadSpriteHandler.h"

#include "platform/input/Input.h"
#include "platform/scene/Description.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Image.h"
#include "util/Log.h"

static const ComponentClass<GamepadSpriteHandler> registration;

void GamepadSpriteHandler::Describe(Description<GamepadSpriteHandler>& description) {
    description.Fields<&GamepadSpriteHandler::spriteList, &GamepadSpriteHandler::rotateOnGamepad,
                       &GamepadSpriteHandler::disableOnKeyboard>();
}

void GamepadSpriteHandler::OnCreated() {
    image = Object().Get<Image>();
    if (!image) {
        Log::Error("Image component not found");
        return;
    }
    if (spriteList.size() != static_cast<std::size_t>(GamepadControllerType::Count)) {
        Log::Error("Sprite list count does not match gamepad controller types");
        return;
    }
    defaultIcon = image->PicturePath();
    defaultRotation = Transform().LocalRotation();
    GameManager::Instance()->RegisterToOnInputTypeChanged(this, &GamepadSpriteHandler::Refresh);
    Input::OnGamepadChanged().Add(this, &GamepadSpriteHandler::Refresh);
    Refresh();
}

void GamepadSpriteHandler::Refresh() {
    const bool isGamepad = GameManager::IsCurrentInputGamepad();
    const auto type = Input::Gamepad() == GamepadFamily::PlayStation ? GamepadControllerType::Playstation
                                                                     : GamepadControllerType::Xbox;
    image->SetEnabled(isGamepad || !disableOnKeyboard);
    image->SetPicturePath(isGamepad ? spriteList[static_cast<std::size_t>(type)] : defaultIcon);
    const float turn = isGamepad && rotateOnGamepad ? 180.0f : 0.0f;
    Transform().SetLocalRotation(defaultRotation + glm::vec3(0.0f, 0.0f, turn));
}
