#include "war/operations/WarFlowManager.h"

#include "core/GameManager.h"
#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/WarFragmentData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"
#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/battles/WarBattleManager.h"
#include "war/operations/WarEvents.h"
#include "war/operations/WarFragmentEnd.h"
#include "war/operations/WarFragmentSetup.h"
#include "war/operations/WarObjectiveManager.h"
#include "war/operations/WarScreen.h"
#include "war/operations/WarTurns.h"
#include "war/tiles/PlayerTileActions.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/WarDeployment.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>
#include <utility>

static const ComponentClass<WarFlowManager> registration;
static const ManagerClass<WarFlowManager> slot;

namespace {

WarSaveData::WarTileSaveData Save(const WarTile& tile) {
    WarSaveData::WarTileSaveData saved;
    saved.allegiance = tile.GetTileAllegiance();
    saved.tileName = tile.TileName();
    for (const WarTileStatChange& change : tile.ExecutedStatChanges()) {
        if (change.stat == WarTileStatChangeType::FortLevel)
            saved.fortLevelChanges.push_back({change.level});
        if (change.stat == WarTileStatChangeType::CoastalArtillery)
            saved.coastalArtilleryChanges.push_back({change.state});
        if (change.stat == WarTileStatChangeType::AntiAir)
            saved.antiAirChanges.push_back({change.state});
        if (change.stat == WarTileStatChangeType::EnemyAirfield)
            saved.enemyAirFieldChanges.push_back({change.state});
        if (change.stat == WarTileStatChangeType::SupplyLineConnectionBroken)
            saved.supplyLineConnectionBrokenChanges.push_back({change.state});
    }
    return saved;
}

} // namespace

void WarFlowManager::Describe(Description<WarFlowManager>& description) {
    description.Fields<&WarFlowManager::enemyParatrooperCount>();
}

void WarFlowManager::OnCreated() {
    WarConfiguration::Load();
    FunctionRegistry::Register(this, "PauseEnemyActions", &WarFlowManager::PauseEnemyActions);
    FunctionRegistry::Register(this, "UnpauseEnemyActions", &WarFlowManager::UnpauseEnemyActions);
}

// The scene is left in the middle of a phase.
void WarFlowManager::OnDestroyed() {
    GameManager::SetIsInWarOperation(false);
}

Sequence WarRun::LetSee(float seconds) {
    co_await Seconds(seconds);
    co_await Until([] { return !War().IsWarFlowPaused(); });
}

WarRun& WarFlowManager::Run() {
    return run ? *run : BeginRun();
}

WarRun& WarFlowManager::BeginRun() {
    if (run)
        run->Destroy();
    run = &Object().Add<WarRun>();
    return *run;
}

// --- phases

void WarFlowManager::TakeUpEnd() {
    WarFragmentEnd::Resume(Run());
}

void WarFlowManager::Setup() {
    if (IsAnyOperationInProgress())
        return;
    PersistenceManager::Instance()->SetWarSaveData({});
    RefundLostTokens();
}

void WarFlowManager::SetupWarFragment(const Ref<WarFragmentData>& warFragment) {
    if (warFragment && !warFragment->IsDone() && WarFragmentSetup::CanBegin(*warFragment))
        WarFragmentSetup::Begin(BeginRun(), warFragment);
}

void WarFlowManager::SetupDebugWar(const std::string& debugOperationName) {
    SetupWarFragment(ArticyDataManager::Find<WarFragmentData>(debugOperationName));
}

void WarFlowManager::RestartWarFragment() {
    if (!phase.fragment)
        return;
    WarEvents::Forget();
    WarScreen::WithdrawNotes();
    SetupWarFragment(phase.fragment);
}

void WarFlowManager::EnterPhase(const Ref<WarFragmentData>& fragment, const Ref<OperationData>& operation,
                                int phaseNo) {
    phase = {.fragment = fragment, .operation = operation, .phaseNo = phaseNo};
    BeginPart();
    SetIsAnyOperationInProgress(true);
    GameManager::SetIsInWarOperation(true);
}

// One that begins anew runs already.
void WarFlowManager::BeginPart() {
    if (part && part->fragment == phase.fragment) {
        ArticyLuaHelper::Run(phase.fragment->storyFragmentProperties.onStoryFragmentBeginInstruction);
        return;
    }
    part = MakeShared<RunningPart>(phase.fragment);
    Managers::Instance()->GameFlowManager()->OnStoryFragmentStart(part);
}

// Its beginning has changed the story already.
void WarFlowManager::ResumePhase(const Ref<WarFragmentData>& fragment, const Ref<OperationData>& operation) {
    phase = {.fragment = fragment, .operation = operation};
    part = MakeShared<RunningPart>();
    Managers::Instance()->GameFlowManager()->OnStoryFragmentStart(part);
    part->fragment = fragment;
    part->isKept = true;
}

void WarFlowManager::KeepPart() {
    Managers::Instance()->GameFlowManager()->KeepPart(part);
}

void WarFlowManager::FinishPart() {
    Managers::Instance()->GameFlowManager()->FinishStoryFragment(std::exchange(part, nullptr));
}

void WarFlowManager::LeavePhase() {
    phase.fragment = nullptr;
    GameManager::SetIsInWarOperation(false);
}

void WarFlowManager::ResetPhaseValues() {
    phase.turn = 1;
    ResetCooldowns();
    RefillActionPoints();
    UpdateWarPlayerActionsValues();
}

WarSaveData WarFlowManager::GetWarSaveData() const {
    WarSaveData saved;
    if (!IsAnyOperationInProgress() || !phase.fragment)
        return saved;
    const Ref<Managers> managers = Managers::Instance();
    saved.warFragmentName = phase.fragment->nameInDatabase;
    for (const Ref<WarToken>& unit : managers->WarTokenManager()->GetWarTokens())
        saved.warTokenSaveData.push_back(unit->GetWarTokenSaveData());
    for (const Ref<WarBattle>& battle : managers->WarBattleManager()->GetCurrentBattles())
        saved.warBattleSaveData.push_back(WarBattleManager::GetWarBattleSaveData(*battle));
    for (const Ref<WarObjectiveData>& objective : managers->WarObjectiveManager()->GetAllObjectives())
        saved.warObjectiveSaveData.push_back(objective->GetObjectiveSaveData());
    for (const Ref<WarTile>& tile : managers->WarTileManager()->GetEnabledTiles()) {
        saved.warTileSaveData.push_back(Save(*tile));
        tile->Events().AddTo(saved);
    }
    return saved;
}

// --- deployment

void WarFlowManager::OnInitialDeploymentFinished() {
    phase.state = WarState::Operation;
    unitTypeToDeploy = nullptr;
    WarScreen::Play(WarScreen::Sound::War_BeginOperation);
    WarScreen::ShowEndOfDeployment();
    WarDeployment::ConfirmDeploymentForAllTokens();
    WarScreen::DropSelection();
    WarScreen::LookAt(Map().GetMiddleOfWay());
    WarTurns::BeginPlayersTurn();
}

void WarFlowManager::OnReinforcementFinished() {
    phase.state = WarState::Operation;
    unitTypeToDeploy = nullptr;
    WarScreen::ShowEndOfDeployment();
    if (std::ranges::any_of(Units().GetWarTokens(), [](const Ref<WarToken>& unit) {
            return unit->IsPlayers() && !unit->IsDeploymentConfirmed();
        }))
        SpendActionPoints(1);
    WarDeployment::ConfirmDeploymentForAllTokens();
    WarScreen::DropSelection();
}

bool WarFlowManager::IsWarFlowPaused() const {
    const Ref<Panels> panels = Panels::Instance();
    return isWarFlowPaused || panels->IsMapUnderPopup() || panels->IsAnyCenterPanelShowing();
}

bool WarFlowManager::CanDeploySelectedUnitToTile(const WarTile& tile) const {
    return unitTypeToDeploy && unitTypeToDeploy->UnitTotalCount() > 0 && !tile.GetCurrentToken() &&
           PlayerTileActions::IsDeployable(tile);
}

void WarFlowManager::RefundLostTokens() {
    if (std::ranges::any_of(WarConfiguration::Instance()->allWarUnitTypeDatas,
                            [](const Ref<WarUnitTypeData>& type) { return type->UnitDeployedCount() > 0; }))
        RefundDeployedTokens();
}

void WarFlowManager::RefundDeployedTokens() {
    for (const Ref<WarUnitTypeData>& type : WarConfiguration::Instance()->allWarUnitTypeDatas) {
        if (type->IsCity())
            continue;
        type->SetUnitTotalCount(type->UnitTotalCount() + type->UnitDeployedCount());
        type->SetUnitDeployedCount(0);
        type->SetUnitDeadCount(0);
    }
}

// --- turns

void WarFlowManager::CountTurn() {
    RefillActionPoints();
    ++phase.turn;
}

bool WarFlowManager::IsOutOfTurns() const {
    return phase.turn > WarConfiguration::Instance()->phaseWarTurnLimit;
}

void WarFlowManager::EndWarTurn() {
    if (!phase.isSetupFinished || turn.IsRunning() || IsDisplayingEnemyMoves())
        return;
    turn = WarTurns::EndPlayersTurn(Run());
}

void WarFlowManager::ShowEndWarFragmentButton() {
    Units().DeselectAllTokens();
    WarScreen::ShowEndButton([war = Ref<WarFlowManager>(this)] {
        if (war)
            WarFragmentEnd::End(war->Run());
    });
}

bool WarFlowManager::IsShowingEndWarFragmentButton() const {
    return Panels::Instance()->IsShowing<ContinueButtonPanel>();
}
