#pragma once

#include "platform/ui/PointerHandlers.h"

class SceneObject;

// The one object that keyboard and gamepad speak to.
class Selection {
public:
    static SceneObject* Current();
    // Selecting the same object again raises nothing.
    static void Select(SceneObject* object);
    static void Clear() { Select(nullptr); }

    // Whether the player should see what is selected: not while a mouse or finger is in use.
    static bool IsShown();

    // Reaches every component of the selected object.
    static void Submit();
    static void Navigate(Direction direction);

    static void Reset();
};
