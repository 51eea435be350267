#include "core/camera/CameraManager.h"
#include "core/saves/PersistenceManager.h"
#include "core/startup/GameManager.h"
#include "core/startup/Managers.h"
#include "core/startup/StartupManager.h"
#include "map/MapManager.h"
#include "map/TokenManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/CharacterCustomizationPanelData.h"
#include "narrative/records/ConversationData.h"
#include "narrative/records/FindRecord.h"
#include "platform/device/Program.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/Time.h"
#include "ui/framework/Panels.h"
#include "ui/screens/FadePanel.h"
#include "ui/story/ConversationPanel.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <thread>

namespace {

// Kastmoor's scene in its first turn, on a clock that runs a sixtieth of a second a frame.
class StoryScene {
public:
    StoryScene() {
        auto made = std::make_unique<ManualClock>();
        clock = made.get();
        Time::SetClock(std::move(made));
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        ProgramOptions options;
        options.size = {1920, 1080};
        options.dataFolder = (std::filesystem::temp_directory_path() / "velmarch-bench").string();
        std::filesystem::remove_all(options.dataFolder);
        std::filesystem::create_directories(options.dataFolder);
        isStarted = Program::Start(options);
        Screen::SetDrawing(false);
        StepUntil([] { return GameManager::IsReady() && GameManager::Instance()->IsInMainMenu(); });
        Begin();
        StepUntil([] {
            const Ref<StartupManager> startup = Managers::Instance()->StartupManager();
            return startup && startup->IsStartupCompleted() && !FadePanel::Instance()->IsShowing();
        });
        Window::SetMode({1920, 1080}, Window::Mode::Windowed);
        Step(60);
    }
    ~StoryScene() { Program::Finish(); }

    bool IsStarted() const { return isStarted; }
    void Step(int frames = 1) {
        for (int i = 0; i < frames; ++i) {
            clock->Advance(1.0 / 60.0);
            FrameLoop::Step();
        }
    }

private:
    void StepUntil(const std::function<bool()>& condition) {
        for (int i = 0; i < 3000 && !condition(); ++i)
            Step();
    }
    void Begin() {
        PersistenceManager& saves = *PersistenceManager::Instance();
        saves.CreateNewCampaign("Winter");
        Step(3);
        DialogueState::WriteVariable("BaseGameSetup.IsPrologueFinished", true);
        for (const auto& photograph : ArticyDataManager::CharacterCustomizationPanelsData())
            photograph->SetIsDone(true);
        saves.ManualSave("Winter");
        Step(3);
        GameManager::Instance()->LoadScene("Kastmoor",
                                           [&saves] { saves.LoadSaveFile(saves.ActiveSaveFile()); });
        Step(10);
    }

    ManualClock* clock;
    bool isStarted = false;
};

// The map alone, and with a conversation over it; each drawn, and only worked out.
void FrameOfTheStoryScene(benchmark::State& state) {
    StoryScene scene;
    if (!scene.IsStarted())
        return state.SkipWithError("the game does not start");
    if (state.range(0)) {
        Panels::Instance()->ConversationPanel()->Setup(
            FindRecord(ArticyDataManager::ConversationsData(), "Keys"));
        scene.Step(240);
    }
    const bool isDrawn = state.range(1) != 0;
    Screen::SetDrawing(isDrawn);
    scene.Step(5); // shaders and pictures go to the card
    for (auto _ : state) {
        scene.Step();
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
    StoryScene scene;
    if (!scene.IsStarted())
        return state.SkipWithError("the game does not start");
    Screen::SetDrawing(true);
    scene.Step(5);
    float way = 0.0f;
    for (auto _ : state) {
        way = way > 0.05f ? 0.0f : way + 0.001f;
        Managers::Instance()->CameraManager()->GoToPosition({way, 0.0f, 0.0f});
        scene.Step();
        glFinish();
    }
}
BENCHMARK(MovingFrameOfTheStoryScene)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

// The longest frame while one map takes the place of the other: its large pictures come then.
void LongestFrameOfAMapChange(benchmark::State& state) {
    using Map = MapConfiguration::MapType;
    using Clock = std::chrono::steady_clock;
    constexpr auto pace = std::chrono::microseconds(16'667);
    StoryScene scene;
    if (!scene.IsStarted())
        return state.SkipWithError("the game does not start");
    Screen::SetDrawing(true);
    scene.Step(5);
    const Ref<MapManager> maps = Managers::Instance()->MapManager();
    for (auto _ : state) {
        maps->LoadMap(maps->GetCurrentMapType() == Map::Base ? Map::World : Map::Base);
        Clock::duration longest{0};
        for (int frame = 0; frame < 30; ++frame) {
            const auto start = Clock::now();
            scene.Step();
            glFinish();
            longest = std::max(longest, Clock::now() - start);
            std::this_thread::sleep_until(start + pace); // what is done beside the game needs its time
        }
        state.SetIterationTime(std::chrono::duration<double>(longest).count());
    }
}
BENCHMARK(LongestFrameOfAMapChange)->Unit(benchmark::kMillisecond)->Iterations(10)->UseManualTime();

} // namespace
