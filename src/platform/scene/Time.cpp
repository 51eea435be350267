#include "platform/scene/Time.h"

#include <algorithm>
#include <ctime>

namespace {

constexpr double longestFrame = 1.0 / 3.0;

std::unique_ptr<Clock> source;
long long frame = 0;
double seconds = 0.0;
double delta = 0.0;
double lastSeconds = 0.0;

} // namespace

double SystemClock::Seconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

UtcTime SystemClock::Utc() {
    return std::chrono::time_point_cast<std::chrono::milliseconds>(std::chrono::system_clock::now());
}

LocalTime SystemClock::ToLocal(UtcTime time) {
    const std::time_t seconds = std::chrono::system_clock::to_time_t(time);
    std::tm broken{};
    localtime_r(&seconds, &broken);
    return LocalTime(time.time_since_epoch() + std::chrono::seconds(broken.tm_gmtoff));
}

void Time::SetClock(std::unique_ptr<Clock> replacement) {
    source = std::move(replacement);
    lastSeconds = source->Seconds();
}

Clock& Time::GetClock() {
    if (!source)
        SetClock(std::make_unique<SystemClock>());
    return *source;
}

long long Time::Frame() {
    return frame;
}
double Time::Seconds() {
    return seconds;
}
double Time::DeltaSeconds() {
    return delta;
}
double Time::RealSeconds() {
    return GetClock().Seconds();
}
UtcTime Time::Utc() {
    return GetClock().Utc();
}
LocalTime Time::Local() {
    return ToLocal(Utc());
}
LocalTime Time::ToLocal(UtcTime time) {
    return GetClock().ToLocal(time);
}

void Time::Advance() {
    const double now = GetClock().Seconds();
    delta = std::clamp(now - lastSeconds, 0.0, longestFrame);
    lastSeconds = now;
    seconds += delta;
    ++frame;
}

void Time::Reset() {
    frame = 0;
    seconds = 0.0;
    delta = 0.0;
    lastSeconds = GetClock().Seconds();
}
