#include "support/WarGame.h"
#include "core/GameManager.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/WarFragmentData.h"
#include "platform/dialogue/DialogueState.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/ContinueButtonPanel.h"
#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/battles/WarDice.h"
#include "war/operations/WarFlowManager.h"
#include "war/tiles/WarTile.h"
#include "war/tiles/WarTileManager.h"

#include <stdexcept>

void WarGame::StepUntil(const std::function<bool()>& condition) {
    for (int i = 0; i < 4000 && !condition(); ++i)
        step();
    if (!condition())
        throw std::runtime_error("the war still waits in turn " + std::to_string(War().GetCurrentWarTurn()) +
                                 " of phase " + std::to_string(War().GetCurrentPhaseNo()));
}

void WarGame::Forget(unsigned seed) {
    DialogueState::ResetKeepingDatabases();
    DialogueState::WriteVariable("VexlaDLCSetup.IsPrologueFinished", true);
    WarDice::Seed(seed);
}

void WarGame::Begin(const std::string& fragment) {
    const Ref<WarFragmentData> record = ArticyDataManager::Find<WarFragmentData>(fragment);
    if (!record)
        throw std::runtime_error("there is no phase \"" + fragment + "\"");
    record->SetIsDone(false); // it may have been played before
    War().SetupWarFragment(record);
    StepUntil([] { return War().IsSetupFinished() && !War().IsDisplayingEnemyMoves(); });
}

void WarGame::Deploy() {
    const char* landType = "Army_Tanks";
    for (const Ref<WarTile>& tile : Map().GetEnabledTiles()) {
        War().SetUnitTypeToDeploy(
            WarConfiguration::Instance()->FindUnitType(tile->IsSea() ? "Army_Cruiser" : landType));
        if (tile->GetTileActionType() != TileActionType::Deploy)
            continue;
        tile->OnTileCommitAction();
        if (tile->IsLand())
            landType = "Army_Infantry";
    }
    War().OnInitialDeploymentFinished();
}

void WarGame::EndTurn() {
    const int turn = War().GetCurrentWarTurn();
    War().EndWarTurn();
    StepUntil([turn] { return War().GetCurrentWarTurn() > turn && !War().IsEndingTurn(); });
}

void WarGame::EndPhase() {
    Panels::Instance()->ContinueButtonPanel()->OnContinueButtonClick();
    StepUntil([] { return !GameManager::IsInWarOperation(); });
    for (int i = 0; i < 20; ++i)
        step();
}
