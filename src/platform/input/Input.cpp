#include "platform/input/Input.h"

#include "platform/graphics/Screen.h"
#include "platform/input/InputDispatcher.h"
#include "platform/input/SystemEvents.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/Time.h"
#include "platform/ui/InputField.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstddef>
#include <optional>
#include <utility>

static const FrameStep readDevices(FramePhase::Devices, "input", &Input::ReadDevices);

namespace {

struct ControlState {
    glm::vec2 value{0.0f};
    bool wasPressed = false;
    bool wasReleased = false;
    double pressedAt = 0.0;
};

struct Devices {
    std::vector<DeviceEvent> queue;
    std::vector<DeviceEvent> eventsOfFrame;
    std::array<ControlState, static_cast<std::size_t>(Control::Count)> controls;
    std::vector<Input::Touch> touches;
    std::optional<glm::vec2> pointerPosition; // nobody knows before it moves
    glm::vec2 pointerMovement{0.0f};
    DeviceKind pointingDevice = DeviceKind::Mouse;
    std::array<bool, 5> isPresent{true, true, false, false, false};
    GamepadFamily gamepad = GamepadFamily::None;
    std::optional<DeviceKind> lastUsed;
    bool wasPointing = false;
    Event<DeviceKind> onDeviceUsed;
    Event<> onGamepadChanged;

    ControlState& Of(Control control) { return controls[static_cast<std::size_t>(control)]; }
};

Devices& State() {
    static Devices devices;
    return devices;
}

} // namespace

glm::vec2 Input::PointerPosition() {
    return State().pointerPosition.value_or(Screen::Size() / 2);
}
glm::vec2 Input::PointerMovement() {
    return State().pointerMovement;
}
DeviceKind Input::PointingDevice() {
    return State().pointingDevice;
}
glm::vec2 Input::Scroll() {
    return Vector(Control::MouseScroll);
}
glm::vec2 Input::Vector(Control control) {
    return State().Of(control).value;
}
bool Input::WasPressed(Control control) {
    return State().Of(control).wasPressed;
}
bool Input::WasReleased(Control control) {
    return State().Of(control).wasReleased;
}
bool Input::IsResting(Control control) {
    return IsHeld(control) && Time::RealSeconds() - State().Of(control).pressedAt >= secondsToRest;
}
const std::vector<Input::Touch>& Input::Touches() {
    return State().touches;
}
bool Input::IsPresent(DeviceKind device) {
    return State().isPresent[static_cast<std::size_t>(device)];
}
GamepadFamily Input::Gamepad() {
    return State().gamepad;
}
Event<>& Input::OnGamepadChanged() {
    return State().onGamepadChanged;
}
DeviceKind Input::LastUsed() {
    return State().lastUsed.value_or(DeviceKind::Mouse);
}
bool Input::WasPointing() {
    return State().wasPointing;
}
Event<DeviceKind>& Input::OnDeviceUsed() {
    return State().onDeviceUsed;
}
const std::vector<DeviceEvent>& Input::EventsOfFrame() {
    return State().eventsOfFrame;
}

void Input::Send(DeviceEvent event) {
    State().queue.push_back(std::move(event));
}

void Input::Press(Control control) {
    Send({Time::RealSeconds(), control, {1.0f, 0.0f}});
}

void Input::Release(Control control) {
    Send({Time::RealSeconds(), control});
}

void Input::Connect(DeviceKind device, GamepadFamily family) {
    State().isPresent[static_cast<std::size_t>(device)] = true;
    if (device == DeviceKind::Gamepad && std::exchange(State().gamepad, family) != family)
        State().onGamepadChanged.RaiseGuarded("a listener of the gamepads");
}

void Input::TakeUp(DeviceKind device) {
    State().lastUsed = device;
    State().onDeviceUsed.RaiseGuarded("a listener of the devices", device);
}

void Input::Disconnect(DeviceKind device) {
    State().isPresent[static_cast<std::size_t>(device)] = false;
    for (std::size_t i = 1; i < static_cast<std::size_t>(Control::Count); ++i) {
        const auto control = static_cast<Control>(i);
        if (DeviceOf(control) == device && Vector(control) != glm::vec2(0.0f))
            Release(control);
    }
}

static void Change(Control control, const glm::vec2& value, double time) {
    ControlState& state = State().Of(control);
    if (state.value == value)
        return;
    const bool wasHeld = state.value.x >= pressPoint;
    state.value = value;
    const bool isHeld = value.x >= pressPoint;
    state.wasPressed |= isHeld && !wasHeld;
    state.wasReleased |= wasHeld && !isHeld;
    if (isHeld && !wasHeld)
        state.pressedAt = time;
    InputDispatcher::Hear(control, time);
}

static void ChangeSides(const glm::vec2& stick, Control up, Control down, Control left, Control right,
                        double time) {
    Change(up, {std::max(stick.y, 0.0f), 0.0f}, time);
    Change(down, {std::max(-stick.y, 0.0f), 0.0f}, time);
    Change(left, {std::max(-stick.x, 0.0f), 0.0f}, time);
    Change(right, {std::max(stick.x, 0.0f), 0.0f}, time);
}

static void ChangeWithSides(const DeviceEvent& event) {
    Change(event.control, event.value, event.time);
    if (event.control == Control::LeftStick)
        ChangeSides(event.value, Control::LeftStickUp, Control::LeftStickDown, Control::LeftStickLeft,
                    Control::LeftStickRight, event.time);
    if (event.control == Control::RightStick)
        ChangeSides(event.value, Control::RightStickUp, Control::RightStickDown, Control::RightStickLeft,
                    Control::RightStickRight, event.time);
    if (event.control == Control::DirectionPad)
        ChangeSides(event.value, Control::DirectionPadUp, Control::DirectionPadDown,
                    Control::DirectionPadLeft, Control::DirectionPadRight, event.time);
}

static void MovePointer(const DeviceEvent& event) {
    State().pointerMovement += event.value - State().pointerPosition.value_or(glm::vec2(0.0f));
    State().pointerPosition = event.value;
    State().pointingDevice = DeviceOf(event.control);
}

static void FollowFinger(const DeviceEvent& event) {
    std::vector<Input::Touch>& touches = State().touches;
    const auto touch = std::find_if(touches.begin(), touches.end(),
                                    [&](const Input::Touch& known) { return known.finger == event.finger; });
    if (event.control == Control::TouchPosition) {
        if (touch == touches.end()) {
            touches.push_back({event.finger, event.value, glm::vec2(0.0f), true});
            return;
        }
        touch->movement += event.value - touch->position;
        touch->position = event.value;
    } else if (!event.IsPress() && touch != touches.end()) {
        touches.erase(touch);
    }
}

static void NoteUse(const DeviceEvent& event) {
    const bool isPlace = event.control == Control::MousePosition || event.control == Control::MouseMovement;
    const bool isUse = event.control != Control::None && !isPlace &&
                       std::max(std::abs(event.value.x), std::abs(event.value.y)) >= pressPoint;
    if (isUse)
        Input::TakeUp(DeviceOf(event.control));
}

// A key that writes into a text means nothing else, and neither does the one that ends the writing.
static bool IsForTextField(const DeviceEvent& event) {
    const bool isWriting = IsTyping(event.control) || event.control == Control::Escape;
    return isWriting && event.IsPress() && InputField::Active();
}

static void Hear(const DeviceEvent& event) {
    if (event.control == Control::None || event.isRepeat)
        return;
    NoteUse(event);
    if (DeviceOf(event.control) == DeviceKind::Touch) {
        FollowFinger(event);
        if (event.finger != 0)
            return;
    }
    if (event.control == Control::MousePosition || event.control == Control::TouchPosition ||
        event.control == Control::PenPosition)
        MovePointer(event);
    if (!IsForTextField(event))
        ChangeWithSides(event);
}

static void BeginFrame(Devices& devices, double now) {
    devices.pointerMovement = glm::vec2(0.0f);
    devices.wasPointing = devices.lastUsed && devices.lastUsed != DeviceKind::Keyboard &&
                          devices.lastUsed != DeviceKind::Gamepad;
    for (ControlState& state : devices.controls)
        state.wasPressed = state.wasReleased = false;
    for (Input::Touch& touch : devices.touches) {
        touch.movement = glm::vec2(0.0f);
        touch.isNew = false;
    }
    Change(Control::MouseScroll, glm::vec2(0.0f), now);
    Change(Control::MouseMovement, glm::vec2(0.0f), now);
}

void Input::ReadDevices() {
    const double now = Time::RealSeconds();
    Devices& devices = State();
    BeginFrame(devices, now);
    SystemEvents::Read();
    devices.eventsOfFrame = std::exchange(devices.queue, {});
    for (std::size_t i = 0; i < devices.eventsOfFrame.size(); ++i) {
        DeviceEvent& event = devices.eventsOfFrame[i];
        event.hasShift = IsHeld(Control::LeftShift) || IsHeld(Control::RightShift);
        event.hasControl = IsHeld(Control::LeftControl) || IsHeld(Control::RightControl);
        Hear(DeviceEvent(event));
    }
    InputDispatcher::Advance(now);
}

void Input::Reset() {
    Devices& devices = State();
    devices.onDeviceUsed.RemoveAll();
    devices.onGamepadChanged.RemoveAll();
    devices.queue.clear();
    devices.eventsOfFrame.clear();
    devices.controls.fill({});
    devices.touches.clear();
    devices.pointerPosition.reset();
    devices.pointerMovement = glm::vec2(0.0f);
    devices.pointingDevice = DeviceKind::Mouse;
    devices.isPresent = {true, true, false, false, false};
    devices.gamepad = GamepadFamily::None;
    devices.lastUsed.reset();
    devices.wasPointing = false;
}
