#include "platform/input/Control.h"

#include <algorithm>
#include <array>
#include <cstddef>
#include <iterator>

// In the order of the controls.
static constexpr std::string_view names[] = {
    "",
    // clang-format off
    "keyboard/a", "keyboard/b", "keyboard/c", "keyboard/d", "keyboard/e", "keyboard/f", "keyboard/g",
    "keyboard/h", "keyboard/i", "keyboard/j", "keyboard/k", "keyboard/l", "keyboard/m", "keyboard/n",
    "keyboard/o", "keyboard/p", "keyboard/q", "keyboard/r", "keyboard/s", "keyboard/t", "keyboard/u",
    "keyboard/v", "keyboard/w", "keyboard/x", "keyboard/y", "keyboard/z",
    "keyboard/0", "keyboard/1", "keyboard/2", "keyboard/3", "keyboard/4",
    "keyboard/5", "keyboard/6", "keyboard/7", "keyboard/8", "keyboard/9",
    "keyboard/f1", "keyboard/f2", "keyboard/f3", "keyboard/f4", "keyboard/f5", "keyboard/f6",
    "keyboard/f7", "keyboard/f8", "keyboard/f9", "keyboard/f10", "keyboard/f11", "keyboard/f12",
    "keyboard/enter", "keyboard/keypadEnter", "keyboard/escape", "keyboard/space", "keyboard/tab",
    "keyboard/backspace", "keyboard/delete", "keyboard/home", "keyboard/end", "keyboard/pageUp",
    "keyboard/pageDown", "keyboard/upArrow", "keyboard/downArrow", "keyboard/leftArrow",
    "keyboard/rightArrow", "keyboard/leftShift", "keyboard/rightShift", "keyboard/leftControl",
    "keyboard/rightControl", "keyboard/leftAlt", "keyboard/rightAlt", "keyboard/backQuote",

    "mouse/position", "mouse/movement", "mouse/scroll", "mouse/left", "mouse/middle", "mouse/right",
    "touch/position", "touch/press",
    "pen/position", "pen/press", "pen/inRange",

    "gamepad/south", "gamepad/east", "gamepad/west", "gamepad/north", "gamepad/leftShoulder",
    "gamepad/rightShoulder", "gamepad/leftTrigger", "gamepad/rightTrigger", "gamepad/leftStick",
    "gamepad/rightStick", "gamepad/leftStick/press", "gamepad/rightStick/press", "gamepad/directionPad",
    "gamepad/start", "gamepad/select",
    "gamepad/leftStick/up", "gamepad/leftStick/down", "gamepad/leftStick/left", "gamepad/leftStick/right",
    "gamepad/rightStick/up", "gamepad/rightStick/down", "gamepad/rightStick/left", "gamepad/rightStick/right",
    "gamepad/directionPad/up", "gamepad/directionPad/down", "gamepad/directionPad/left",
    "gamepad/directionPad/right",

    "pointer/position", "pointer/press", "pointer/submit",
    // clang-format on
};
static_assert(std::size(names) == static_cast<std::size_t>(Control::Count));

DeviceKind DeviceOf(Control control) {
    if (control < Control::MousePosition)
        return DeviceKind::Keyboard;
    if (control < Control::TouchPosition)
        return DeviceKind::Mouse;
    if (control < Control::PenPosition)
        return DeviceKind::Touch;
    return control < Control::SouthButton ? DeviceKind::Pen : DeviceKind::Gamepad;
}

Control FindControl(std::string_view name) {
    const auto found = std::find(std::begin(names), std::end(names), name);
    return found == std::end(names) ? Control::None : static_cast<Control>(found - std::begin(names));
}

std::string_view NameOf(Control control) {
    return names[static_cast<std::size_t>(control)];
}

bool IsTyping(Control control) {
    return control < Control::F1 || control == Control::Space ||
           (control >= Control::Backspace && control <= Control::RightArrow);
}
