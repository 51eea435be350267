#include "map/MapFixture.h"

#include "core/saves/PersistenceManager.h"
#include "core/startup/GameManager.h"
#include "core/startup/StartupManager.h"

void MapFixture::Enter(ProgramOptions options, bool hasWindow) {
    game = std::make_unique<TestGame>();
    game->Start(options, hasWindow);
    game->WaitUntil([] { return GameManager::IsReady() && GameManager::Instance()->IsInMainMenu(); },
                    "the main menu");
    PersistenceManager::Instance()->CreateNewCampaign("Winter");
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
    game->Wait(4.0); // until the fade is gone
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
