#include "support/Hand.h"

#include "platform/graphics/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Time.h"
#include "platform/ui/Dispatch.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/PointerHandlers.h"
#include "ui/framework/panels/Visibility.h"

#include <glm/geometric.hpp>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>

static std::string NameOf(const Ref<SceneObject>& object) {
    return object ? '"' + object->Path() + '"' : "nothing";
}

// Whose look or sound tells that the pointer is there.
static SceneObject* Answering(const Ref<SceneObject>& hovered) {
    SceneObject* object = NearestWith<HoverHandler>(hovered.Get());
    return object && IsWhollyVisible(*object) ? object : nullptr;
}

float Hand::Between(float least, float most) {
    return least + (most - least) * static_cast<float>(sequence()) / static_cast<float>(sequence.max());
}

Hand::Press Hand::NextPress(Control control) {
    const float angle = Between(0.0f, 2.0f * std::numbers::pi_v<float>);
    const glm::vec2 way(std::cos(angle), std::sin(angle));
    switch (DeviceOf(control)) {
    case DeviceKind::Mouse:
        return {0.1, way * Between(2.0f, 3.0f)};
    case DeviceKind::Touch:
        return {Between(0.1f, 0.25f), way * Between(5.0f, 12.0f)};
    default:
        return {0.1, glm::vec2(0.0f)};
    }
}

glm::vec2 Hand::Aim(const ScreenReader::Place& place) {
    constexpr float innerHalf = 0.25f; // to both sides of the middle
    const glm::vec2 share(Between(-innerHalf, innerHalf), Between(-innerHalf, innerHalf));
    const glm::vec2 aimed = place.Middle() + (place.area.high - place.area.low) * share;
    // Nobody aims at what lies over it.
    return Pointer::InterfaceAt(aimed) == Pointer::InterfaceAt(place.Middle()) ? aimed : place.Middle();
}

glm::vec2 Hand::PlaceWhileReading() {
    constexpr float edge = 0.05f; // there it would scroll the map
    const glm::vec2 share(Between(edge, 1.0f - edge), Between(edge, 1.0f - edge));
    return share * glm::vec2(Screen::Size());
}

void Hand::TrembleOnSticks() {
    constexpr float rest = 0.05f;
    constexpr float pushed = 0.1f;
    if (!Input::IsPresent(DeviceKind::Gamepad))
        return;
    const float tremble = Time::Frame() % 2 == 0 ? 0.01f : -0.01f;
    for (const Control stick : {Control::LeftStick, Control::RightStick})
        if (glm::length(Input::Vector(stick)) < pushed)
            Input::Send({Time::RealSeconds(), stick, {rest + tremble, -rest}});
}

void Hand::WatchPointer() {
    constexpr std::size_t framesOfFlicker = 20;
    constexpr int mostTurns = 2; // things that slide by
    if (!Input::EventsOfFrame().empty())
        under.clear();
    under.emplace_back(Pointer::Hovered());
    if (under.size() > framesOfFlicker)
        under.pop_front();
    const Ref<SceneObject>& before = under[under.size() < 2 ? 0 : under.size() - 2];
    const Ref<SceneObject>& now = under.back();
    if (Answering(before) == Answering(now))
        return;
    int turns = 0;
    for (std::size_t i = 1; i < under.size(); ++i)
        turns +=
            Answering(under[i - 1]) == Answering(before) && Answering(under[i]) == Answering(now) ? 1 : 0;
    if (turns > mostTurns)
        throw std::runtime_error("Under a pointer that lies still, two things take turns: " + NameOf(before) +
                                 " and " + NameOf(now) + ".");
}
