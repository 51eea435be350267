#include "flow/StoryFlow.h"

#include "flow/StepOffer.h"
#include "flow/WarRequests.h"
#include "map/TokenManager.h"
#include "map/TokenStatusEffects.h"
#include "map/view/MapLayerManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/PagedDecisionPanelData.h"
#include "narrative/records/flow/BillData.h"
#include "narrative/records/flow/ConditionalInstructionData.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/flow/DecisionData.h"
#include "narrative/records/flow/OperationData.h"
#include "narrative/records/flow/ReportData.h"
#include "narrative/records/flow/StepData.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/flow/TurnData.h"
#include "narrative/records/flow/WarFragmentData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "online/services/StoreManager.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Console.h"
#include "ui/hud/HUDPanel.h"
#include "ui/menus/collections/CollectionItemManager.h"
#include "ui/story/CountryDetailsPanel.h"
#include "ui/story/choices/PageChoice.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <algorithm>
#include <utility>

namespace {

Ref<StoryFlow> current;

const StoryPackConfigurationProperties& StoryConfiguration() {
    return ArticyDataManager::CurrentStoryPackData()->storyPackConfigurationProperties;
}

// Beside the turn's number, which several turns may share.
std::string TurnNameVariable() {
    return StoryConfiguration().currentTurnVariable + "Name";
}

int ReadNumber(const std::string& variable) {
    return DialogueState::ReadVariable(variable).AsInt();
}

void CarryOut(const std::vector<StoryFlow::Callback>& changes) {
    for (const StoryFlow::Callback& change : changes) {
        try {
            change();
        } catch (...) {
            Console::Exception(std::current_exception(), "a change at the end of a story fragment");
        }
    }
}

} // namespace

const Ref<StoryFlow>& StoryFlow::Current() {
    return current;
}

void StoryFlow::OnCreated() {
    current = this;
    FunctionRegistry::Register(this, "EnableReport", &StoryFlow::EnableReport, {Means::Record("Report")});
    FunctionRegistry::Register(this, "EnableConversation", &StoryFlow::EnableConversation,
                               {Means::Record("Conversation")});
    FunctionRegistry::Register(this, "EnableDecision", &StoryFlow::EnableDecision,
                               {Means::Record("Decision")});
    FunctionRegistry::Register(this, "EnableBill", &StoryFlow::EnableBill, {Means::Record("Bill")});
    FunctionRegistry::Register(this, "EnableWarFragment", &StoryFlow::EnableWarFragment,
                               {Means::Record("WarFragment")});
    FunctionRegistry::Register(this, "ScheduleConditionalInstruction",
                               &StoryFlow::ScheduleConditionalInstruction,
                               {Means::Record("ConditionalInstruction")});
    FunctionRegistry::Register(this, "EvaluateConditionalInstruction",
                               &StoryFlow::EvaluateConditionalInstruction,
                               {Means::Record("ConditionalInstruction")});
    FunctionRegistry::Register(this, "OnNextStoryFragmentEnd", &StoryFlow::OnNextStoryFragmentEnd);
    FunctionRegistry::Register(this, "EvaluateCurrentStep", &StoryFlow::EvaluateCurrentStep);
}

// --- where the story stands

int StoryFlow::CurrentTurnNo() {
    return currentTurnNo = ReadNumber(StoryConfiguration().currentTurnVariable);
}

int StoryFlow::CurrentStepNo() {
    return currentStepNo = ReadNumber(StoryConfiguration().currentStepVariable);
}

void StoryFlow::SetCurrentTurnNo(int turnNo) {
    DialogueState::WriteVariable(StoryConfiguration().currentTurnVariable, turnNo);
    currentTurnNo = turnNo;
}

void StoryFlow::SetCurrentStepNo(int stepNo) {
    DialogueState::WriteVariable(StoryConfiguration().currentStepVariable, stepNo);
    currentStepNo = stepNo;
}

Ref<TurnData> StoryFlow::GetTurn(int turnNo) {
    const std::string storyPack = ArticyDataManager::CurrentStoryPackData()->nameInDatabase;
    for (const Ref<TurnData>& turn : ArticyDataManager::TurnsData())
        if (turn->turnProperties.assignedStoryPack == storyPack && turn->turnProperties.turnNo == turnNo &&
            turn->IsEnabled())
            return turn;
    return nullptr;
}

Ref<TurnData> StoryFlow::GetPlayedTurn(int turnNo) {
    const std::string name = DialogueState::ReadVariable(TurnNameVariable()).AsText();
    const Ref<TurnData> turn = ArticyDataManager::Find<TurnData>(name);
    return turn && turn->turnProperties.turnNo == turnNo ? turn : GetTurn(turnNo);
}

Ref<StepData> StoryFlow::GetStep(const Ref<TurnData>& turn, int stepNo) {
    const std::vector<std::string>& steps = turn->turnProperties.steps;
    if (stepNo > static_cast<int>(steps.size())) {
        Log::Error("Cant find Step: " + std::to_string(stepNo) +
                   "in Turn: " + std::to_string(turn->turnProperties.turnNo));
        return nullptr;
    }
    if (stepNo < 1)
        return nullptr;
    return ArticyDataManager::Find<StepData>(steps[static_cast<std::size_t>(stepNo - 1)]);
}

bool StoryFlow::EnterTurn(const Ref<TurnData>& turn, int stepNo) {
    const Ref<StepData> step = turn ? GetStep(turn, stepNo) : nullptr;
    if (!step) {
        Log::Error("The story has no turn " + std::to_string(currentTurnNo) + " with a step " +
                   std::to_string(stepNo) + " whose condition holds");
        return false;
    }
    DialogueState::WriteVariable(TurnNameVariable(), turn->nameInDatabase);
    currentTurnData = turn;
    currentStepData = step;
    return true;
}

bool StoryFlow::EnterPlayedTurn() {
    if (StoryConfiguration().currentTurnVariable.empty()) {
        Log::Error("Unable to initialize game flow. Variables not set.");
        return false;
    }
    return EnterTurn(GetPlayedTurn(CurrentTurnNo()), CurrentStepNo());
}

// Looked for anew each time: a script may have dated one to this turn.
void StoryFlow::UpdateReports() {
    enabledNotDoneReportData.clear();
    for (const Ref<ReportData>& report : ArticyDataManager::ReportsData())
        if (report->TurnNo() == currentTurnData->turnProperties.turnNo && !report->IsDone() &&
            report->IsEnabled() && StepOffer::IsOnMap(report->assignedTokenProperties.assignedToken))
            enabledNotDoneReportData.push_back(report);
}

// --- steps

void StoryFlow::EvaluateCurrentStep() {
    if (!currentStepData)
        return;
    // The result of one may end the next.
    while (const Ref<OperationData> operation = StepOffer::FindOvertakenOperation(*currentStepData))
        WarRequests::EndBetweenPhases(operation);
    next = Next::Fragment;
    enabledNotDoneStoryFragments = StepOffer::Of(*currentStepData);
    UpdateReports();
    onCurrentStepEvaluated.Raise();
    if (enabledNotDoneStoryFragments.empty() && !IsStoryFragmentActive()) {
        const Next following = WhatFollowsStep();
        if (following == Next::Step && !IsMoreToCome())
            return EndStep();
        next = following;
    }
    OnStepEvaluated();
}

StoryFlow::Next StoryFlow::WhatFollowsStep() {
    if (CurrentStepIndex() + 1 < static_cast<int>(currentTurnData->turnProperties.steps.size()))
        return Next::Step;
    return GetTurn(CurrentTurnNo() + 1) ? Next::Turn : Next::End;
}

int StoryFlow::CurrentStepIndex() const {
    const std::vector<std::string>& steps = currentTurnData->turnProperties.steps;
    return static_cast<int>(std::find(steps.begin(), steps.end(), currentStepData->nameInDatabase) -
                            steps.begin());
}

void StoryFlow::EndStep() {
    SetCurrentStepNo(CurrentStepIndex() + 2);
    const Ref<StepData> nextStep = GetStep(currentTurnData, CurrentStepNo());
    if (!nextStep)
        return;
    if (nextStep == currentStepData) {
        Log::Error("Next step is the same as current step. Current Step No: " +
                   std::to_string(currentStepNo));
        return;
    }
    currentStepData = nextStep;
    StartStep();
    EvaluateDueRules(GameFlowAction::StepEnd);
    Log::Info("Ending Step. Current Step No: " + std::to_string(currentStepNo));
    onStepEnd.Raise();
    EvaluateCurrentStep();
}

void StoryFlow::EvaluateDueRules(GameFlowAction moment) {
    ArticyDataManager::EvaluateConditionalInstructions(moment, currentTurnNo, currentStepNo);
}

void StoryFlow::StartStep() {
    ArticyLuaHelper::Run(currentStepData->stepProperties.onStepStartInstruction);
}

// --- turns

bool StoryFlow::EnterNextTurn() {
    const DialogueValue before = DialogueState::ReadVariables();
    const int turnNo = CurrentTurnNo() + 1;
    HUDPanel::AddStatModifiersToStatsOnTurnEnd();
    SetCurrentTurnNo(turnNo);
    SetCurrentStepNo(1);
    if (EnterTurn(GetTurn(turnNo), 1))
        return true;
    if (before.IsTable())
        DialogueState::ReplaceVariables(before.AsTable());
    CurrentTurnNo();
    CurrentStepNo();
    return false;
}

void StoryFlow::StartFirstTurn() {
    if (!currentTurnData)
        return;
    ArticyLuaHelper::Run(currentTurnData->turnProperties.onTurnStartInstruction);
    EvaluateCurrentStep();
}

void StoryFlow::StartTurn() {
    ArticyLuaHelper::Run(currentTurnData->turnProperties.onTurnStartInstruction);
    WarRequests::TrainUnits();
    OnTurnStart();
    TokenStatusEffects::EvaluateScheduledProgresses();
    EvaluateDueRules(GameFlowAction::TurnEnd);
}

// --- the parts of the story that run

void StoryFlow::OnStoryFragmentStart(const Ref<RunningPart>& part) {
    if (runningParts.empty()) {
        OnBusy(true);
    } else {
        const Ref<RunningPart> covered = runningParts.back();
        part->isDuringWar |= covered->isDuringWar || RefCast<WarFragmentData>(covered->fragment);
        covered->Rest();
    }
    runningParts.push_back(part);
    if (part->fragment)
        ArticyLuaHelper::Run(part->fragment->storyFragmentProperties.onStoryFragmentBeginInstruction);
    if (IsOnTop(part))
        part->Play();
}

bool StoryFlow::IsOnTop(const Ref<RunningPart>& part) const {
    return !runningParts.empty() && runningParts.back() == part;
}

void StoryFlow::EndPart(const Ref<RunningPart>& part) {
    if (part->fragment) {
        if (const Ref<StoryFragmentData> listed = StepOffer::Find(part->fragment->nameInDatabase))
            listed->SetIsDone(true);
        ArticyLuaHelper::Run(part->fragment->storyFragmentProperties.onStoryFragmentEndInstruction);
    }
    while (!part->onEnd.empty()) // one decree may enact another
        CarryOut(std::exchange(part->onEnd, {}));
    const bool wasOnTop = IsOnTop(part);
    std::erase(runningParts, part);
    if (runningParts.empty())
        OnBusy(false);
    else if (wasOnTop)
        Ref<RunningPart>(runningParts.back())->Play();
}

const std::vector<StoryFlow::Consequence> StoryFlow::consequences = {
    [](StoryFlow& flow) { flow.OnNextStoryFragmentEnd(); },
    [](StoryFlow&) {
        if (const Ref<TokenManager> tokens = Managers::Instance()->TokenManager())
            tokens->SetTokenObjectStates();
    },
    [](StoryFlow&) {
        if (const Ref<CollectionItemManager> items = Managers::Instance()->CollectionItemManager())
            items->Setup();
    },
    [](StoryFlow&) { MapLayerManager::Refresh(); },
    [](StoryFlow&) { WarRequests::GoOn(); },
    [](StoryFlow&) {
        if (const Ref<StoreManager> store = Managers::Instance()->StoreManager())
            store->EvaluateConditionalAchievements();
    },
    [](StoryFlow&) { TokenStatusEffects::EvaluateConditionalStatusEffectGroups(); },
    [](StoryFlow&) { CountryDetailsPanel::EvaluateCountryDetailsConditionalStatusEffects(); },
    [](StoryFlow& flow) { flow.EvaluateDueRules(GameFlowAction::StoryFragmentEnd); },
};

void StoryFlow::RegisterToOnNextStoryFragmentEnd(Callback callback) {
    if (!IsTrying())
        onNextStoryFragmentEnd.push_back(std::move(callback));
}

void StoryFlow::OnNextStoryFragmentEnd() {
    // What these bring about in their turn waits for the next end.
    CarryOut(std::exchange(onNextStoryFragmentEnd, {}));
}

// What lies beneath may ask for it, as a folder that has sent the player to counsel. A war asks for nothing.
void StoryFlow::EnactAtFragmentEnd(std::function<bool()> enact) {
    if (IsTrying())
        return;
    const auto current = std::find_if(runningParts.rbegin(), runningParts.rend(),
                                      [](const Ref<RunningPart>& part) { return part->fragment; });
    if (current != runningParts.rend() && *current != runningParts.front() && !(*current)->isDuringWar) {
        (*current)->onEnd.emplace_back(std::move(enact));
        return;
    }
    RegisterToOnNextStoryFragmentEnd([this, enact = std::move(enact)] {
        if (enact())
            OnNextStoryFragmentEnd(); // the game is saved after this end, not after the next
    });
}

void StoryFlow::CatchUp() {
    constexpr int mostRounds = 10; // a change may bring itself about again
    int round = 0;
    do {
        OnNextStoryFragmentEnd();
        EvaluateCurrentStep(); // a step that begins now is saved with all that it puts off
    } while (HasPutOffChanges() && !IsStoryFragmentActive() && ++round < mostRounds);
}

void StoryFlow::TakeChoices(const PagedDecisionPanelProperties& decision,
                            const std::vector<PageChoice>& choices) {
    const auto addTo = [&](const std::string& variable, int PageChoice::*increment) {
        int total = ReadNumber(variable);
        for (const PageChoice& choice : choices)
            total += choice.*increment;
        if (!variable.empty())
            DialogueState::WriteVariable(variable, total);
    };
    addTo(decision.panelCounterVariable, &PageChoice::counterIncrement);
    addTo(decision.panelBarVariable, &PageChoice::barIncrement);
    for (const PageChoice& choice : choices)
        ArticyLuaHelper::Run(choice.instruction);
}

// --- script functions

void StoryFlow::EnableReport(const std::string& nameInDatabase) {
    const Ref<ReportData> report = ArticyDataManager::Find<ReportData>(nameInDatabase);
    if (!report)
        return;
    report->SetTurnNo(CurrentTurnNo());
    DialogueState::WriteVariable(report->reportProperties.isEnabledVariable, true);
}

void StoryFlow::EnableConversation(const std::string& nameInDatabase) {
    Offer(ArticyDataManager::Find<ConversationData>(nameInDatabase));
}

void StoryFlow::EnableDecision(const std::string& nameInDatabase) {
    Offer(ArticyDataManager::Find<DecisionData>(nameInDatabase));
}

void StoryFlow::EnableBill(const std::string& nameInDatabase) {
    Offer(ArticyDataManager::Find<BillData>(nameInDatabase));
}

void StoryFlow::EnableWarFragment(const std::string& nameInDatabase) {
    Offer(ArticyDataManager::Find<WarFragmentData>(nameInDatabase));
}

void StoryFlow::Offer(const Ref<StoryFragmentData>& storyFragment) {
    if (!storyFragment || !currentStepData)
        return;
    const Ref<StepData> step = ArticyDataManager::Find<StepData>(currentStepData->nameInDatabase);
    if (!step)
        return;
    storyFragment->SetStoryFragmentCondition("");
    std::vector<std::string> names = step->StoryFragments();
    names.push_back(storyFragment->nameInDatabase);
    step->SetStoryFragments(std::move(names));
    currentStepData = GetStep(currentTurnData, CurrentStepNo());
}

void StoryFlow::ScheduleConditionalInstruction(const std::string& nameInDatabase, float turnNo,
                                               float stepNo) {
    if (turnNo <= 0.0f)
        return;
    const Ref<ConditionalInstructionData> rule =
        ArticyDataManager::Find<ConditionalInstructionData>(nameInDatabase);
    if (!rule)
        return;
    rule->SetCheckOnTurnNo(static_cast<int>(turnNo));
    rule->SetCheckOnStepNo(static_cast<int>(stepNo));
}

void StoryFlow::EvaluateConditionalInstruction(const std::string& nameInDatabase) {
    ArticyDataManager::EvaluateConditionalInstruction(nameInDatabase);
}
