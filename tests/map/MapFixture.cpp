#include "map/MapFixture.h"

#include "core/GameManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/people/CharacterCustomizationPanelData.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "platform/input/Input.h"
#include "saves/PersistenceManager.h"
#include "startup/StartupManager.h"
#include "support/Pictures.h"
#include "ui/framework/looks/FadePanel.h"
#include "util/Platform.h"

#include <cstdlib>

void MapFixture::Enter(ProgramOptions options, bool hasWindow) {
    game = std::make_unique<TestGame>();
    game->Start(options, hasWindow);
    game->WaitUntil([] { return GameManager::IsReady() && GameManager::Instance()->IsInMainMenu(); },
                    "the main menu");
    PersistenceManager::Instance()->CreateNewCampaign("Winter");
    game->Step(3);
    // The prologue, the president's photograph and the first conversation lie behind.
    DialogueState::WriteVariable("BaseGameSetup.IsPrologueFinished", true);
    for (const auto& photograph : ArticyDataManager::CharacterCustomizationPanelsData())
        photograph->SetIsDone(true);
    ArticyDataManager::Find<ConversationData>("Keys")->SetIsDone(true);
    DialogueState::WriteVariable("BaseGameDeeds.AreKeysHere", true);
    PersistenceManager::Instance()->ManualSave("Winter");
    game->Step(3);
    GameManager::Instance()->LoadScene("Kastmoor", [] {
        PersistenceManager::Instance()->LoadSaveFile(PersistenceManager::Instance()->ActiveSaveFile());
    });
    game->WaitUntil(
        [] {
            const Ref<StartupManager> startup = Managers::Instance()->StartupManager();
            return GameManager::IsReady() && startup && startup->IsStartupCompleted();
        },
        "the story to be set up");
    game->WaitUntil([] { return !FadePanel::Instance()->IsShowing(); }, "the map to appear");
    game->Wait(1.0);
}

void MapFixture::TakeUpTouch() {
    game->Tap("Tamsk");
    game->Tap("Return");
    game->Wait(1.5);
}

void MapFixture::TakeUpGamepad() {
    game->Pad("north");
    game->Wait(1.0);
    game->Pad("east");
    game->Wait(1.5);
}

void MapFixture::Send(Control control, glm::vec2 value, int finger) {
    Input::Send(
        {.time = Time::RealSeconds(), .control = control, .value = value, .finger = finger, .text = ""});
}

void MapFixture::Draw(const std::vector<glm::ivec2>& sizes, const std::function<void()>& draw) {
    if (!Pictures::AreWanted())
        GTEST_SKIP() << "no folder for pictures was named";
    Screen::SetDrawing(false);
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    for (const glm::ivec2 size : sizes) {
        ProgramOptions options;
        options.size = size;
        Platform::forceEnableMobileBackend = size.x == 2400 || size.x == 1334;
        Enter(options, true);
        Window::SetMode(size, Window::Mode::Windowed); // the game has its own opinion
        draw();
        for (const std::string& error : game->Log().Errors())
            ADD_FAILURE() << error;
        game.reset();
    }
    Platform::forceEnableMobileBackend = false;
}

void MapFixture::Keep(const std::string& name) {
    game->Step(2);
    Pictures::Save(name);
}
