#include "platform/input/InputAction.h"

#include "platform/input/Input.h"
#include "platform/input/InputActionSet.h"

#include <glm/geometric.hpp>

#include <algorithm>

// Times are sums of frames: what falls due in this very frame must not slip into the next.
static constexpr double timeTolerance = 1e-6;

long long InputSignal::NextOrder() {
    static long long last = 0;
    return ++last;
}

// A stick at rest is never quite at zero, and one pushed to its edge never quite at one.
static glm::vec2 ApplyDeadZone(const glm::vec2& stick) {
    constexpr float inner = 0.125f;
    constexpr float outer = 0.925f;
    const float length = glm::length(stick);
    if (length <= inner)
        return glm::vec2(0.0f);
    return stick / length * std::min((length - inner) / (outer - inner), 1.0f);
}

bool InputBinding::IsIn(const std::string& group) const {
    return group.empty() || std::find(groups.begin(), groups.end(), group) != groups.end();
}

bool InputBinding::Hears(Control changed) const {
    switch (control) {
    case Control::None:
        return changed == up || changed == down || changed == left || changed == right;
    case Control::PointerPosition:
        return changed == Control::MousePosition || changed == Control::TouchPosition ||
               changed == Control::PenPosition;
    case Control::PointerPress:
        return changed == Control::MouseLeft || changed == Control::TouchPress ||
               changed == Control::PenPress;
    default:
        return changed == control;
    }
}

// Whole steps: a key is down or not, and two of them lead no further than one.
static glm::vec2 ReadComposite(const InputBinding& binding) {
    const auto step = [](Control control) { return Input::IsHeld(control) ? 1.0f : 0.0f; };
    const glm::vec2 direction(step(binding.right) - step(binding.left),
                              step(binding.up) - step(binding.down));
    return direction == glm::vec2(0.0f) ? direction : glm::normalize(direction);
}

glm::vec2 InputBinding::Read() const {
    if (control == Control::None)
        return ReadComposite(*this);
    if (control == Control::PointerPosition)
        return Input::PointerPosition();
    if (control == Control::PointerPress)
        return {std::max({Input::Value(Control::MouseLeft), Input::Value(Control::TouchPress),
                          Input::Value(Control::PenPress)}),
                0.0f};
    const glm::vec2 read = Input::Vector(control);
    return hasDeadZone ? ApplyDeadZone(read) : read;
}

bool InputAction::IsEnabled() const {
    return map->IsEnabled();
}

glm::vec2 InputAction::ReadFurthest(const std::string& bindingMask) const {
    glm::vec2 furthest(0.0f);
    for (const InputBinding& binding : bindings) {
        if (!binding.IsIn(bindingMask))
            continue;
        const glm::vec2 read = binding.Read();
        if (glm::length(read) > glm::length(furthest))
            furthest = read;
    }
    return hasDeadZone ? ApplyDeadZone(furthest) : furthest;
}

int InputAction::Hear(Control changed, double time, const std::string& bindingMask) {
    const auto hears = [&](const InputBinding& binding) {
        return binding.IsIn(bindingMask) && binding.Hears(changed);
    };
    const auto heard = std::find_if(bindings.begin(), bindings.end(), hears);
    if (heard == bindings.end())
        return 0;
    if (kind == ActionKind::PassThrough)
        return HearPassThrough(*heard);

    const glm::vec2 before = value;
    value = ReadFurthest(bindingMask);
    if (kind == ActionKind::Button)
        return HearPress(value.x >= (isPressed ? releasePoint : pressPoint), time);

    const bool wasMoved = isPressed;
    isPressed = value != glm::vec2(0.0f);
    if (isPressed && value != before)
        return wasMoved ? IsPerformed : IsStarted | IsPerformed;
    return wasMoved && !isPressed ? IsCanceled : 0;
}

int InputAction::HearPassThrough(InputBinding& binding) {
    const glm::vec2 read = binding.Read();
    if (read == binding.value)
        return 0;
    binding.value = read;
    value = read;
    isPressed = glm::length(read) >= pressPoint;
    return binding.interaction == Interaction::Press && !isPressed ? 0 : IsPerformed;
}

int InputAction::HearPress(bool isNowPressed, double time) {
    if (isNowPressed == isPressed)
        return 0;
    isPressed = isNowPressed;
    if (isPressed) {
        pressedAt = time;
        isHolding = interaction == Interaction::Hold;
        return interaction == Interaction::None ? IsStarted | IsPerformed : IsStarted;
    }
    const double held = time - pressedAt;
    if (interaction == Interaction::Tap)
        return held <= seconds + timeTolerance ? IsPerformed : IsCanceled;
    // Pressed and released within one long frame: the times decide, not the frames.
    if (std::exchange(isHolding, false) && held >= seconds - timeTolerance)
        return IsPerformed | IsCanceled;
    return IsCanceled;
}

int InputAction::Advance(double now) {
    if (!isHolding || now - pressedAt < seconds - timeTolerance)
        return 0;
    isHolding = false;
    return IsPerformed;
}

void InputAction::Wake() {
    for (InputBinding& binding : bindings)
        binding.value = binding.Read(); // what is held already is no change
    if (!readsInitialState)
        return;
    value = ReadFurthest("");
    isPressed = glm::length(value) >= pressPoint;
}

bool InputAction::Sleep() {
    value = glm::vec2(0.0f);
    isHolding = false;
    return std::exchange(isPressed, false) && kind != ActionKind::PassThrough;
}
