#pragma once

#include "platform/scene/Component.h"

#include <glm/vec3.hpp>

// The gamepad's cursor over the map, in the middle of the screen. What lies under it feels it as it feels the
// mouse.
class GamepadCursor : public Component {
public:
    static void Describe(Description<GamepadCursor>& description);

    // A gamepad is used, and nothing keeps it from the map.
    static bool IsVisible();

protected:
    void OnFrame() override;

private:
    void Hover();

    Ref<SceneObject> picture;
    Ref<SceneObject> hovered;
    glm::vec3 placeOnMap{0.0f};
};
