#include "platform/tween/DecorationTime.h"

#include "platform/input/Input.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/Time.h"

#include <glm/geometric.hpp>

#include <algorithm>
#include <cmath>

static const FrameStep advance(FramePhase::Pointer, "decoration", &DecorationTime::Advance);

namespace {

constexpr double stepsPerSecond = 10.0;
constexpr double secondsUntilRest = 5.0;

double seconds = 0.0;
double untilRest = secondsUntilRest;

// Some sticks tremble on their own.
bool IsTouch(const DeviceEvent& event) {
    return DeviceOf(event.control) != DeviceKind::Gamepad || glm::length(event.value) > 0.25f;
}

} // namespace

double DecorationTime::Seconds() {
    return std::floor(seconds * stepsPerSecond) / stepsPerSecond;
}

double DecorationTime::SmoothSeconds() {
    return seconds;
}

void DecorationTime::Advance() {
    if (std::ranges::any_of(Input::EventsOfFrame(), &IsTouch))
        untilRest = secondsUntilRest;
    if (untilRest <= 0.0)
        return;
    seconds += Time::DeltaSeconds();
    untilRest -= Time::DeltaSeconds();
}
