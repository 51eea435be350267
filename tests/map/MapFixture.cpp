#include "map/MapFixture.h"

#include "core/saves/PersistenceManager.h"
#include "core/startup/GameManager.h"
#include "core/startup/StartupManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/CharacterCustomizationPanelData.h"
#include "platform/dialogue/DialogueState.h"
#include "ui/screens/FadePanel.h"

void MapFixture::Enter(ProgramOptions options, bool hasWindow) {
    game = std::make_unique<TestGame>();
    game->Start(options, hasWindow);
    game->WaitUntil([] { return GameManager::IsReady() && GameManager::Instance()->IsInMainMenu(); },
                    "the main menu");
    PersistenceManager::Instance()->CreateNewCampaign("Winter");
    game->Step(3);
    // The prologue and the president's photograph lie behind.
    DialogueState::WriteVariable("BaseGameSetup.IsPrologueFinished", true);
    for (const auto& photograph : ArticyDataManager::CharacterCustomizationPanelsData())
        photograph->SetIsDone(true);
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
