#pragma once

#include <chrono>
#include <memory>

using LocalTime = std::chrono::local_time<std::chrono::milliseconds>;
using UtcTime = std::chrono::sys_time<std::chrono::milliseconds>;

// Where all time comes from. The game runs on the machine's clock, tests on one of their own.
class Clock {
public:
    virtual ~Clock() = default;

    virtual double Seconds() = 0; // since some fixed moment, never backwards
    virtual UtcTime Utc() = 0;
    // As the player's clock shows that moment: its season may be another one than today's.
    virtual LocalTime ToLocal(UtcTime time) = 0;
};

class SystemClock : public Clock {
public:
    double Seconds() override;
    UtcTime Utc() override;
    LocalTime ToLocal(UtcTime time) override;
};

// Stands still until it is advanced.
class ManualClock : public Clock {
public:
    explicit ManualClock(LocalTime start = LocalTime(std::chrono::seconds(-470'000'000)))
        : start(start.time_since_epoch()) {}

    void Advance(double by) { seconds += by; }
    // Into another time zone, or another season.
    void Travel(std::chrono::hours by) { start += by; }

    double Seconds() override { return seconds; }
    UtcTime Utc() override {
        return start + std::chrono::milliseconds(static_cast<long long>(seconds * 1000.0 + 0.5));
    }
    LocalTime ToLocal(UtcTime time) override { return LocalTime(time.time_since_epoch()); }

private:
    UtcTime start;
    double seconds = 0.0;
};

// The time of the running frame.
class Time {
public:
    static constexpr double fixedStep = 0.02;

    static void SetClock(std::unique_ptr<Clock> clock);
    static Clock& GetClock();

    static long long Frame();
    static double Seconds();      // game time since the start, as of this frame
    static double DeltaSeconds(); // game time between the last frame and this one; a long stall counts as a
                                  // third of a second
    static double RealSeconds();  // now, also in the middle of a frame
    static UtcTime Utc();
    static LocalTime Local();
    static LocalTime ToLocal(UtcTime time);

    // Called by the frame loop.
    static void Advance();
    // Starts again at frame 0, for tests.
    static void Reset();
};
