#pragma once

#include "platform/input/DeviceEvent.h"
#include "platform/scene/Event.h"

#include <glm/vec2.hpp>

#include <vector>

// The devices as they are now, for whoever asks them directly. What the player means by them is the work of
// the input actions.
class Input {
public:
    // Mouse, finger or pen, whichever moved last; pixels from the bottom left.
    static glm::vec2 PointerPosition();
    static glm::vec2 PointerMovement(); // in this frame
    static DeviceKind PointingDevice(); // that moved last
    static glm::vec2 Scroll();          // in this frame, in notches; up and right are positive
    static glm::vec2 LeftStick() { return Vector(Control::LeftStick); }
    static glm::vec2 RightStick() { return Vector(Control::RightStick); }

    static float Value(Control control) { return Vector(control).x; } // of a button or trigger, 0 to 1
    static glm::vec2 Vector(Control control);
    static bool IsHeld(Control control) { return Value(control) >= pressPoint; }
    static bool WasPressed(Control control); // in this frame
    static bool WasReleased(Control control);
    // Held for longer than anybody presses: a thumb lies on the screen, or a gamepad under a cushion.
    static bool IsResting(Control control);
    static constexpr double secondsToRest = 1.0;

    struct Touch {
        int finger;
        glm::vec2 position;
        glm::vec2 movement; // in this frame
        bool isNew;
    };
    // Those on the screen now: at most two.
    static const std::vector<Touch>& Touches();

    static bool IsPresent(DeviceKind device);
    static bool IsPenInRange() { return IsHeld(Control::PenInRange); }
    static GamepadFamily Gamepad(); // the one connected or used last
    static Event<>& OnGamepadChanged();

    // A press, a push of a stick or a touch; moving the mouse alone doesn't count.
    static DeviceKind LastUsed();
    // Until this frame the player used a mouse, finger or pen.
    static bool WasPointing();
    static Event<DeviceKind>& OnDeviceUsed();
    static void TakeUp(DeviceKind device); // as its first press does

    // Everything that happened in this frame, in order: pointers and text fields walk it.
    static const std::vector<DeviceEvent>& EventsOfFrame();

    // Queues what a device says; the next frame hears it. Tests speak here too.
    static void Send(DeviceEvent event);
    static void Press(Control control); // now
    static void Release(Control control);
    static void Connect(DeviceKind device, GamepadFamily family = GamepadFamily::Generic);
    // What was held on it is released.
    static void Disconnect(DeviceKind device);

    static void ReadDevices(); // called by the frame loop
    static void Reset();
};
