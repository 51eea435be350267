#pragma once

class InputField;
class SceneObject;

// The keyboard on the screen, for players without a real one at hand. The device's own is used where it has
// one.
class ScreenKeyboard {
public:
    // While a finger or a gamepad is in use.
    static bool IsNeeded();
    static void Open(InputField& field);
    static void Close();
    // Whoever selects something else has finished writing. A control that is pressed stays under the finger
    // until it is let go, since a form sinks back with the keyboard; the writing ends before it is clicked.
    static void CloseWhenLeft();
    static bool IsOpen();
    // Its keys, and what is between them.
    static bool Has(const SceneObject& object);
    // Of what it covers at the lower edge: pixels from the bottom.
    static float TopEdge();
};
