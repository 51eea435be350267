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
    Show(Time::Local());
}

void MapClock::Show(LocalTime shown) {
    const std::chrono::hh_mm_ss time(shown - std::chrono::floor<std::chrono::days>(shown));
    const float minutes = stepAngle * static_cast<float>(time.minutes().count());
    TurnTo(hourHand, 30.0f * static_cast<float>(time.hours().count()) + minutes / 12.0f);
    TurnTo(minuteHand, minutes);
    if (secondsHand)
        TurnTo(secondsHand, stepAngle * static_cast<float>(time.seconds().count()));
}

void MapClock::AnimateClockHands() {
    running = Run();
}

// By the player's clock: the game's time stands still while the machine sleeps. Most looks turn nothing.
Sequence MapClock::Run() {
    const LocalTime start = Time::Local();
    while (true) {
        co_await Seconds(1.0);
        const std::chrono::duration<double> passed = Time::Local() - start;
        Show(start + std::chrono::round<std::chrono::milliseconds>(passed * 3600.0 / minuteSpeed));
    }
}
