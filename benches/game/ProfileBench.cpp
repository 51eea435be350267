#include "Limits.h"
#include "game/PlayedGame.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/BillData.h"
#include "online/cloud/UserDataObject.h"
#include "online/ui/OverlayPanel.h"
#include "online/ui/ProfileHUDPanel.h"
#include "platform/scene/SceneObject.h"
#include "ui/framework/panels/Panels.h"
#include "ui/story/BillPanel.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>

namespace {

constexpr glm::ivec2 size(1920, 1080);
constexpr int slideFrames = 40;

void EarnFortyOrders() {
    PublicUserData::Values values{.username = "RowNine", .experience = 3000};
    for (int i = 0; i < 40; ++i) {
        const std::string number = std::to_string(i);
        const std::string time = std::to_string(1'700'000'000 + i);
        values.unlockedAchievements.push_back({number, time});
        values.recentActivities.push_back({time, "Order " + number, "For patience", "LevelUp", ""});
    }
    UserDataObject::PublicUser().Setup(values, {});
}

// The longest frame while a panel comes.
void LongestFrameOfOpening(benchmark::State& state, bool isProfile) {
    using Clock = std::chrono::steady_clock;
    PlayedGame game(PlayedGame::Place::Map, size);
    EarnFortyOrders();
    game.Step(400); // its notices
    const Ref<OverlayPanel> profile = Panels::Instance()->OverlayPanel();
    const Ref<BillPanel> bill = Panels::Instance()->BillPanel();
    for (auto _ : state) {
        Clock::duration longest{0};
        for (int frame = 0; frame < slideFrames; ++frame) {
            const auto start = Clock::now();
            if (frame == 0 && isProfile)
                profile->Show();
            else if (frame == 0)
                bill->Setup(ArticyDataManager::BillsData().front());
            game.Step();
            glFinish();
            longest = std::max(longest, Clock::now() - start);
        }
        state.SetIterationTime(std::chrono::duration<double>(longest).count());
    }
}
// Once: a second opening has its pictures already.
BENCHMARK_CAPTURE(LongestFrameOfOpening, bill, false)
    ->Unit(benchmark::kMillisecond)
    ->Iterations(1)
    ->UseManualTime();
BENCHMARK_CAPTURE(LongestFrameOfOpening, profile, true)
    ->Unit(benchmark::kMillisecond)
    ->Iterations(1)
    ->UseManualTime();

// The map at rest, with and without the player's card.
void FrameBesideTheCard(benchmark::State& state) {
    PlayedGame game(PlayedGame::Place::Map, size);
    Panels::Instance()->ProfileHUDPanel()->Object().SetActive(state.range(0) != 0);
    game.Step(5);
    for (auto _ : state) {
        game.Step();
        glFinish();
    }
}
BENCHMARK(FrameBesideTheCard)->ArgName("card")->Arg(0)->Arg(1)->Apply(&PlayedGame::MeasureFrames);

const Limits limits{
    {"LongestFrameOfOpening/profile", Times(2.0, "LongestFrameOfOpening/bill")},
    {"FrameBesideTheCard/card:1", Times(1.1, "FrameBesideTheCard/card:0")},
};

} // namespace
