#pragma once

#include "platform/graphics/Texture.h"

// The mouse pointer on the screen.
class Cursor {
public:
    // It points with its upper left corner. None brings back the system's own.
    static void SetPicture(const Ref<Texture>& picture);
    static void SetVisible(bool isVisible);
    // Held in place and hidden; movement still arrives.
    static void SetLocked(bool isLocked);
    static bool IsLocked();
};
