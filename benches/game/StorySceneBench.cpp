#include "Limits.h"
#include "core/camera/CameraManager.h"
#include "core/startup/Managers.h"
#include "game/PlayedGame.h"
#include "map/MapManager.h"
#include "platform/graphics/Screen.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>
#include <thread>

namespace {

constexpr glm::ivec2 size(1920, 1080);

// The map alone, and with a conversation over it; each drawn, and only worked out.
void FrameOfTheStoryScene(benchmark::State& state) {
    PlayedGame game(state.range(0) ? PlayedGame::Place::Conversation : PlayedGame::Place::Map, size);
    if (!game.IsStarted())
        return state.SkipWithError("the game does not start");
    const bool isDrawn = state.range(1) != 0;
    Screen::SetDrawing(isDrawn);
    for (auto _ : state) {
        game.Step();
        if (isDrawn)
            glFinish(); // nobody sees the frames: they would never be drawn
    }
    Screen::SetDrawing(true);
}
BENCHMARK(FrameOfTheStoryScene)
    ->ArgNames({"conversation", "drawn"})
    ->ArgsProduct({{0, 1}, {0, 1}})
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

// While the player moves the map, nothing of its last picture can be used again.
void MovingFrameOfTheStoryScene(benchmark::State& state) {
    PlayedGame game(PlayedGame::Place::Map, size);
    if (!game.IsStarted())
        return state.SkipWithError("the game does not start");
    float way = 0.0f;
    for (auto _ : state) {
        way = way > 0.05f ? 0.0f : way + 0.001f;
        Managers::Instance()->CameraManager()->GoToPosition({way, 0.0f, 0.0f});
        game.Step();
        glFinish();
    }
}
BENCHMARK(MovingFrameOfTheStoryScene)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

// The longest frame while one map takes the place of the other: its large pictures come then.
void LongestFrameOfAMapChange(benchmark::State& state) {
    using Map = MapConfiguration::MapType;
    using Clock = std::chrono::steady_clock;
    constexpr auto pace = std::chrono::microseconds(16'667);
    PlayedGame game(PlayedGame::Place::Map, size);
    if (!game.IsStarted())
        return state.SkipWithError("the game does not start");
    const Ref<MapManager> maps = Managers::Instance()->MapManager();
    for (auto _ : state) {
        maps->LoadMap(maps->GetCurrentMapType() == Map::Base ? Map::World : Map::Base);
        Clock::duration longest{0};
        for (int frame = 0; frame < 30; ++frame) {
            const auto start = Clock::now();
            game.Step();
            glFinish();
            longest = std::max(longest, Clock::now() - start);
            std::this_thread::sleep_until(start + pace); // what is done beside the game needs its time
        }
        state.SetIterationTime(std::chrono::duration<double>(longest).count());
    }
}
BENCHMARK(LongestFrameOfAMapChange)->Unit(benchmark::kMillisecond)->Iterations(10)->UseManualTime();

} // namespace
