#include "core/flow/GameFlowManager.h"

#include "core/audio/AudioManager.h"
#include "core/camera/CameraManager.h"
#include "core/saves/PersistenceManager.h"
#include "core/settings/BuildConfiguration.h"
#include "core/startup/GameManager.h"
#include "core/startup/Managers.h"
#include "core/util/Log.h"
#include "map/view/MapLayerManager.h"
#include "map/TokenManager.h"
#include "map/panels/TokenIndicatorPanel.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/StoryHost.h"
#include "narrative/records/BillData.h"
#include "narrative/records/ConditionalInstructionData.h"
#include "narrative/records/ConversationData.h"
#include "narrative/records/DecisionData.h"
#include "narrative/records/FindRecord.h"
#include "narrative/records/GraphPanelData.h"
#include "narrative/records/ReportData.h"
#include "narrative/records/StepData.h"
#include "narrative/records/StoryPackData.h"
#include "narrative/records/TurnData.h"
#include "narrative/records/WarFragmentData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "online/cloud/RemoteConfigData.h"
#include "online/cloud/UserDataObject.h"
#include "online/services/AnalyticsManager.h"
#include "online/services/ReviewHelper.h"
#include "online/services/StoreManager.h"
#include "online/services/UserAnalyticsData.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "ui/framework/Panels.h"
#include "ui/framework/StoryPicture.h"
#include "ui/hud/ContinueButtonPanel.h"
#include "ui/hud/HUDPanel.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/navigation/NavigationPanel.h"
#include "ui/menus/collections/CollectionItemManager.h"
#include "ui/screens/FadePanel.h"
#include "ui/screens/SaveGameVisualPanel.h"
#include "ui/story/CountryDetailsPanel.h"
#include "ui/story/PrologueEpiloguePanel.h"
#include "war/WarFlowManager.h"
#include "war/ui/WarProductionPanel.h"

#include <algorithm>
#include <utility>

static const ComponentClass<GameFlowManager> registration("GameFlowManager");
static const ManagerClass<GameFlowManager> slot;

namespace {

constexpr double saveSignSeconds = 0.5;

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

void PauseRendering(bool isPaused) {
    if (const Ref<CameraManager> camera = Managers::Instance()->CameraManager())
        camera->ToggleRenderingPause(isPaused);
}

void PlayUISound(AudioManager::UISFXTrackName sound) {
    if (const Ref<AudioManager> audio = Managers::Instance()->AudioManager())
        audio->PlayUISFX(sound);
}

void StopAllSounds() {
    const Ref<AudioManager> audio = Managers::Instance()->AudioManager();
    if (!audio)
        return;
    audio->StopMapAmbience();
    audio->StopMapMusic();
    audio->StopMusic();
    audio->StopSFX();
}

void PlayMapSounds() {
    const Ref<AudioManager> audio = Managers::Instance()->AudioManager();
    if (!audio)
        return;
    audio->PlayMapMusic();
    audio->PlayMapAmbience();
}

void LookAtModeOff() {
    if (const Ref<CameraManager> camera = Managers::Instance()->CameraManager())
        camera->LookAtModeOff();
}

void ResumeWar() {
    if (const Ref<WarFlowManager> war = Managers::Instance()->WarFlowManager())
        war->isWarFlowPaused = false;
}

void HideEndTurnButton() {
    const Ref<ContinueButtonPanel> button = Panels::Instance()->ContinueButtonPanel();
    if (button && button->IsShowing())
        button->Hide();
}

void SetLeftNavigationToggleStates(bool state) {
    if (const Ref<NavigationPanel> navigation = Panels::Instance()->NavigationPanel())
        navigation->SetLeftNavigationToggleStates(state);
}

void DeselectAllTokens() {
    if (const Ref<TokenManager> tokens = Managers::Instance()->TokenManager())
        tokens->DeselectAllTokens();
}

// Nothing of the old turn may stay on the screen.
void ClearScreen() {
    const Ref<Panels> panels = Panels::Instance();
    panels->HideHUD();
    panels->HideOrMinimizeCenteredPanels();
    panels->HideRightPanels();
    if (panels->TokenIndicatorPanel())
        panels->TokenIndicatorPanel()->Hide();
}

// Covers the screen and answers for how many seconds.
double ShowTitleCard(const std::string& title, const AssetPath& picture) {
    const Ref<FadePanel> fade = FadePanel::Instance();
    if (!fade)
        return 0.0;
    fade->Setup(title, picture, true);
    return fade->GetFadeTime();
}

void RewardFinishedFragment() {
    const int reward = RemoteConfigData::Profiles().storyFragmentFinishExperienceReward;
    if (reward <= 0)
        return;
    PublicUserData& user = UserDataObject::PublicUser();
    user.SetExperience(user.Experience() + reward);
    UserAnalyticsData::Add(UserAnalyticsData::Counter::ExperienceGainStoryFragmentFinish, reward);
}

template <typename Record>
bool SetDone(const Ref<StoryFragmentData>& storyFragment, const std::vector<Ref<Record>>& records,
             UserAnalyticsData::Counter counter) {
    if (!RefCast<Record>(storyFragment))
        return false;
    if (const Ref<Record> record = FindRecord(records, storyFragment->nameInDatabase))
        record->SetIsDone(true);
    ArticyLuaHelper::Run(storyFragment->storyFragmentProperties.onStoryFragmentEndInstruction);
    UserAnalyticsData::Add(UserAnalyticsData::Counter::TotalFragmentFinished);
    UserAnalyticsData::Add(counter);
    return true;
}

} // namespace

void GameFlowManager::Describe(Description<GameFlowManager>&) {}

void GameFlowManager::OnCreated() {
    FunctionRegistry::Register(this, "EnableReport", &GameFlowManager::EnableReport,
                               {Means::Record("Report")});
    FunctionRegistry::Register(this, "EnableConversation", &GameFlowManager::EnableConversation,
                               {Means::Record("Conversation")});
    FunctionRegistry::Register(this, "EnableDecision", &GameFlowManager::EnableDecision,
                               {Means::Record("Decision")});
    FunctionRegistry::Register(this, "EnableBill", &GameFlowManager::EnableBill, {Means::Record("Bill")});
    FunctionRegistry::Register(this, "EnableWarFragment", &GameFlowManager::EnableWarFragment,
                               {Means::Record("WarFragment")});
    FunctionRegistry::Register(this, "ScheduleConditionalInstruction",
                               &GameFlowManager::ScheduleConditionalInstruction,
                               {Means::Record("ConditionalInstruction")});
    FunctionRegistry::Register(this, "EvaluateConditionalInstruction",
                               &GameFlowManager::EvaluateConditionalInstruction,
                               {Means::Record("ConditionalInstruction")});
    FunctionRegistry::Register(this, "OnNextStoryFragmentEnd", &GameFlowManager::OnNextStoryFragmentEnd);
    FunctionRegistry::Register(this, "EvaluateCurrentStep", &GameFlowManager::EvaluateCurrentStep);
}

// --- where the story stands

int GameFlowManager::CurrentTurnNo() {
    return currentTurnNo = ReadNumber(StoryConfiguration().currentTurnVariable);
}

int GameFlowManager::CurrentStepNo() {
    return currentStepNo = ReadNumber(StoryConfiguration().currentStepVariable);
}

void GameFlowManager::SetCurrentTurnNo(int turnNo) {
    DialogueState::WriteVariable(StoryConfiguration().currentTurnVariable, turnNo);
    currentTurnNo = turnNo;
}

void GameFlowManager::SetCurrentStepNo(int stepNo) {
    DialogueState::WriteVariable(StoryConfiguration().currentStepVariable, stepNo);
    currentStepNo = stepNo;
}

Ref<TurnData> GameFlowManager::GetTurn(int turnNo) {
    const std::string storyPack = ArticyDataManager::CurrentStoryPackData()->nameInDatabase;
    for (const Ref<TurnData>& turn : ArticyDataManager::TurnsData())
        if (turn->turnProperties.assignedStoryPack == storyPack && turn->turnProperties.turnNo == turnNo &&
            turn->IsEnabled())
            return turn;
    return nullptr;
}

Ref<TurnData> GameFlowManager::GetPlayedTurn(int turnNo) {
    const std::string name = DialogueState::ReadVariable(TurnNameVariable()).AsText();
    const Ref<TurnData> turn = FindRecord(ArticyDataManager::TurnsData(), name);
    return turn && turn->turnProperties.turnNo == turnNo ? turn : GetTurn(turnNo);
}

Ref<StepData> GameFlowManager::GetStep(const Ref<TurnData>& turn, int stepNo) {
    const std::vector<std::string>& steps = turn->turnProperties.steps;
    if (stepNo > static_cast<int>(steps.size())) {
        Log::Error("Cant find Step: " + std::to_string(stepNo) +
                   "in Turn: " + std::to_string(turn->turnProperties.turnNo));
        return nullptr;
    }
    if (stepNo < 1)
        return nullptr;
    return FindRecord(ArticyDataManager::StepData(), steps[static_cast<std::size_t>(stepNo - 1)]);
}

bool GameFlowManager::EnterTurn(const Ref<TurnData>& turn, int stepNo) {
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

void GameFlowManager::InitializeTurnData() {
    if (StoryConfiguration().currentTurnVariable.empty()) {
        Log::Error("Unable to initialize game flow. Variables not set.");
        return;
    }
    if (!EnterTurn(GetPlayedTurn(CurrentTurnNo()), CurrentStepNo()))
        return;
    UserAnalyticsData::SetLastSession(currentTurnNo, currentStepNo,
                                      ArticyDataManager::CurrentStoryPackData()->nameInDatabase);
    SetCurrentTurnReports();
    EvaluateCurrentStep();
}

// Built once a turn: a report that a fragment switches on waits for the next load.
void GameFlowManager::SetCurrentTurnReports() {
    currentTurnReports = ArticyDataManager::ReportsData();
    std::erase_if(currentTurnReports, [this](const Ref<ReportData>& report) {
        return report->TurnNo() != currentTurnData->turnProperties.turnNo;
    });
}

void GameFlowManager::UpdateReports() {
    enabledNotDoneReportData.clear();
    const Ref<TokenManager> tokens = Managers::Instance()->TokenManager();
    for (const Ref<ReportData>& report : currentTurnReports)
        if (!report->IsDone() && report->IsEnabled() && tokens &&
            tokens->IsTokenEnabled(report->assignedTokenProperties.assignedToken))
            enabledNotDoneReportData.push_back(report);
}

// --- steps

void GameFlowManager::EvaluateCurrentStep() {
    if (!currentStepData)
        return;
    offer = StepOffer::Of(*currentStepData);
    UpdateReports();
    onCurrentStepEvaluated.Raise();
    if (!offer.IsDone() || IsStoryFragmentActive())
        return;
    if (CurrentStepIndex() + 1 < static_cast<int>(currentTurnData->turnProperties.steps.size())) {
        EndStep();
    } else if (GetTurn(CurrentTurnNo() + 1)) {
        ReviewHelper::RequestReview();
        ShowEndTurnButton();
    } else if (!std::exchange(isGameEnding, true)) {
        EndGame();
    }
}

int GameFlowManager::CurrentStepIndex() const {
    const std::vector<std::string>& steps = currentTurnData->turnProperties.steps;
    return static_cast<int>(std::find(steps.begin(), steps.end(), currentStepData->nameInDatabase) -
                            steps.begin());
}

void GameFlowManager::EndStep() {
    SetCurrentStepNo(CurrentStepIndex() + 2);
    const Ref<StepData> next = GetStep(currentTurnData, CurrentStepNo());
    if (!next)
        return;
    if (next == currentStepData) {
        Log::Error("Next step is the same as current step. Current Step No: " +
                   std::to_string(currentStepNo));
        return;
    }
    currentStepData = next;
    ArticyLuaHelper::Run(currentStepData->stepProperties.onStepStartInstruction);
    ArticyDataManager::EvaluateConditionalInstructions(GameFlowAction::StepEnd, currentTurnNo, currentStepNo);
    Log::Info("Ending Step. Current Step No: " + std::to_string(currentStepNo));
    onStepEnd.Raise();
    EvaluateCurrentStep();
}

// --- turns

void GameFlowManager::ShowEndTurnButton() {
    if (const Ref<ContinueButtonPanel> button = Panels::Instance()->ContinueButtonPanel())
        button->SetupForTurnEnd([flow = Ref<GameFlowManager>(this)] {
            if (flow)
                flow->EndTurn();
        });
}

void GameFlowManager::EndTurn() {
    if (BuildConfiguration::DebugSettings().endTurnButtonReloadsScene) {
        PersistenceManager::Instance()->ActiveSaveFile()->saveData = SaveData();
        GameManager::Instance()->ReloadCurrentScene();
        return;
    }
    onTurnEnd.Raise();
    const int nextTurnNo = CurrentTurnNo() + 1;
    PlayUISound(AudioManager::UISFXTrackName::Timeline);
    ChangeTurn(nextTurnNo);
}

Sequence GameFlowManager::ChangeTurn(int turnNo) {
    PauseRendering(true);
    Tween::StopAll();
    Log::Info("Ending Turn");
    if (!BeginTurn(turnNo)) {
        co_await NextFrame(); // the press that brought us here hides the button when it returns
        ShowEndTurnButton();
        PauseRendering(false);
        co_return;
    }
    DeselectAllTokens();
    if (const Ref<CameraManager> camera = Managers::Instance()->CameraManager())
        camera->GoToMainMapCenter();
    ClearScreen();
    StopAllSounds();
    ArticyLuaHelper::Run(currentStepData->stepProperties.onStepStartInstruction);
    const TurnProperties& turn = currentTurnData->turnProperties;
    const double fadeSeconds =
        ShowTitleCard(turn.transitionTitle, StoryPicture::PathOf(turn.transitionImage));
    co_await Seconds(fadeSeconds);

    PlayMapSounds();
    co_await Seconds(fadeSeconds);

    StartTurn();
    co_await Seconds(saveSignSeconds);

    if (IsStoryFragmentActive()) { // the turn begins with it
        PauseRendering(false);
        co_await Until([this] { return !IsStoryFragmentActive(); });
    }
    OnNextStoryFragmentEnd(); // what the turn's start puts off belongs into its save
    PersistenceManager::Instance()->TurnSave();
    if (const Ref<AnalyticsManager> analytics = Managers::Instance()->AnalyticsManager())
        analytics->TurnEndAnalyticsEvents();
    EvaluateCurrentStep();
    PauseRendering(false);
}

// What the end of the old turn adds to the statistics may open or close turns. Where none is open, all of it
// is taken back.
bool GameFlowManager::BeginTurn(int turnNo) {
    const DialogueValue before = DialogueState::ReadVariables();
    if (const Ref<HUDPanel> hud = Panels::Instance()->HUDPanel())
        hud->AddStatModifiersToStatsOnTurnEnd();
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

void GameFlowManager::StartTurn() {
    ArticyLuaHelper::Run(currentTurnData->turnProperties.onTurnStartInstruction);
    const Ref<Panels> panels = Panels::Instance();
    if (panels->WarProductionPanel())
        panels->WarProductionPanel()->AddInTrainingUnitToTotalUnitOnTurnEnd();
    panels->UpdatePanels();
    panels->ShowHUD();
    if (const Ref<TokenManager> tokens = Managers::Instance()->TokenManager())
        tokens->EvaluateScheduledProgresses();
    ArticyDataManager::EvaluateConditionalInstructions(GameFlowAction::TurnEnd, currentTurnNo, 1);
    MapLayerManager::Refresh();
    SetCurrentTurnReports();
    if (panels->SaveGameVisualPanel())
        panels->SaveGameVisualPanel()->Show();
}

Sequence GameFlowManager::EndGame() {
    PauseRendering(true);
    Log::Info("Ending Game");
    ArticyDataManager::ResetSharedData();
    DeselectAllTokens();
    ClearScreen();
    StopAllSounds();
    if (const Ref<AudioManager> audio = Managers::Instance()->AudioManager()) {
        audio->DontPlayMapAmbience();
        audio->DontPlayMapMusic();
    }
    const double fadeSeconds = ShowTitleCard("", {});
    PersistenceManager::Instance()->ClearCheckpoint();
    co_await Seconds(fadeSeconds);

    if (const Ref<PrologueEpiloguePanel> epilogue = Panels::Instance()->PrologueEpiloguePanel())
        epilogue->SetupEpilogue();
}

// --- the parts of the story that run

void GameFlowManager::OnStoryFragmentStart(const Ref<RunningPart>& part) {
    if (runningParts.empty()) {
        HideEndTurnButton();
        SetLeftNavigationToggleStates(false);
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

bool GameFlowManager::IsOnTop(const Ref<RunningPart>& part) const {
    return !runningParts.empty() && runningParts.back() == part;
}

void GameFlowManager::EndPart(const Ref<RunningPart>& part) {
    if (part->fragment && !part->isDuringWar)
        RewardFinishedFragment();
    SetStoryFragmentAsDone(part->fragment);
    const bool wasOnTop = IsOnTop(part);
    std::erase(runningParts, part);
    if (runningParts.empty())
        SetLeftNavigationToggleStates(true);
    else if (wasOnTop)
        Ref<RunningPart>(runningParts.back())->Play();
}

Sequence GameFlowManager::FinishStoryFragment(Ref<RunningPart> part) {
    if (part->fragment)
        PlayUISound(AudioManager::UISFXTrackName::Notification);
    if (part->isDuringWar) {
        FinishStoryFragmentDuringWar(part);
        co_return;
    }
    EndPart(part);
    if (IsStoryFragmentActive())
        co_return;
    if (const Ref<SaveGameVisualPanel> notice = Panels::Instance()->SaveGameVisualPanel();
        notice && ShouldAutoSaveOnFinishStoryFragment())
        notice->Show();
    LookAtModeOff();
    co_await NextFrame();
    EvaluateCurrentStep();
    co_await NextFrame();
    OnNextStoryFragmentEnd();
    co_await NextFrame();
    if (const Ref<TokenManager> tokens = Managers::Instance()->TokenManager())
        tokens->SetTokenObjectStates();
    co_await NextFrame();
    if (const Ref<CollectionItemManager> items = Managers::Instance()->CollectionItemManager())
        items->Setup();
    co_await NextFrame();
    MapLayerManager::Refresh();
    co_await NextFrame();
    ResumeWar();
    co_await NextFrame();
    if (const Ref<StoreManager> store = Managers::Instance()->StoreManager())
        store->EvaluateConditionalAchievements();
    co_await NextFrame();
    if (const Ref<TokenManager> tokens = Managers::Instance()->TokenManager())
        tokens->EvaluateConditionalStatusEffectGroups();
    co_await NextFrame();
    if (const Ref<CountryDetailsPanel> country = Panels::Instance()->CountryDetailsPanel())
        country->EvaluateCountryDetailsConditionalStatusEffects();
    co_await NextFrame();
    ArticyDataManager::EvaluateConditionalInstructions(GameFlowAction::StoryFragmentEnd, currentTurnNo,
                                                       currentStepNo);
    co_await NextFrame();
    for (const Ref<GraphPanelData>& graph : ArticyDataManager::GraphPanelData())
        graph->UpdateHistoricalData();
    Panels::Instance()->UpdatePanels();
    co_await NextFrame();
    if (ShouldAutoSaveOnFinishStoryFragment())
        PersistenceManager::Instance()->Autosave();
    co_await NextFrame();
    if (const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel())
        notifications->Show();
}

// The story stands still until the operation is over.
Sequence GameFlowManager::FinishStoryFragmentDuringWar(Ref<RunningPart> part) {
    co_await NextFrame();
    EndPart(part);
    if (runningParts.size() > 1)
        co_return; // on the operation lies another of its events
    co_await NextFrame();
    LookAtModeOff();
    co_await NextFrame();
    ResumeWar();
    co_await NextFrame();
    if (const Ref<HUDPanel> hud = Panels::Instance()->HUDPanel())
        hud->Setup();
    if (const Ref<WarProductionPanel> production = Panels::Instance()->WarProductionPanel())
        production->Setup();
}

void GameFlowManager::SetStoryFragmentAsDone(const Ref<StoryFragmentData>& storyFragment) {
    using Counter = UserAnalyticsData::Counter;
    if (!storyFragment)
        return;
    SetDone(storyFragment, ArticyDataManager::ConversationsData(), Counter::ConversationFragmentFinished) ||
        SetDone(storyFragment, ArticyDataManager::DecisionsData(), Counter::DecisionFragmentFinished) ||
        SetDone(storyFragment, ArticyDataManager::BillsData(), Counter::BillFragmentFinished) ||
        SetDone(storyFragment, ArticyDataManager::WarFragmentsData(), Counter::WarFragmentFinished);
}

void GameFlowManager::RegisterToOnNextStoryFragmentEnd(Callback callback) {
    onNextStoryFragmentEnd.push_back(std::move(callback));
}

void GameFlowManager::OnNextStoryFragmentEnd() {
    // What these bring about in their turn waits for the next end.
    for (const Callback& callback : std::exchange(onNextStoryFragmentEnd, {})) {
        try {
            callback();
        } catch (...) {
            Console::Exception(std::current_exception(), "a change at the end of a story fragment");
        }
    }
}

// --- script functions

void GameFlowManager::EnableReport(const std::string& nameInDatabase) {
    const Ref<ReportData> report = FindRecord(ArticyDataManager::ReportsData(), nameInDatabase);
    if (!report)
        return;
    report->SetTurnNo(CurrentTurnNo());
    DialogueState::WriteVariable(report->reportProperties.isEnabledVariable, true);
}

void GameFlowManager::EnableConversation(const std::string& nameInDatabase) {
    Offer(FindRecord(ArticyDataManager::ConversationsData(), nameInDatabase));
}

void GameFlowManager::EnableDecision(const std::string& nameInDatabase) {
    Offer(FindRecord(ArticyDataManager::DecisionsData(), nameInDatabase));
}

void GameFlowManager::EnableBill(const std::string& nameInDatabase) {
    Offer(FindRecord(ArticyDataManager::BillsData(), nameInDatabase));
}

void GameFlowManager::EnableWarFragment(const std::string& nameInDatabase) {
    Offer(FindRecord(ArticyDataManager::WarFragmentsData(), nameInDatabase));
}

// Adds a fragment to the current step, without a condition. The next evaluation finds it.
void GameFlowManager::Offer(const Ref<StoryFragmentData>& storyFragment) {
    if (!storyFragment || !currentStepData)
        return;
    const Ref<StepData> step = FindRecord(ArticyDataManager::StepData(), currentStepData->nameInDatabase);
    if (!step)
        return;
    storyFragment->SetStoryFragmentCondition("");
    std::vector<std::string> names = step->StoryFragments();
    names.push_back(storyFragment->nameInDatabase);
    step->SetStoryFragments(std::move(names));
    currentStepData = GetStep(currentTurnData, CurrentStepNo());
}

void GameFlowManager::ScheduleConditionalInstruction(const std::string& nameInDatabase, float turnNo,
                                                     float stepNo) {
    if (turnNo <= 0.0f)
        return;
    const Ref<ConditionalInstructionData> rule =
        FindRecord(ArticyDataManager::ConditionalInstructionData(), nameInDatabase);
    if (!rule)
        return;
    rule->SetCheckOnTurnNo(static_cast<int>(turnNo));
    rule->SetCheckOnStepNo(static_cast<int>(stepNo));
}

void GameFlowManager::EvaluateConditionalInstruction(const std::string& nameInDatabase) {
    if (const Ref<ConditionalInstructionData> rule =
            FindRecord(ArticyDataManager::ConditionalInstructionData(), nameInDatabase))
        ArticyDataManager::EvaluateConditionalInstruction(rule);
}
