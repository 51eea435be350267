#include "war/operations/WarFragmentEnd.h"

#include "core/saves/PersistenceManager.h"
#include "core/util/Managers.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/OperationData.h"
#include "narrative/records/flow/ReportData.h"
#include "narrative/records/flow/WarFragmentData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Console.h"
#include "ui/framework/panels/QuietMoment.h"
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

Sequence WarFragmentEnd::End(WarRun&) {
    const Ref<WarFragmentData> fragment = War().GetWarFragment();
    const Ref<OperationData> operation = War().GetOperation();
    if (!fragment) {
        Console::Error("Current war fragment is null");
        co_return;
    }
    co_await Until([] { return !War().IsWarFlowPaused(); });
    const bool isOver = IsOver(*fragment, *operation);
    if (isOver)
        operation->FinishOperation();
    else
        PersistenceManager::Instance()->SetWarSaveData(War().GetWarSaveData());
    War().onEndWarFragment.Raise();
    WarScreen::LeaveWar();
    co_await Seconds(secondsToReturn);
    ClearMap();
    War().FinishPart();
    if (isOver)
        RunResult(*operation);
    co_await NextFrame();
    if (isOver)
        ShowReport(*operation);
    War().LeavePhase();
    WarScreen::ShowStory();
    PersistenceManager::Instance()->Autosave();
}

void WarFragmentEnd::EndBetweenPhases(const Ref<OperationData>& operation) {
    operation->FinishOperation();
    if (!HasBegun(*operation))
        return;
    RunResult(*operation);
    if (const Ref<WarFlowManager> war = Managers::Instance()->WarFlowManager())
        ReportOnceQuiet(war->Run(), operation);
}
