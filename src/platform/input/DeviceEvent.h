#pragma once

#include "platform/input/Control.h"

#include <glm/vec2.hpp>

#include <string>

enum class GamepadFamily { None, Generic, Xbox, PlayStation, Nintendo };

// From here on something that can be moved a little counts as pressed: a trigger, a stick.
constexpr float pressPoint = 0.5f;
// Until here it goes on to: a hand that holds it halfway trembles.
constexpr float releasePoint = 0.35f;

// What a device reports: a control has a new value, or text was typed.
struct DeviceEvent {
    bool IsPress() const { return value.x >= pressPoint; } // of a button

    double time = 0.0; // on the game's clock, when it happened
    Control control = Control::None;
    glm::vec2 value{0.0f}; // a button's in x; places are in pixels from the bottom left
    int finger = 0;        // 0 and 1 on a touch screen
    bool isRepeat = false; // a key held down: no action hears it, text fields do
    std::string text = {}; // typed, with control None
    // What is written on a key, where that's a Latin letter: A lies elsewhere on a French keyboard. It may
    // also lie where there is no control.
    Control letter = Control::None;
    // Held when it happened: a quick chord has ended before its frame begins.
    bool hasShift = false;
    bool hasControl = false;
};
