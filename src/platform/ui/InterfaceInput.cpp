#include "platform/input/Input.h"
#include "platform/input/PlayerInput.h"
#include "platform/scene/Console.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/Time.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/Selection.h"

#include <SDL.h>
#include <glm/geometric.hpp>

#include <cmath>
#include <optional>

// Takes what the devices report to the pointer, the selection and the field that is being written.

namespace {

constexpr double firstRepeat = 0.45; // seconds until a held direction moves on
constexpr double nextRepeat = 0.12;

glm::vec2 mousePlace(0.0f); // or a pen's
glm::vec2 fingerPlace(0.0f);
bool isFingerDown = false;
std::optional<Direction> heldDirection;
double repeatAt = 0.0;

struct FieldKey {
    Control control;
    InputField::Key key;
};
constexpr FieldKey fieldKeys[] = {
    {Control::Backspace, InputField::Key::Backspace}, {Control::Delete, InputField::Key::Delete},
    {Control::LeftArrow, InputField::Key::Left},      {Control::RightArrow, InputField::Key::Right},
    {Control::UpArrow, InputField::Key::Up},          {Control::DownArrow, InputField::Key::Down},
    {Control::Home, InputField::Key::Home},           {Control::End, InputField::Key::End},
    {Control::Enter, InputField::Key::Enter},         {Control::KeypadEnter, InputField::Key::Enter},
    {Control::Escape, InputField::Key::Escape},       {Control::Tab, InputField::Key::Tab},
};

void UseClipboard(InputField& field, Control control) {
    if (control == Control::A)
        field.SelectAll();
    if ((control == Control::C || control == Control::X) && !field.SelectedText().empty()) {
        SDL_SetClipboardText(field.SelectedText().c_str());
        if (control == Control::X)
            field.Press(InputField::Key::Delete);
    }
    if (control != Control::V)
        return;
    char* copied = SDL_GetClipboardText();
    field.Type(copied ? copied : "");
    SDL_free(copied);
}

void Write(InputField& field, const DeviceEvent& event) {
    if (!event.text.empty()) {
        field.Type(event.text);
        return;
    }
    if (!event.IsPress())
        return;
    if (event.hasControl)
        UseClipboard(field, event.letter == Control::None ? event.control : event.letter);
    for (const FieldKey& fieldKey : fieldKeys)
        if (fieldKey.control == event.control)
            field.Press(fieldKey.key, event.hasShift, event.hasControl);
}

void Press(PointerButton button, bool isDown) {
    if (isDown)
        Pointer::Press(mousePlace, button);
    else
        Pointer::Release(mousePlace, button);
}

// Only the first finger is a pointer: two of them zoom the map.
void FollowFinger(const DeviceEvent& event) {
    if (event.finger != 0)
        return;
    const bool isDown = event.IsPress();
    if (event.control == Control::TouchPosition) {
        fingerPlace = event.value;
        if (isFingerDown)
            Pointer::TouchMove(fingerPlace);
    } else if (isDown != isFingerDown) {
        isFingerDown = isDown;
        if (isDown)
            Pointer::TouchDown(fingerPlace);
        else
            Pointer::TouchUp(fingerPlace);
    }
}

// By a frame, or lit by the mouse that lies on it. What a mouse has left behind nobody means: the first press
// of a key or a gamepad frames it.
bool IsMarked() {
    const SceneObject* selected = Selection::Current();
    const SceneObject* lit = Pointer::Hovered();
    return !Input::WasPointing() || (selected && lit && lit->IsBelow(*selected));
}

void Hear(const DeviceEvent& event) {
    const bool isDown = event.IsPress();
    switch (event.control) {
    case Control::MousePosition:
    case Control::PenPosition:
        mousePlace = event.value;
        if (Input::LastUsed() != DeviceKind::Gamepad) // a bumped table doesn't choose another answer
            Pointer::MoveTo(mousePlace);
        return;
    case Control::MouseLeft:
    case Control::PenPress:
        Press(PointerButton::Left, isDown);
        return;
    case Control::MouseRight:
        Press(PointerButton::Right, isDown);
        return;
    case Control::MouseMiddle:
        Press(PointerButton::Middle, isDown);
        return;
    case Control::MouseScroll:
        Pointer::Scroll(event.value);
        return;
    case Control::TouchPosition:
    case Control::TouchPress:
        FollowFinger(event);
        return;
    case Control::Enter:
    case Control::KeypadEnter:
    case Control::SouthButton:
        if (isDown && !event.isRepeat && IsMarked())
            Selection::Submit();
        return;
    default:
        return;
    }
}

// A thumb trembles, also between two sides: the one that is held goes on until another is clearly ahead, or
// none is held any more.
std::optional<Direction> DirectionOf(glm::vec2 stick) {
    constexpr glm::vec2 sides[] = {{-1.0f, 0.0f}, {0.0f, 1.0f}, {1.0f, 0.0f}, {0.0f, -1.0f}};
    const float furthest = std::max(std::abs(stick.x), std::abs(stick.y));
    const float needed = std::max(furthest, pressPoint) * releasePoint / pressPoint;
    if (heldDirection && glm::dot(stick, sides[static_cast<int>(*heldDirection)]) >= needed)
        return heldDirection;
    if (furthest < pressPoint)
        return std::nullopt;
    if (std::abs(stick.x) > std::abs(stick.y))
        return stick.x > 0.0f ? Direction::Right : Direction::Left;
    return stick.y > 0.0f ? Direction::Up : Direction::Down;
}

void Navigate() {
    std::optional<Direction> direction = DirectionOf(Input::Vector(Control::DirectionPad));
    if (!direction)
        direction = DirectionOf(Input::LeftStick());
    const bool isNew = direction != heldDirection;
    heldDirection = direction;
    if (!direction || (!isNew && Time::Seconds() < repeatAt))
        return;
    repeatAt = Time::Seconds() + (isNew ? firstRepeat : nextRepeat);
    Selection::Navigate(*direction);
}

void Take(const DeviceEvent& event) {
    InputField* field = InputField::Active();
    const DeviceKind device = event.control == Control::None ? DeviceKind::Keyboard : DeviceOf(event.control);
    if (field && device == DeviceKind::Keyboard)
        Write(*field, event);
    else
        Hear(event);
}

void Listen() {
    if (!PlayerInput::IsInterfaceFed())
        return Pointer::Cancel();
    if (Input::LastUsed() == DeviceKind::Gamepad)
        Pointer::Cancel(); // where the mouse was left nobody looks: only one control is marked
    Pointer::Refresh();
    for (const DeviceEvent& event : Input::EventsOfFrame()) {
        try {
            Take(event);
        } catch (...) {
            Console::Exception(std::current_exception(), "a listener of the interface");
        }
    }
    Navigate();
}

const FrameStep step(FramePhase::Pointer, "interface input", &Listen);

} // namespace
