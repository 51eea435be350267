#include "Limits.h"
#include "game/GameProcess.h"

#include <benchmark/benchmark.h>

namespace {

// Processor time of the whole game for each second in which nobody does anything, in a window of 1280×720.
void AtRest(benchmark::State& state, const char* place) {
    GameProcess::Figures figures{};
    for (auto _ : state) {
        figures = GameProcess::Measure(place);
        state.SetIterationTime(figures.processorShare);
    }
    state.counters["megabytes"] = figures.megabytes;
    state.counters["secondsToMenu"] = figures.secondsToMenu;
}
// Once: ten seconds by the clock are a mean already.
BENCHMARK_CAPTURE(AtRest, menu, "menu")->Iterations(1)->Repetitions(1)->UseManualTime();
BENCHMARK_CAPTURE(AtRest, map, "map")->Iterations(1)->Repetitions(1)->UseManualTime();
BENCHMARK_CAPTURE(AtRest, conversation, "conversation")->Iterations(1)->Repetitions(1)->UseManualTime();
BENCHMARK_CAPTURE(AtRest, war, "war")->Iterations(1)->Repetitions(1)->UseManualTime();

const Limits limits{
    {"AtRest/menu", Milliseconds(33)}, // two minutes an hour
    {"AtRest/map", Milliseconds(33)},
    {"AtRest/conversation", Milliseconds(200)},
    {"AtRest/war", Milliseconds(70)},
    {"AtRest/menu", Count("megabytes", 65)},
    {"AtRest/map", Count("megabytes", 145)},
    {"AtRest/conversation", Count("megabytes", 215)},
    {"AtRest/war", Count("megabytes", 215)},
    {"AtRest/menu", Count("secondsToMenu", 3.5)},
};

} // namespace
