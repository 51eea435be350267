#include "war/operations/WarFragmentSetup.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/OperationData.h"
#include "narrative/records/flow/WarFragmentData.h"
#include "saves/PersistenceManager.h"
#include "saves/SaveFile.h"
#include "ui/framework/panels/Panels.h"
#include "ui/story/choices/TutorialPanel.h"
#include "util/Log.h"
#include "util/Managers.h"
#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/battles/WarBattleManager.h"
#include "war/operations/WarEvents.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarObjectiveManager.h"
#include "war/operations/WarOperationManager.h"
#include "war/operations/WarScreen.h"
#include "war/operations/WarTurns.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/WarDeployment.h"
#include "war/units/WarStock.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>

namespace {

constexpr double secondsToSettle = 1.0;

enum class PhaseKind { Tutorial, First, Later };

const WarSaveData& Saved() {
    return PersistenceManager::Instance()->ActiveSaveFile()->saveData.warSaveData;
}

Ref<OperationData> OperationOf(const WarFragmentData& fragment) {
    return ArticyDataManager::Find<OperationData>(fragment.warFragmentProperties.operation);
}

// From 1; 0 where it is none of them.
int PhaseNoOf(const WarFragmentData& fragment, const OperationData& operation) {
    const std::vector<std::string>& phases = operation.operationProperties.phases;
    const auto phase = std::ranges::find(phases, fragment.nameInDatabase);
    return phase == phases.end() ? 0 : static_cast<int>(phase - phases.begin()) + 1;
}

void EnterPhase(const Ref<WarFragmentData>& fragment) {
    const Ref<OperationData> operation = OperationOf(*fragment);
    War().EnterPhase(fragment, operation, PhaseNoOf(*fragment, *operation));
    Managers::Instance()->WarOperationManager()->Setup(operation);
    War().ResetPhaseValues();
}

PhaseKind KindOfPhase() {
    if (WarOperationManager::IsTutorial())
        return PhaseKind::Tutorial;
    return War().GetCurrentPhaseNo() == 1 ? PhaseKind::First : PhaseKind::Later;
}

void PlaceUnitsAfresh() {
    Battles().Setup();
    Units().Setup();
    Managers::Instance()->WarObjectiveManager()->Setup();
}

void PlaceUnitsAsSaved() {
    Battles().Setup();
    Units().SetupFromSaveData(Saved().warTokenSaveData);
    Battles().SetupFromSaveData(Saved().warBattleSaveData);
}

void BeginTutorial() {
    War().SetWarState(WarFlowManager::WarState::Operation);
    WarScreen::ShowOperation();
    PlaceUnitsAfresh();
    WarDeployment::ConfirmDeploymentForAllTokens();
    WarTurns::BeginPlayersTurn();
}

void BeginFirstPhase() {
    WarStock::Begin(*War().GetWarFragment());
    War().RefundLostTokens();
    PlaceUnitsAfresh();
    Managers::Instance()->WarObjectiveManager()->SetupFromSaveData(Saved().warObjectiveSaveData);
    WarScreen::ShowDeployment();
}

void BeginLaterPhase() {
    War().SetWarState(WarFlowManager::WarState::Operation);
    WarScreen::ShowOperation();
    WarStock::Begin(*War().GetWarFragment());
    PlaceUnitsAsSaved();
    Managers::Instance()->WarObjectiveManager()->SetupFromSaveData(Saved().warObjectiveSaveData);
    WarDeployment::ConfirmDeploymentForAllTokens();
}

void BeginPhase(PhaseKind kind) {
    WarScreen::RemoveAllMarks();
    if (kind == PhaseKind::Tutorial)
        BeginTutorial();
    else if (kind == PhaseKind::First)
        BeginFirstPhase();
    else
        BeginLaterPhase();
    War().ResetEnemyBombingValues();
    WarEvents::EvaluateWarFlowEvents();
    WarScreen::StartMusic();
    WarScreen::RefreshCities();
    if (const Ref<TutorialPanel> manual = Panels::Instance()->TutorialPanel())
        manual->Setup(manual->warTutorialNameInDatabase);
    War().onStartWarFragment.Raise();
    if (kind == PhaseKind::Tutorial)
        WarEvents::Open(WarConfiguration::Instance()->tutorialStartingDecisionNameInDatabase, true);
}

} // namespace

bool WarFragmentSetup::CanBegin(const WarFragmentData& fragment) {
    const Ref<OperationData> operation = OperationOf(fragment);
    if (!operation)
        Log::Error("Operation data is null for: " + fragment.nameInDatabase);
    else if (PhaseNoOf(fragment, *operation) == 0)
        Log::Error("Phase number is 0 for: " + fragment.nameInDatabase);
    else if (!WarOperationManager::Find(*operation))
        Log::Error("The war map has no place for the operation " + operation->nameInDatabase);
    else
        return true;
    return false;
}

Sequence WarFragmentSetup::Begin(WarRun& run, Ref<WarFragmentData> fragment) {
    EnterPhase(fragment);
    WarScreen::EnterWar();
    WarScreen::ShowMap(&Managers::Instance()->WarOperationManager()->GetCurrentOperation()->Object());
    co_await Until([] { return WarScreen::IsMapLoaded(); });
    co_await WarTileManager::SetupTiles(run);
    WarScreen::KeepNear(Map().GetEnabledTiles());
    co_await NextFrame();
    const PhaseKind kind = KindOfPhase();
    BeginPhase(kind);
    co_await Seconds(secondsToSettle);
    War().OnSetupFinished();
    co_await Until([] { return !War().IsWarFlowPaused(); });
    if (kind != PhaseKind::Later)
        co_return;
    WarScreen::LookAtFront();
    WarScreen::RememberView();
    co_await WarTurns::PlayEnemysTurn(run);
    WarScreen::ReturnToView();
}
