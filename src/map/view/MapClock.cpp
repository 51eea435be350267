#include "map/view/MapClock.h"

#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/scene/Transform.h"

static const ComponentClass<MapClock> registration("Clock");

static constexpr float stepAngle = 6.0f; // a sixtieth of a turn

static void TurnTo(const Ref<Transform>& hand, float clockwise) {
    glm::vec3 rotation = hand->LocalRotation();
    rotation.z = -clockwise;
    hand->SetLocalRotation(rotation);
}

static void TurnBy(const Ref<Transform>& hand, float clockwise) {
    TurnTo(hand, clockwise - hand->LocalRotation().z);
}

void MapClock::Describe(Description<MapClock>& description) {
    using Self = MapClock;
    description.Fields<&Self::minuteHand, &Self::hourHand, &Self::secondsHand, &Self::minuteSpeed>();
}

void MapClock::OnFirstFrame() {
    SetClockState(false);
}

void MapClock::SetClockState(bool isPaused) {
    running.Stop();
    if (isPaused)
        return;
    SetStartingRotation();
    AnimateClockHands();
}

void MapClock::SetStartingRotation() {
    const LocalTime now = Time::Local();
    const std::chrono::hh_mm_ss time(now - std::chrono::floor<std::chrono::days>(now));
    const float minutes = stepAngle * static_cast<float>(time.minutes().count());
    TurnTo(hourHand, 30.0f * static_cast<float>(time.hours().count()) + minutes / 12.0f);
    TurnTo(minuteHand, minutes);
    if (secondsHand)
        TurnTo(secondsHand, stepAngle * static_cast<float>(time.seconds().count()));
}

void MapClock::AnimateClockHands() {
    running = Run();
}

Sequence MapClock::Run() {
    const double minute = minuteSpeed / 60.0;
    const int stepsOfMinute = secondsHand ? 60 : 1;
    for (int step = 1;; step = step % stepsOfMinute + 1) {
        co_await Seconds(minute / stepsOfMinute);
        if (secondsHand)
            TurnBy(secondsHand, stepAngle);
        if (step < stepsOfMinute)
            continue;
        TurnBy(minuteHand, stepAngle);
        TurnBy(hourHand, stepAngle / 12.0f);
    }
}
