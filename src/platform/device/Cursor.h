#pragma once

#include "platform/graphics/Texture.h"

#include <glm/vec2.hpp>

// The mouse pointer on the screen.
class Cursor {
public:
    // None brings back the system's own. The hot spot counts from the picture's top left.
    static void SetPicture(Ref<Texture> picture, glm::ivec2 hotSpot = {0, 0});
    static void SetVisible(bool isVisible);
    // Held in place and hidden; movement still arrives.
    static void SetLocked(bool isLocked);
    static bool IsLocked();
};
