#pragma once

#include "support/TemporaryFolder.h"

#include <benchmark/benchmark.h>
#include <glm/vec2.hpp>

#include <functional>
#include <memory>
#include <string>

class LargeWar;
class ManualClock;

// The whole game in a window that nobody sees, led to a place.
class PlayedGame {
public:
    enum class Place { Menu, Map, Conversation, War };
    enum class Pace {
        Fast,    // as fast as the machine can; the game's clock runs a sixtieth of a second a frame
        Players, // as it is played, with sound
    };

    PlayedGame(Place place, glm::ivec2 size, Pace pace = Pace::Fast);
    ~PlayedGame();

    void Step(int frames = 1);
    // Seconds that the longest of the next thirty frames takes, drawn at a player's pace: what is done beside
    // the game needs its time. What begins it belongs to the first frame. Of several rounds, each frame
    // counts as in its quickest one: what the machine does beside would else be the longest.
    double FindLongestFrame(const std::function<void()>& begin = nullptr, int rounds = 1);

    // For benchmarks of all frames, and for those of the longest one: what they measure, and in what.
    static void MeasureFrames(benchmark::internal::Benchmark* frames) {
        frames->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
    }
    static void MeasureLongestFrame(benchmark::internal::Benchmark* frame) {
        frame->Unit(benchmark::kMillisecond)->Iterations(10)->UseManualTime();
    }

    // From the start of the game.
    double SecondsToMenu() const { return secondsToMenu; }

private:
    void StepUntil(const std::function<bool()>& condition);
    // The first turn of a story.
    void GoToMap(const std::string& scene);
    void Talk();
    void Invade();

    TemporaryFolder folder;
    std::unique_ptr<LargeWar> war;
    ManualClock* clock = nullptr; // none at the player's pace
    double secondsToMenu = 0.0;
};
