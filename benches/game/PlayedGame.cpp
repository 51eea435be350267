#include "game/PlayedGame.h"

#include "core/GameManager.h"
#include "game/LargeWar.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/people/CharacterCustomizationPanelData.h"
#include "platform/Program.h"
#include "platform/audio/Audio.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "platform/input/Input.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/Time.h"
#include "platform/ui/Pointer.h"
#include "saves/PersistenceManager.h"
#include "startup/StartupManager.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/MainMenuPanel.h"
#include "ui/story/ConversationPanel.h"
#include "util/Managers.h"
#include "war/operations/WarFlowManager.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cstdlib>
#include <memory>
#include <stdexcept>
#include <string>
#include <thread>
#include <utility>

namespace {

bool IsMenuReady() {
    if (!GameManager::IsReady() || !GameManager::Instance()->IsInMainMenu())
        return false;
    const Ref<MainMenuPanel> menu = Panels::Instance()->MainMenuPanel();
    return menu && menu->IsShowing();
}

} // namespace

PlayedGame::PlayedGame(Place place, glm::ivec2 size, Pace pace)
    : war(place == Place::War ? std::make_unique<LargeWar>() : nullptr) {
    std::unique_ptr<Clock> made = std::make_unique<SystemClock>();
    if (pace == Pace::Fast) {
        made = std::make_unique<ManualClock>();
        clock = static_cast<ManualClock*>(made.get());
    }
    Time::SetClock(std::move(made));
    const double start = Time::RealSeconds();
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    ProgramOptions options;
    options.size = size;
    options.dataFolder = folder.Path();
    if (!Program::Start(options))
        throw std::runtime_error("the game does not start");
    if (!clock)
        Audio::Open();
    Screen::SetDrawing(!clock);
    StepUntil(&IsMenuReady);
    secondsToMenu = Time::RealSeconds() - start;
    // Newer versions of SDL lay it into the corner of a window without a screen, where it moves the map.
    Input::Send({Time::RealSeconds(), Control::MousePosition, {-1.0f, -1.0f}});
    if (place != Place::Menu)
        GoToMap(place == Place::War ? "Vexla" : "Kastmoor");
    if (place == Place::Conversation)
        Talk();
    if (place == Place::War)
        Invade();
    Window::SetMode(size, Window::Mode::Windowed); // the game's options may have changed it
    Step(60);
    Screen::SetDrawing(true);
    Step(5); // shaders and pictures go to the card
}

PlayedGame::~PlayedGame() {
    Program::Finish();
    Input::Reset(); // a mouse that was left at the screen's edge would move the next game's map
    Pointer::Reset();
    Time::SetClock(std::make_unique<SystemClock>());
}

void PlayedGame::Step(int frames) {
    for (int i = 0; i < frames; ++i) {
        if (!clock) {
            Program::PlayFrame();
            continue;
        }
        clock->Advance(1.0 / 60.0);
        FrameLoop::Step();
    }
}

double PlayedGame::FindLongestFrame(const std::function<void()>& begin, int rounds) {
    using Clock = std::chrono::steady_clock;
    constexpr auto pace = std::chrono::microseconds(16'667);
    std::array<Clock::duration, 30> frames;
    frames.fill(Clock::duration::max());
    for (int round = 0; round < rounds; ++round)
        for (Clock::duration& frame : frames) {
            const auto start = Clock::now();
            if (begin && &frame == &frames.front())
                begin();
            Step();
            glFinish();
            frame = std::min(frame, Clock::now() - start);
            std::this_thread::sleep_until(start + pace);
        }
    return std::chrono::duration<double>(*std::max_element(frames.begin(), frames.end())).count();
}

void PlayedGame::StepUntil(const std::function<bool()>& condition) {
    for (int i = 0; i < 3000 && !condition(); ++i)
        Step();
}

void PlayedGame::GoToMap(const std::string& scene) {
    PersistenceManager& saves = *PersistenceManager::Instance();
    saves.CreateNewCampaign("Winter");
    Step(3);
    for (const char* setup : {"BaseGameSetup", "VexlaDLCSetup"})
        DialogueState::WriteVariable(std::string(setup) + ".IsPrologueFinished", true);
    for (const auto& photograph : ArticyDataManager::CharacterCustomizationPanelsData())
        photograph->SetIsDone(true);
    ArticyDataManager::Find<ConversationData>("Keys")->SetIsDone(true); // it follows the photograph by itself
    saves.ManualSave("Winter");
    Step(3);
    GameManager::Instance()->LoadScene(scene, [&saves] { saves.LoadSaveFile(saves.ActiveSaveFile()); });
    Step(10);
    StepUntil([] {
        const Ref<StartupManager> startup = Managers::Instance()->StartupManager();
        return startup && startup->IsStartupCompleted() && !FadePanel::Instance()->IsShowing();
    });
}

// Up to the player's first turn; nothing of the story interrupts.
void PlayedGame::Invade() {
    for (const auto& event : ArticyDataManager::ConversationsData())
        event->SetIsDone(true);
    const Ref<WarFlowManager> operation = Managers::Instance()->WarFlowManager();
    operation->SetupDebugWar("Vexla_Merrowick_1");
    StepUntil([&] { return operation->IsSetupFinished(); });
    operation->OnInitialDeploymentFinished();
    Step(60);
}

void PlayedGame::Talk() {
    Panels::Instance()->ConversationPanel()->Setup(ArticyDataManager::Find<ConversationData>("Keys"));
    Step(240);
}
