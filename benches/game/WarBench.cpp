#include "Limits.h"
#include "game/LargeWar.h"
#include "game/PlayedGame.h"
#include "map/camera/CameraManager.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "util/Managers.h"
#include "war/WarConfiguration.h"
#include "war/battles/WarBattleManager.h"
#include "war/battles/WarDice.h"
#include "war/operations/WarFlowManager.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/WarToken.h"
#include "war/units/WarTokenManager.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>
#include <stdexcept>

namespace {

using Clock = std::chrono::steady_clock;

constexpr glm::ivec2 size(1920, 1080);

double SecondsSince(Clock::time_point start) {
    return std::chrono::duration<double>(Clock::now() - start).count();
}

void ExpectWholeOperation() {
    if (Managers::Instance()->WarTileManager()->GetEnabledTiles().size() != LargeWar::tileCount ||
        Managers::Instance()->WarTokenManager()->GetWarTokens().size() != LargeWar::unitCount)
        throw std::runtime_error("the operation isn't there");
}

// What all units can do, worked out anew: the measure of the enemy's turn.
void OffersOfAllUnits(benchmark::State& state) {
    const PlayedGame game(PlayedGame::Place::War, size);
    ExpectWholeOperation();
    WarTokenManager& units = *Managers::Instance()->WarTokenManager();
    for (auto _ : state) {
        units.SetAllTokenActions();
        for (const Ref<WarToken>& unit : units.GetWarTokens())
            benchmark::DoNotOptimize(unit->GetAvailableActions().size());
    }
}
BENCHMARK(OffersOfAllUnits)->Unit(benchmark::kMillisecond);

void SkipWaits() {
    WarTokenManager& units = *Managers::Instance()->WarTokenManager();
    units.tokenAIWaitTime = units.strikeWaitTime = units.landingWaitTime = 0.0f;
    WarBattleManager& battles = *Managers::Instance()->WarBattleManager();
    battles.battleStartDelay = battles.retreatDelay = battles.battleEvaluationDelay = 0.0f;
    WarConfiguration::Instance()->reinforcementSpawnWaitTime = 0.0f;
}

// Worked out, not drawn. The first figure is the whole turn, the second its longest frame.
void TurnOfTheEnemy(benchmark::State& state) {
    PlayedGame game(PlayedGame::Place::War, size);
    ExpectWholeOperation();
    Screen::SetDrawing(false);
    WarFlowManager& war = *Managers::Instance()->WarFlowManager();
    SkipWaits();
    WarDice::Seed(7); // the same fights each time
    const bool isLongestFrame = state.range(0) != 0;
    for (auto _ : state) {
        double whole = 0.0;
        double longest = 0.0;
        war.EndWarTurn();
        while (war.IsEndingTurn()) {
            const Clock::time_point start = Clock::now();
            game.Step();
            const double frame = SecondsSince(start);
            whole += frame;
            longest = std::max(longest, frame);
        }
        state.SetIterationTime(isLongestFrame ? longest : whole);
    }
    Screen::SetDrawing(true);
}
BENCHMARK(TurnOfTheEnemy)
    ->ArgName("longestFrame")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kMillisecond)
    ->Iterations(5)
    ->UseManualTime();

// While the player moves the map: nothing of its last picture can be used again.
void MovingFrameOfTheWar(benchmark::State& state) {
    PlayedGame game(PlayedGame::Place::War, size);
    ExpectWholeOperation();
    if (state.range(0) == 0)
        Scenes::Find("Vexla/War Panels")->SetActive(false);
    float way = 0.0f;
    const auto move = [&] {
        way = way > 0.05f ? 0.0f : way + 0.001f;
        Managers::Instance()->CameraManager()->GoToPosition({way - 1.65f, 0.0f, 0.36f});
        game.Step();
    };
    for (int i = 0; i < 60; ++i)
        move();
    for (auto _ : state) {
        move();
        glFinish();
    }
}
BENCHMARK(MovingFrameOfTheWar)->ArgName("panels")->Arg(0)->Arg(1)->Apply(&PlayedGame::MeasureFrames);

const Limits limits{
    {"TurnOfTheEnemy/longestFrame:0", Times(100, "OffersOfAllUnits")},
    {"TurnOfTheEnemy/longestFrame:1", Times(25, "OffersOfAllUnits")},
    {"MovingFrameOfTheWar/panels:1", Times(1.5, "MovingFrameOfTheStoryScene/lit:0")},
};

} // namespace
