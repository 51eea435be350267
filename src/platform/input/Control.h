#pragma once

#include <cstdint>
#include <string_view>

enum class DeviceKind { Keyboard, Mouse, Touch, Pen, Gamepad };

// What a player can press or move. Keys are places on the keyboard, named as on an American one.
enum class Control : std::uint8_t {
    None,

    // clang-format off
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    // clang-format on
    Enter,
    KeypadEnter,
    Escape,
    Space,
    Tab,
    Backspace,
    Delete,
    Home,
    End,
    PageUp,
    PageDown,
    UpArrow,
    DownArrow,
    LeftArrow,
    RightArrow,
    LeftShift,
    RightShift,
    LeftControl,
    RightControl,
    LeftAlt,
    RightAlt,
    BackQuote,

    MousePosition,
    MouseMovement,
    MouseScroll,
    MouseLeft,
    MouseMiddle,
    MouseRight,

    // The first finger on the screen.
    TouchPosition,
    TouchPress,
    PenPosition,
    PenPress,
    PenInRange,

    SouthButton,
    EastButton,
    WestButton,
    NorthButton,
    LeftShoulder,
    RightShoulder,
    LeftTrigger,
    RightTrigger,
    LeftStick,
    RightStick,
    LeftStickPress,
    RightStickPress,
    DirectionPad,
    Start,
    Select,

    // One side of a stick or pad, as a button.
    LeftStickUp,
    LeftStickDown,
    LeftStickLeft,
    LeftStickRight,
    RightStickUp,
    RightStickDown,
    RightStickLeft,
    RightStickRight,
    DirectionPadUp,
    DirectionPadDown,
    DirectionPadLeft,
    DirectionPadRight,

    // Whatever points: mouse, finger or pen. Only bindings use these; no device sends them.
    PointerPosition,
    PointerPress,
    PointerSubmit,

    Count
};

DeviceKind DeviceOf(Control control);
// A key that writes or moves the caret in a text.
bool IsTyping(Control control);
// "keyboard/w", "gamepad/south"; None for an unknown name.
Control FindControl(std::string_view name);
std::string_view NameOf(Control control);
