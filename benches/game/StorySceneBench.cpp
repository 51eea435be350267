#include "Limits.h"
#include "game/PlayedGame.h"
#include "map/MapManager.h"
#include "map/TokenManager.h"
#include "map/camera/CameraManager.h"
#include "map/panels/TokenInformationPanel.h"
#include "map/view/MapOverlayRaycaster.h"
#include "platform/graphics/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Time.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/panels/Panels.h"
#include "ui/screens/EscapeMenuPanel.h"
#include "ui/story/BillPanel.h"
#include "util/Managers.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <stdexcept>
#include <string>

namespace {

constexpr glm::ivec2 size(1920, 1080);

// The map alone, and with a conversation over it; each drawn, and only worked out.
void FrameOfTheStoryScene(benchmark::State& state) {
    PlayedGame game(state.range(0) ? PlayedGame::Place::Conversation : PlayedGame::Place::Map, size);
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
    ->Apply(&PlayedGame::MeasureFrames);

// While the player moves the map, nothing of its last picture can be used again. The region under the mouse
// may be lit.
void MovingFrameOfTheStoryScene(benchmark::State& state) {
    PlayedGame game(PlayedGame::Place::Map, size);
    const bool isLit = state.range(0) != 0;
    Input::Send({.time = Time::RealSeconds(),
                 .control = Control::MousePosition,
                 .value = isLit ? glm::vec2(size / 2) : glm::vec2(-1.0f),
                 .text = ""});
    float way = 0.0f;
    const auto move = [&] {
        way = way > 0.05f ? 0.0f : way + 0.001f;
        Managers::Instance()->CameraManager()->GoToPosition({way, 0.0f, -0.07f});
        game.Step();
    };
    for (int i = 0; i < 60; ++i)
        move();
    if (isLit != static_cast<bool>(Managers::Instance()->MapOverlayRaycaster()->GetCurrentMapSegmentData()))
        throw std::runtime_error("the wrong regions are lit");
    for (auto _ : state) {
        move();
        glFinish();
    }
}
BENCHMARK(MovingFrameOfTheStoryScene)->ArgName("lit")->Arg(0)->Arg(1)->Apply(&PlayedGame::MeasureFrames);

// The longest frame while one map takes the place of the other: its large pictures come then.
void LongestFrameOfAMapChange(benchmark::State& state) {
    using Map = MapConfiguration::MapType;
    PlayedGame game(PlayedGame::Place::Map, size);
    const Ref<MapManager> maps = Managers::Instance()->MapManager();
    for (auto _ : state) {
        maps->LoadMap(maps->GetCurrentMapType() == Map::Base ? Map::World : Map::Base);
        const double untilItShows = game.FindLongestFrame();
        state.SetIterationTime(std::max(untilItShows, game.FindLongestFrame())); // its regions come last
    }
}
BENCHMARK(LongestFrameOfAMapChange)->Apply(&PlayedGame::MeasureLongestFrame);

void LongestFrameAsABillOpens(benchmark::State& state) {
    PlayedGame game(PlayedGame::Place::Map, size);
    for (auto _ : state) {
        Panels::Instance()->BillPanel()->ForceStartBill("RailwayAct");
        state.SetIterationTime(game.FindLongestFrame());
        Panels::Instance()->BillPanel()->Hide();
        game.Step(60);
    }
}
BENCHMARK(LongestFrameAsABillOpens)->Apply(&PlayedGame::MeasureLongestFrame);

// Countries have the most pictures.
void LongestFrameAsFactsOpen(benchmark::State& state) {
    PlayedGame game(PlayedGame::Place::Map, size);
    const Ref<TokenInformationPanel> page = Panels::Instance()->TokenInformationPanel();
    bool isVexlaNext = false;
    for (auto _ : state) {
        isVexlaNext = !isVexlaNext;
        page->Setup(Managers::Instance()->TokenManager()->GetTokenDataByTokenDataNameInDatabase(
            isVexlaNext ? "Kastmoor_Country_Vexla" : "Kastmoor_Country_Qdn"));
        state.SetIterationTime(game.FindLongestFrame());
        page->Hide();
        game.Step(60);
    }
}
BENCHMARK(LongestFrameAsFactsOpen)->Apply(&PlayedGame::MeasureLongestFrame);

// With 200 saves in 20 campaigns.
void LongestFrameAsTheLoadPageOpens(benchmark::State& state) {
    PlayedGame game(PlayedGame::Place::Map, size);
    for (int i = 0; i < 200; ++i) {
        SaveData record = PersistenceManager::Instance()->ActiveSaveFile()->saveData;
        record.saveFileType = SaveFileType::ManualSave;
        record.campaignName = "Campaign " + std::to_string(i / 10);
        MakeShared<SaveFile>("nowhere/" + std::to_string(i), std::to_string(i), std::move(record))->Add();
    }
    const Ref<EscapeMenuPanel> menu = Panels::Instance()->EscapeMenuPanel();
    for (auto _ : state) {
        menu->Show();
        game.Step(60);
        state.SetIterationTime(game.FindLongestFrame([&] { menu->OpenPage("Load"); }));
        menu->Hide();
        game.Step(60);
    }
}
BENCHMARK(LongestFrameAsTheLoadPageOpens)->Apply(&PlayedGame::MeasureLongestFrame);

const Limits limits{
    {"LongestFrameAsTheLoadPageOpens", Times(2.0, "LongestFrameAsABillOpens")},
    {"LongestFrameAsFactsOpen", Times(3.0, "LongestFrameAsABillOpens")},
    {"MovingFrameOfTheStoryScene/lit:1", Times(1.25, "MovingFrameOfTheStoryScene/lit:0")},
};

} // namespace
