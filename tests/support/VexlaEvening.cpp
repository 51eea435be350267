#include "support/VexlaEvening.h"

#include "core/saves/PersistenceManager.h"
#include "core/startup/GameManager.h"
#include "core/startup/Managers.h"
#include "core/startup/StartupManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/CharacterCustomizationPanelData.h"
#include "narrative/records/ConversationData.h"
#include "platform/dialogue/DialogueState.h"
#include "ui/framework/Panels.h"
#include "ui/screens/FadePanel.h"
#include "ui/story/ConversationPanel.h"
#include "war/WarFlowManager.h"

void EnterVexla(TestGame& game) {
    game.WaitUntil([] { return GameManager::IsReady() && GameManager::Instance()->IsInMainMenu(); },
                   "the main menu");
    PersistenceManager::Instance()->CreateNewCampaign("May");
    game.Step(3);
    DialogueState::WriteVariable("VexlaDLCSetup.IsPrologueFinished", true);
    for (const auto& portrait : ArticyDataManager::CharacterCustomizationPanelsData())
        portrait->SetIsDone(true);
    PersistenceManager::Instance()->ManualSave("May");
    game.Step(3);
    GameManager::Instance()->LoadScene("Vexla", [] {
        PersistenceManager::Instance()->LoadSaveFile(PersistenceManager::Instance()->ActiveSaveFile());
    });
    game.WaitUntil(
        [] {
            const Ref<StartupManager> startup = Managers::Instance()->StartupManager();
            return GameManager::IsReady() && startup && startup->IsStartupCompleted() &&
                   !FadePanel::Instance()->IsShowing();
        },
        "the map");
    for (const auto& event : ArticyDataManager::ConversationsData())
        event->SetIsDone(true);
}

void EnterWar(TestGame& game, const std::string& fragment) {
    EnterVexla(game);
    const Ref<WarFlowManager> war = Managers::Instance()->WarFlowManager();
    war->SetupDebugWar(fragment);
    game.WaitUntil([war] { return war->IsSetupFinished(); }, "the operation");
}

void EndWarTurn(TestGame& game) {
    const Ref<WarFlowManager> war = Managers::Instance()->WarFlowManager();
    const std::string areMovesLeft = "You still have moves left.";
    game.Click("End Turn");
    game.WaitUntil([&] { return war->IsEndingTurn() || ScreenReader::Shows(areMovesLeft); },
                   "the turn to end");
    if (!war->IsEndingTurn())
        game.Click("Yes");
    do {
        game.WaitUntil([&] { return !war->IsEndingTurn() || war->IsWarFlowPaused(); },
                       "the enemy's turn to end");
        game.Step(2);
        if (Panels::Instance()->ConversationPanel()->IsShowing())
            game.Listen();
    } while (war->IsEndingTurn());
}
