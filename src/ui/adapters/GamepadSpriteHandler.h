#pragma once

#include "core/GameManager.h"
#include "platform/scene/FieldSource.h"

#include <vector>

class Image;

// Shows the button of the gamepad in use on the picture beside it.
class GamepadSpriteHandler : public Component {
public:
    enum class GamepadControllerType { Xbox = 0, Playstation = 1, Count };

    static void Describe(Description<GamepadSpriteHandler>& description);

protected:
    void OnCreated() override;

private:
    void Refresh();

    std::vector<AssetPath> spriteList; // one for each type
    bool rotateOnGamepad = false;      // upside down then
    bool disableOnKeyboard = false;    // only there for gamepads
    Ref<Image> image;
    AssetPath defaultIcon;
    glm::vec3 defaultRotation{0.0f};
};
