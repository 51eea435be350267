#include "platform/input/SystemEvents.h"

#include "platform/device/Device.h"
#include "platform/graphics/Window.h"
#include "platform/input/Input.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/Time.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/ScreenKeyboard.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <iterator>
#include <map>
#include <optional>
#include <utility>

namespace {

struct Key {
    SDL_Scancode code;
    Control control;
};

// Letters, digits and function keys follow each other in both worlds.
constexpr Key keys[] = {
    {SDL_SCANCODE_RETURN, Control::Enter},
    {SDL_SCANCODE_KP_ENTER, Control::KeypadEnter},
    {SDL_SCANCODE_ESCAPE, Control::Escape},
    {SDL_SCANCODE_SPACE, Control::Space},
    {SDL_SCANCODE_TAB, Control::Tab},
    {SDL_SCANCODE_BACKSPACE, Control::Backspace},
    {SDL_SCANCODE_DELETE, Control::Delete},
    {SDL_SCANCODE_HOME, Control::Home},
    {SDL_SCANCODE_END, Control::End},
    {SDL_SCANCODE_PAGEUP, Control::PageUp},
    {SDL_SCANCODE_PAGEDOWN, Control::PageDown},
    {SDL_SCANCODE_UP, Control::UpArrow},
    {SDL_SCANCODE_DOWN, Control::DownArrow},
    {SDL_SCANCODE_LEFT, Control::LeftArrow},
    {SDL_SCANCODE_RIGHT, Control::RightArrow},
    {SDL_SCANCODE_LSHIFT, Control::LeftShift},
    {SDL_SCANCODE_RSHIFT, Control::RightShift},
    {SDL_SCANCODE_LCTRL, Control::LeftControl},
    {SDL_SCANCODE_RCTRL, Control::RightControl},
    {SDL_SCANCODE_LALT, Control::LeftAlt},
    {SDL_SCANCODE_RALT, Control::RightAlt},
    {SDL_SCANCODE_GRAVE, Control::BackQuote},
    {SDL_SCANCODE_0, Control::Digit0},
};

// In the order of SDL's buttons; the pad's four sides are read together.
constexpr Control gamepadButtons[] = {
    Control::SouthButton,     Control::EastButton,   Control::WestButton,    Control::NorthButton,
    Control::Select,          Control::None,         Control::Start,         Control::LeftStickPress,
    Control::RightStickPress, Control::LeftShoulder, Control::RightShoulder,
};

constexpr Control mouseButtons[] = {Control::MouseLeft, Control::MouseMiddle, Control::MouseRight};

Control After(Control first, int steps) {
    return static_cast<Control>(static_cast<int>(first) + steps);
}

Control ControlOf(SDL_Scancode code) {
    if (code >= SDL_SCANCODE_A && code <= SDL_SCANCODE_Z)
        return After(Control::A, code - SDL_SCANCODE_A);
    if (code >= SDL_SCANCODE_1 && code <= SDL_SCANCODE_9)
        return After(Control::Digit1, code - SDL_SCANCODE_1);
    if (code >= SDL_SCANCODE_F1 && code <= SDL_SCANCODE_F12)
        return After(Control::F1, code - SDL_SCANCODE_F1);
    for (const Key& key : keys)
        if (key.code == code)
            return key.control;
    return Control::None;
}

// Keyboards without Latin letters have their chords where those would lie.
Control LetterOn(const SDL_Keysym& key) {
    return key.sym >= SDLK_a && key.sym <= SDLK_z ? After(Control::A, key.sym - SDLK_a) : Control::None;
}

// Many try it for the full screen.
bool IsEnterWithAlt(const SDL_Keysym& key) {
    const Control control = ControlOf(key.scancode);
    return (control == Control::Enter || control == Control::KeypadEnter) && (key.mod & KMOD_ALT) != 0;
}

Control ControlOfMouseButton(Uint8 button) {
    if (button == SDL_BUTTON_LEFT)
        return Control::MouseLeft;
    if (button == SDL_BUTTON_MIDDLE)
        return Control::MouseMiddle;
    return button == SDL_BUTTON_RIGHT ? Control::MouseRight : Control::None;
}

// The upper row is the last one that still lies on the screen.
glm::vec2 ToPixels(int x, int y) {
    const float scale = Window::PixelsPerUnit();
    return {static_cast<float>(x) * scale,
            static_cast<float>(Window::PixelSize().y - 1) - static_cast<float>(y) * scale};
}

GamepadFamily FamilyOf(SDL_GameController* controller) {
    switch (SDL_GameControllerGetType(controller)) {
    case SDL_CONTROLLER_TYPE_XBOX360:
    case SDL_CONTROLLER_TYPE_XBOXONE:
        return GamepadFamily::Xbox;
    case SDL_CONTROLLER_TYPE_PS3:
    case SDL_CONTROLLER_TYPE_PS4:
    case SDL_CONTROLLER_TYPE_PS5:
        return GamepadFamily::PlayStation;
    case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_PRO:
    case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_LEFT:
    case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_RIGHT:
    case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_PAIR:
        return GamepadFamily::Nintendo;
    default:
        return GamepadFamily::Generic;
    }
}

float AxisOf(SDL_GameController* controller, SDL_GameControllerAxis axis) {
    return static_cast<float>(SDL_GameControllerGetAxis(controller, axis)) / 32767.0f;
}

glm::vec2 StickOf(SDL_GameController* controller, SDL_GameControllerAxis x, SDL_GameControllerAxis y) {
    return {AxisOf(controller, x), -AxisOf(controller, y)};
}

glm::vec2 PadOf(SDL_GameController* controller) {
    const auto held = [controller](SDL_GameControllerButton button) {
        return static_cast<float>(SDL_GameControllerGetButton(controller, button));
    };
    return {held(SDL_CONTROLLER_BUTTON_DPAD_RIGHT) - held(SDL_CONTROLLER_BUTTON_DPAD_LEFT),
            held(SDL_CONTROLLER_BUTTON_DPAD_UP) - held(SDL_CONTROLLER_BUTTON_DPAD_DOWN)};
}

// Translates one frame's events. What only counts as a sum, wheel and movement, is sent once.
class Translation {
public:
    void Hear(const SDL_Event& event);
    void Finish();

private:
    void Send(Uint32 ticks, Control control, glm::vec2 value, int finger = 0) const;
    void SendMousePlace(const SDL_WindowEvent& event) const;
    void HearWindow(const SDL_WindowEvent& event) const;
    void HearKey(const SDL_KeyboardEvent& event) const;
    void HearFinger(const SDL_TouchFingerEvent& event) const;
    void HearGamepadButton(const SDL_ControllerButtonEvent& event) const;
    void HearGamepadAxis(const SDL_ControllerAxisEvent& event) const;

    glm::vec2 scroll{0.0f};
    glm::vec2 movement{0.0f};
};

struct Finger {
    SDL_FingerID id;
    glm::vec2 place; // where it lies still
    double since;
};

std::map<SDL_JoystickID, SDL_GameController*> gamepads;
std::array<std::optional<Finger>, 2> fingers;
bool isMouseInside = false; // the window

double TimeOf(Uint32 ticks) {
    return Time::RealSeconds() - static_cast<double>(static_cast<Sint32>(SDL_GetTicks() - ticks)) / 1000.0;
}

void Translation::Send(Uint32 ticks, Control control, glm::vec2 value, int finger) const {
    if (control != Control::None)
        Input::Send({TimeOf(ticks), control, value, finger});
}

void Translation::HearKey(const SDL_KeyboardEvent& event) const {
    const bool isDown = event.type == SDL_KEYDOWN;
    if (isDown && IsEnterWithAlt(event.keysym))
        return;
    DeviceEvent heard{TimeOf(event.timestamp), ControlOf(event.keysym.scancode)};
    heard.value.x = isDown ? 1.0f : 0.0f;
    heard.isRepeat = event.repeat != 0;
    heard.letter = LetterOn(event.keysym);
    if (heard.control != Control::None || heard.letter != Control::None)
        Input::Send(heard);
}

void Translation::Finish() {
    if (movement != glm::vec2(0.0f))
        Send(SDL_GetTicks(), Control::MouseMovement, movement);
    if (scroll != glm::vec2(0.0f))
        Send(SDL_GetTicks(), Control::MouseScroll, scroll);
}

// The system's mouse: what the window last heard of it was told before the window changed.
void Translation::SendMousePlace(const SDL_WindowEvent& event) const {
    glm::ivec2 mouse(0);
    glm::ivec2 corner(0);
    SDL_GetGlobalMouseState(&mouse.x, &mouse.y);
    SDL_GetWindowPosition(SDL_GetWindowFromID(event.windowID), &corner.x, &corner.y);
    Send(event.timestamp, Control::MousePosition, ToPixels(mouse.x - corner.x, mouse.y - corner.y));
}

// Nobody tells when a button is let go over another window. The game pauses first, and the pointer drops what
// it holds: so none of that counts as a click.
void LoseFocus() {
    FrameLoop::NotifyFocus(false);
    Pointer::Cancel();
    for (const Control button : mouseButtons)
        Input::Release(button);
}

void Translation::HearWindow(const SDL_WindowEvent& event) const {
    constexpr glm::vec2 nowhere(-1.0f);
    Window::Note(event);
    switch (event.event) {
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        FrameLoop::NotifyFocus(true);
        break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
        return LoseFocus();
    case SDL_WINDOWEVENT_ENTER: // where it left it may also come back, which is no movement
        isMouseInside = true;
        return SendMousePlace(event);
    case SDL_WINDOWEVENT_MOVED:
    case SDL_WINDOWEVENT_SIZE_CHANGED: // beneath a mouse that lies still
        break;
    case SDL_WINDOWEVENT_LEAVE:
        // What is dragged goes on. SDL takes a button for held that was let go over another window.
        if (std::any_of(std::begin(mouseButtons), std::end(mouseButtons), &Input::IsHeld))
            return;
        isMouseInside = false;
        return Send(event.timestamp, Control::MousePosition, nowhere);
    default:
        return;
    }
    if (isMouseInside)
        SendMousePlace(event);
}

// Whoever holds a phone may rest a thumb on its screen: the next finger points then, and the thumb presses
// nothing. On the map it counts as the second one. Who writes with both thumbs has the next key down before
// the last one is up.
void Translation::HearFinger(const SDL_TouchFingerEvent& event) const {
    const glm::vec2 place = glm::vec2(event.x, 1.0f - event.y) * glm::vec2(Window::PixelSize());
    const Finger finger{event.fingerId, place, TimeOf(event.timestamp)};
    if (event.type == SDL_FINGERDOWN) {
        const bool isResting = fingers[0] && finger.since - fingers[0]->since >= Input::secondsToRest;
        if (fingers[0] && !fingers[1] && (isResting || ScreenKeyboard::IsOpen())) {
            if (isResting)
                Pointer::GiveUpClick();
            Send(event.timestamp, Control::TouchPress, {0.0f, 0.0f});
            Send(event.timestamp, Control::TouchPosition, fingers[0]->place, 1);
            fingers[1] = std::exchange(fingers[0], std::nullopt);
        }
        for (auto& slot : fingers)
            if (!slot) {
                slot = finger;
                break;
            }
    }
    for (int i = 0; i < 2; ++i) {
        auto& slot = fingers[static_cast<std::size_t>(i)];
        if (!slot || slot->id != event.fingerId)
            continue;
        if (Pointer::IsDrag(slot->place, place, true)) {
            slot = finger;
            if (i == 1)
                Pointer::GiveUpClick(); // the two zoom
        }
        Send(event.timestamp, Control::TouchPosition, place, i);
        if (event.type == SDL_FINGERDOWN)
            Send(event.timestamp, Control::TouchPress, {1.0f, 0.0f}, i);
        if (event.type == SDL_FINGERUP) {
            Send(event.timestamp, Control::TouchPress, {0.0f, 0.0f}, i);
            slot.reset();
        }
    }
}

// Prompts have the letters of the gamepad that is played with, where there are several.
void TakeUpGamepad(SDL_JoystickID id) {
    Input::Connect(DeviceKind::Gamepad, FamilyOf(SDL_GameControllerFromInstanceID(id)));
}

void Translation::HearGamepadButton(const SDL_ControllerButtonEvent& event) const {
    if (event.state == SDL_PRESSED)
        TakeUpGamepad(event.which);
    if (event.button >= SDL_CONTROLLER_BUTTON_DPAD_UP && event.button <= SDL_CONTROLLER_BUTTON_DPAD_RIGHT)
        Send(event.timestamp, Control::DirectionPad, PadOf(SDL_GameControllerFromInstanceID(event.which)));
    else if (event.button < std::size(gamepadButtons))
        Send(event.timestamp, gamepadButtons[event.button], {static_cast<float>(event.state), 0.0f});
}

void Translation::HearGamepadAxis(const SDL_ControllerAxisEvent& event) const {
    SDL_GameController* controller = SDL_GameControllerFromInstanceID(event.which);
    const glm::vec2 value(static_cast<float>(event.value) / 32767.0f, 0.0f);
    if (std::abs(value.x) >= pressPoint)
        TakeUpGamepad(event.which);
    switch (event.axis) {
    case SDL_CONTROLLER_AXIS_LEFTX:
    case SDL_CONTROLLER_AXIS_LEFTY:
        return Send(event.timestamp, Control::LeftStick,
                    StickOf(controller, SDL_CONTROLLER_AXIS_LEFTX, SDL_CONTROLLER_AXIS_LEFTY));
    case SDL_CONTROLLER_AXIS_RIGHTX:
    case SDL_CONTROLLER_AXIS_RIGHTY:
        return Send(event.timestamp, Control::RightStick,
                    StickOf(controller, SDL_CONTROLLER_AXIS_RIGHTX, SDL_CONTROLLER_AXIS_RIGHTY));
    case SDL_CONTROLLER_AXIS_TRIGGERLEFT:
        return Send(event.timestamp, Control::LeftTrigger, value);
    case SDL_CONTROLLER_AXIS_TRIGGERRIGHT:
        return Send(event.timestamp, Control::RightTrigger, value);
    default:
        return;
    }
}

void ConnectGamepad(int index) {
    if (SDL_GameController* controller = SDL_GameControllerOpen(index)) {
        gamepads[SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(controller))] = controller;
        Input::Connect(DeviceKind::Gamepad, FamilyOf(controller));
    }
}

void DisconnectGamepad(SDL_JoystickID id) {
    const auto found = gamepads.find(id);
    if (found == gamepads.end())
        return;
    SDL_GameControllerClose(found->second);
    gamepads.erase(found);
    Input::Disconnect(DeviceKind::Gamepad);
    if (!gamepads.empty())
        Input::Connect(DeviceKind::Gamepad, FamilyOf(gamepads.begin()->second));
}

void Translation::Hear(const SDL_Event& event) {
    switch (event.type) {
    case SDL_QUIT:
        return FrameLoop::Quit();
    case SDL_APP_DIDENTERBACKGROUND:
        return FrameLoop::NotifyPause(true);
    case SDL_APP_WILLENTERFOREGROUND:
        return FrameLoop::NotifyPause(false);
    case SDL_WINDOWEVENT:
        return HearWindow(event.window);
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        return HearKey(event.key);
    case SDL_TEXTINPUT:
        return Input::Send({Time::RealSeconds(), Control::None, glm::vec2(0.0f), 0, false, event.text.text});
    case SDL_MOUSEMOTION:
        // Who has a mouse on a phone has a keyboard, too; the one on its screen is none.
        Input::Connect(DeviceKind::Mouse);
        Input::Connect(DeviceKind::Keyboard);
        isMouseInside = true;
        movement += glm::vec2(event.motion.xrel, -event.motion.yrel) * Window::PixelsPerUnit();
        return Send(event.motion.timestamp, Control::MousePosition, ToPixels(event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        return Send(event.button.timestamp, ControlOfMouseButton(event.button.button),
                    {static_cast<float>(event.button.state), 0.0f});
    case SDL_MOUSEWHEEL:
        scroll += glm::vec2(event.wheel.preciseX, event.wheel.preciseY);
        return;
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
        Input::Connect(DeviceKind::Touch);
        return HearFinger(event.tfinger);
    case SDL_CONTROLLERDEVICEADDED:
        return ConnectGamepad(event.cdevice.which);
    case SDL_CONTROLLERDEVICEREMOVED:
        return DisconnectGamepad(event.cdevice.which);
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP:
        return HearGamepadButton(event.cbutton);
    case SDL_CONTROLLERAXISMOTION:
        return HearGamepadAxis(event.caxis);
    default:
        return;
    }
}

void FindDevices() {
    // A finger is a finger: it must not come a second time as a mouse.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // Buttons are known by their place: makers don't agree on the letters.
    SDL_SetHint(SDL_HINT_GAMECONTROLLER_USE_BUTTON_LABELS, "0");
    SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);
    if (SDL_GetNumTouchDevices() > 0)
        Input::Connect(DeviceKind::Touch);
    if (Device::GetKind() != Device::Kind::Desktop) {
        Input::Disconnect(DeviceKind::Mouse);
        Input::Disconnect(DeviceKind::Keyboard);
    }
}

} // namespace

void SystemEvents::Read() {
    if (!Window::IsOpen())
        return;
    if (!SDL_WasInit(SDL_INIT_GAMECONTROLLER))
        FindDevices();

    Translation translation;
    SDL_Event event;
    while (SDL_PollEvent(&event))
        translation.Hear(event);
    translation.Finish();
}
