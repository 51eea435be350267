#pragma once

#include "platform/input/Control.h"
#include "platform/scene/Event.h"

#include <glm/vec2.hpp>

#include <string>
#include <utility>
#include <vector>

class InputAction;
class InputActionMap;

// The listeners of one moment of an action. Over all instances of an action set, those are called first that
// subscribed first.
class InputSignal {
public:
    // A method of an owner, a function with an owner, or a function alone; it takes the action, or nothing.
    template <typename... Listener>
    void Add(Listener&&... listener) {
        if (event.Snapshot().empty())
            order = NextOrder();
        event.Add(std::forward<Listener>(listener)...);
    }
    template <typename... Listener>
    void Remove(Listener&&... listener) {
        event.Remove(std::forward<Listener>(listener)...);
    }
    void RemoveOwner(const Referable* owner) { event.RemoveOwner(owner); }

private:
    friend class InputActions;
    static long long NextOrder();

    Event<const InputAction&> event;
    long long order = 0;
};

enum class ActionKind {
    Value,      // the bound control that is moved furthest
    Button,     // presses
    PassThrough // every change of every bound control
};

enum class Interaction {
    None,
    Hold, // performs while the control is still held, once its time is over
    Tap   // performs at the release, if that came within its time
};

// One control, or two to four that act as a stick.
struct InputBinding {
    std::string id;
    std::vector<std::string> groups; // schemes; an empty name is the unnamed group
    Control control = Control::None;
    Control up = Control::None, down = Control::None, left = Control::None, right = Control::None;
    bool hasDeadZone = false;

    bool IsComposite() const { return control == Control::None; }
    bool IsIn(const std::string& group) const;
};

// Something the player can mean, whatever it is done with: "Cancel", "Navigate".
class InputAction {
public:
    const std::string& Name() const { return name; }
    const std::string& Id() const { return id; }
    const std::vector<InputBinding>& Bindings() const { return bindings; }
    bool IsEnabled() const;

    InputSignal& Started() { return started; }
    InputSignal& Performed() { return performed; }
    InputSignal& Canceled() { return canceled; }

    float Value() const { return value.x; }
    const glm::vec2& Vector() const { return value; }
    bool IsPressed() const { return isPressed; }
    // What it was performed with last.
    DeviceKind Device() const { return device; }

private:
    friend class InputActions;
    friend class InputActionMap;
    friend class InputActionSet;

    std::string name;
    std::string id;
    ActionKind kind = ActionKind::Button;
    Interaction interaction = Interaction::None;
    double seconds = 0.0; // of the interaction
    bool isVector = false;
    bool hasDeadZone = false;
    bool readsInitialState = false;
    std::vector<InputBinding> bindings;
    const InputActionMap* map = nullptr;

    InputSignal started, performed, canceled;
    glm::vec2 value{0.0f};
    DeviceKind device = DeviceKind::Keyboard;
    bool isPressed = false;
    bool wasPerformed = false; // since the press
    double pressedAt = 0.0;
};
