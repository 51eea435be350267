#pragma once

#include "platform/ui/PointerHandlers.h"

class SceneObject;

// The mouse, pen or finger on the interface and on the world under it.
//
// The devices step calls it, and so do tests. What is hit is found from topmost down: by sorting order of the
// canvas, then by place in the tree; the world comes last.
//
// A press means the place where it began: while the hand that holds it only trembles, the pointer stays
// there. Once it has clearly moved, a click needs what was pressed to lie where it is let go.
class Pointer {
public:
    static void MoveTo(glm::vec2 position);
    static void Press(glm::vec2 position, PointerButton button = PointerButton::Left);
    static void Release(glm::vec2 position, PointerButton button = PointerButton::Left);
    static void Scroll(glm::vec2 notches);

    // A finger is nowhere before it touches and after it has left.
    static void TouchDown(glm::vec2 position);
    static void TouchMove(glm::vec2 position);
    static void TouchUp(glm::vec2 position);
    // What is pressed now won't be clicked when it is let go.
    static void GiveUpClick();
    // Releases everything without a click: the window lost the pointer, or the device changed.
    static void Cancel();

    static glm::vec2 Position();
    // Whether a hand has clearly moved, and not only trembled. No finger lies as still as a mouse.
    static bool IsDrag(glm::vec2 from, glm::vec2 to, bool isTouch);
    // A control is being pressed, and clicked if it is let go where it lies.
    static bool HoldsControl();
    // A finger lies on the screen and has moved too far to press anything.
    static bool IsSwiping();
    // A list, a slider or the like goes along, wherever the press has got to.
    static bool IsDragging();
    // The topmost object under the pointer, interface or world; none for neither.
    static SceneObject* Hovered();

    // The topmost interface object at a point of the screen that catches the pointer.
    static SceneObject* InterfaceAt(glm::vec2 position);

    // Called once a frame: what lies under a resting pointer may have changed.
    static void Refresh(glm::vec2 movement = glm::vec2(0.0f));
    static void Reset();
};
