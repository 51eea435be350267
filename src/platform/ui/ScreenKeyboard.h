#pragma once

class InputField;

// The keyboard on the screen, for players without a real one. The device's own is used where it has one.
class ScreenKeyboard {
public:
    static void Open(InputField& field);
    static void Close();
    static bool IsOpen();
};
