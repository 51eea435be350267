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
    // As with any event: a method of an owner, which may take nothing, a function with an owner, or one alone.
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

private:
    friend class InputDispatcher;
    static long long NextOrder();

    Event<const InputAction&> event;
    long long order = 0;
};

enum class ActionKind {
    Value,      // that of the bound control which is moved furthest
    Button,     // presses
    PassThrough // every change of every bound control
};

enum class Interaction {
    None,
    Press, // of a pass-through action: its release is not reported
    Hold,  // performs while the control is still held, once its time is over
    Tap    // performs at the release, if that came within its time
};

// One control, or four that act as a stick.
struct InputBinding {
    std::string id;
    std::vector<std::string> groups; // schemes; an empty name is the unnamed group
    Control control = Control::None;
    Control up = Control::None, down = Control::None, left = Control::None, right = Control::None;
    bool hasDeadZone = false;
    Interaction interaction = Interaction::None;
    glm::vec2 value{0.0f}; // as last heard

    bool IsIn(const std::string& group) const;
    bool Hears(Control changed) const;
    glm::vec2 Read() const; // a button's in x
};

// Something the player can mean, whatever it is done with: "Cancel", "Navigate".
class InputAction {
public:
    const std::string& Name() const { return name; }
    const std::string& Id() const { return id; }
    bool IsEnabled() const;

    // A press begins; it does what it is meant for; it ends, or the action is switched off meanwhile.
    InputSignal& Started() { return started; }
    InputSignal& Performed() { return performed; }
    InputSignal& Canceled() { return canceled; }

    float Value() const { return value.x; }
    const glm::vec2& Vector() const { return value; }
    bool IsPressed() const { return isPressed; }

private:
    friend class InputActionMap;
    friend class InputActionSet;
    friend class InputDispatcher;
    friend class InputActionReader;

    // The moments that a changed control brings about.
    enum Moment { IsStarted = 1, IsPerformed = 2, IsCanceled = 4 };
    int Hear(Control changed, double time, const std::string& bindingMask);
    int HearPassThrough(InputBinding& binding);
    int HearPress(bool isNowPressed, double time);
    int Advance(double now);
    void Wake();
    bool Sleep(); // answers whether that cuts a press off
    glm::vec2 ReadFurthest(const std::string& bindingMask) const;

    std::string name;
    std::string id;
    ActionKind kind = ActionKind::Button;
    Interaction interaction = Interaction::None;
    double seconds = 0.0; // of the interaction
    bool hasDeadZone = false;
    bool readsInitialState = false;
    std::vector<InputBinding> bindings;
    const InputActionMap* map = nullptr;

    InputSignal started, performed, canceled;
    glm::vec2 value{0.0f};
    bool isPressed = false;
    bool isHolding = false; // a hold whose time is not over yet
    double pressedAt = 0.0;
};
