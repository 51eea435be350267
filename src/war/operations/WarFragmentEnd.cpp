#include "war/operations/WarFragmentEnd.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/OperationData.h"
#include "narrative/records/flow/ReportData.h"
#include "narrative/records/flow/WarFragmentData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/ArticyLuaManager.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Console.h"
#include "saves/PersistenceManager.h"
#include "saves/SaveFile.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/screens/QuietMoment.h"
#include "util/Managers.h"
#include "war/WarManagers.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/WarTokenManager.h"

#include <utility>

namespace {

constexpr double secondsToReturn = 1.5;

bool HasBegun(const OperationData& operation) {
    const std::vector<std::string>& phases = operation.operationProperties.phases;
    const Ref<WarFragmentData> first =
        phases.empty() ? nullptr : ArticyDataManager::Find<WarFragmentData>(phases.front());
    return first && first->IsDone();
}

void ShowReport(const OperationData& operation) {
    const OperationProperties& properties = operation.operationProperties;
    const Ref<ReportData> win = ArticyDataManager::Find<ReportData>(properties.winReport);
    const Ref<ReportData> loss = ArticyDataManager::Find<ReportData>(properties.loseReport);
    if (win && loss)
        WarScreen::ShowReport(DialogueState::ReadVariable(properties.resultVariable).AsBool() ? win : loss);
}

Sequence ReportOnceQuiet(WarRun&, Ref<OperationData> operation) {
    co_await Until(&QuietMoment::IsNow);
    ShowReport(*operation);
}

// The camera draws whatever is switched on, wherever it lies.
void ClearMap() {
    Units().RemoveAllTokenInstances();
    Map().SwitchOff();
}

// What its last event brings about belongs to the phase, also where a script still waits with it.
bool IsFought() {
    return !War().IsEventOpen() && !Managers::Instance()->ArticyLuaManager()->IsWaiting();
}

void Keep(const WarFragmentData& fragment, bool isOver) {
    WarSaveData state = War().GetWarSaveData();
    if (isOver) {
        War().GetOperation()->FinishOperation();
        state = {};
        state.warFragmentName = fragment.nameInDatabase;
    }
    PersistenceManager::Instance()->SetWarSaveData(state);
    War().KeepPart();
}

// Under a menu the report would pass for read, and a scene that is being left has lost its story.
bool IsPlayerWatching() {
    return !FadePanel::IsOverScreen() && !War().IsWarFlowPaused();
}

Sequence GiveBack(WarRun&, bool isOver) {
    co_await Until(&IsPlayerWatching);
    ClearMap();
    const Ref<OperationData> operation = War().GetOperation();
    if (isOver)
        PersistenceManager::Instance()->SetWarSaveData({});
    War().FinishPart();
    if (isOver)
        WarFragmentEnd::RunResult(*operation);
    co_await NextFrame();
    if (isOver)
        ShowReport(*operation);
    War().LeavePhase();
    WarScreen::ShowStory();
    PersistenceManager::Instance()->Autosave();
}

} // namespace

bool WarFragmentEnd::IsOver(const WarFragmentData& fragment, const OperationData& operation) {
    const OperationProperties& properties = operation.operationProperties;
    return properties.phases.empty() || properties.phases.back() == fragment.nameInDatabase ||
           (!properties.isOperationFinishedEarly.empty() &&
            ArticyLuaHelper::IsTrue(properties.isOperationFinishedEarly));
}

void WarFragmentEnd::RunResult(const OperationData& operation) {
    ArticyDataManager::EvaluateConditionalInstruction(
        operation.operationProperties.resultConditionalInstruction);
}

Sequence WarFragmentEnd::End(WarRun& run) {
    const Ref<WarFragmentData> fragment = War().GetWarFragment();
    if (!fragment) {
        Console::Error("Current war fragment is null");
        co_return;
    }
    co_await Until(&IsFought);
    const bool isOver = IsOver(*fragment, *War().GetOperation());
    Keep(*fragment, isOver);
    co_await Until([] { return !War().IsWarFlowPaused(); });
    War().onEndWarFragment.Raise();
    WarScreen::LeaveWar();
    co_await Seconds(secondsToReturn);
    co_await GiveBack(run, isOver);
}

Sequence WarFragmentEnd::Resume(WarRun& run) {
    const WarSaveData& saved = PersistenceManager::Instance()->ActiveSaveFile()->saveData.warSaveData;
    const Ref<WarFragmentData> fragment = ArticyDataManager::Find<WarFragmentData>(saved.warFragmentName);
    const Ref<OperationData> operation =
        fragment ? ArticyDataManager::Find<OperationData>(fragment->warFragmentProperties.operation)
                 : nullptr;
    if (!operation || fragment->IsDone())
        co_return;
    War().ResumePhase(fragment, operation);
    fragment->SetIsDone(true); // nobody may pick it meanwhile
    co_await GiveBack(run, operation->IsFinished());
}

void WarFragmentEnd::ClearOperation() {
    const Ref<WarFlowManager> war = Managers::Instance()->WarFlowManager();
    if (war)
        war->SetIsAnyOperationInProgress(false);
    if (const Ref<WarTokenManager> units = Managers::Instance()->WarTokenManager()) {
        const std::vector<Ref<WarToken>> placed = units->GetWarTokens(); // each leaves the list
        for (const Ref<WarToken>& unit : placed)
            unit->Kill(false);
    }
    if (war)
        war->RefundDeployedTokens();
    PersistenceManager::Instance()->SetWarSaveData({});
}

void WarFragmentEnd::EndBetweenPhases(const Ref<OperationData>& operation) {
    operation->FinishOperation();
    if (!HasBegun(*operation))
        return;
    RunResult(*operation);
    if (const Ref<WarFlowManager> war = Managers::Instance()->WarFlowManager())
        ReportOnceQuiet(war->Run(), operation);
}
