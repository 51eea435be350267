#include "flow/GameFlowManager.h"

#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "core/settings/BuildConfiguration.h"
#include "flow/WarRequests.h"
#include "map/TokenManager.h"
#include "map/camera/CameraManager.h"
#include "map/panels/TokenIndicatorPanel.h"
#include "map/view/MapLayerManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/BillData.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/flow/DecisionData.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/flow/TurnData.h"
#include "narrative/records/flow/WarFragmentData.h"
#include "narrative/scripting/ArticyLuaManager.h"
#include "online/cloud/RemoteConfigData.h"
#include "online/cloud/UserDataObject.h"
#include "online/services/AnalyticsManager.h"
#include "online/services/ReviewHelper.h"
#include "online/services/UserAnalyticsData.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/panels/RefreshStep.h"
#include "ui/hud/ContinueButtonPanel.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/navigation/NavigationPanel.h"
#include "ui/screens/SaveGameVisualPanel.h"
#include "ui/story/PrologueEpiloguePanel.h"
#include "util/Log.h"
#include "util/Managers.h"

static const ComponentClass<GameFlowManager> registration;
static const ManagerClass<GameFlowManager> slot;

namespace {

constexpr double saveSignSeconds = 0.5;

void PauseRendering(bool isPaused) {
    if (const Ref<CameraManager> camera = Managers::Instance()->CameraManager())
        camera->ToggleRenderingPause(isPaused);
}

void PlayUISound(AudioManager::UISFXTrackName sound) {
    Managers::Instance()->AudioManager()->PlayUISFX(sound);
}

void StopAllSounds() {
    const Ref<AudioManager> audio = Managers::Instance()->AudioManager();
    audio->StopMapAmbience();
    audio->StopMapMusic();
    audio->StopMusic();
    audio->StopSFX();
}

void PlayMapSounds() {
    const Ref<AudioManager> audio = Managers::Instance()->AudioManager();
    audio->PlayMapMusic();
    audio->PlayMapAmbience();
}

void LookAtModeOff() {
    if (const Ref<CameraManager> camera = Managers::Instance()->CameraManager())
        camera->LookAtModeOff();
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

bool IsScriptWaiting() {
    return Managers::Instance()->ArticyLuaManager()->IsWaiting();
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

// Marks of what is new belong into the save: whoever goes on from it looks for them.
void MarkWhatIsNew() {
    if (const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel())
        notifications->FindChanges();
}

void ShowNotifications() {
    if (const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel())
        notifications->Show();
}

void RewardFinishedFragment() {
    const int reward = RemoteConfigData::Profiles().storyFragmentFinishExperienceReward;
    if (reward <= 0)
        return;
    PublicUserData& user = UserDataObject::PublicUser();
    user.SetExperience(user.Experience() + reward);
    UserAnalyticsData::Add(UserAnalyticsData::Counter::ExperienceGainStoryFragmentFinish, reward);
}

void CountFinishedFragment(const Ref<StoryFragmentData>& fragment) {
    using Counter = UserAnalyticsData::Counter;
    UserAnalyticsData::Add(Counter::TotalFragmentFinished);
    if (RefCast<ConversationData>(fragment))
        UserAnalyticsData::Add(Counter::ConversationFragmentFinished);
    else if (RefCast<DecisionData>(fragment))
        UserAnalyticsData::Add(Counter::DecisionFragmentFinished);
    else if (RefCast<BillData>(fragment))
        UserAnalyticsData::Add(Counter::BillFragmentFinished);
    else if (RefCast<WarFragmentData>(fragment))
        UserAnalyticsData::Add(Counter::WarFragmentFinished);
}

// These stand beside the save: what is played again counts again.
void RewardAndCount(const RunningPart& part) {
    if (!part.fragment)
        return;
    if (!part.isDuringWar)
        RewardFinishedFragment();
    CountFinishedFragment(part.fragment);
}

// For development. The next scene finds the save on the disk, by its campaign.
void BeginAnew() {
    SaveData& active = PersistenceManager::Instance()->ActiveSaveFile()->saveData;
    const std::string campaignName = active.campaignName;
    active = {};
    active.campaignName = campaignName;
    PersistenceManager::Instance()->SaveActive();
    GameManager::Instance()->ReloadCurrentScene();
}

} // namespace

void GameFlowManager::Describe(Description<GameFlowManager>&) {}

// --- turns

void GameFlowManager::InitializeTurnData() {
    if (!EnterPlayedTurn())
        return;
    UserAnalyticsData::SetLastSession(CurrentTurnNo(), CurrentStepNo(),
                                      ArticyDataManager::CurrentStoryPackData()->nameInDatabase);
    Managers::Instance()->ArticyLuaManager()->onHeldRun.Add(this, [this] {
        if (IsAtRest())
            CatchUp();
    });
    EvaluateCurrentStep();
}

// --- what comes next

void GameFlowManager::OnStepEvaluated() {
    switch (WhatIsNext()) {
    case Next::Fragment:
    case Next::Step:
        HideEndTurnButton(); // a script may have offered it late
        break;
    case Next::Turn:
        ReviewHelper::RequestReview();
        if (!turnChange.IsRunning())
            ShowEndTurnButton();
        break;
    case Next::End:
        if (!gameEnd.IsRunning() && !isGameEnding)
            gameEnd = EndGame();
        break;
    }
}

bool GameFlowManager::IsMoreToCome() const {
    return IsScriptWaiting();
}

void GameFlowManager::ShowEndTurnButton() {
    if (const Ref<ContinueButtonPanel> button = Panels::Instance()->ContinueButtonPanel())
        button->SetupForTurnEnd([flow = Ref<GameFlowManager>(this)] {
            if (flow)
                flow->EndTurn();
        });
}

bool GameFlowManager::IsQuiet() const {
    return !IsStoryFragmentActive() && !IsScriptWaiting() && !partEnd.IsRunning();
}

bool GameFlowManager::MayLeave() const {
    return IsAtRest() && !PersistenceManager::Instance()->IsSaving();
}

bool GameFlowManager::IsAnswerOnItsWay() const {
    if (IsStoryFragmentActive())
        return RunningParts().back()->isAnswered;
    return !MayLeave() || Panels::Instance()->IsShowing<Stillness>();
}

Sequence GameFlowManager::Rest() {
    co_await Until([this] { return IsAtRest(); });
    while (HasPutOffChanges()) {
        CatchUp();
        co_await NextFrame();
        co_await Until([this] { return IsAtRest(); });
    }
}

void GameFlowManager::EndTurn() {
    if (BuildConfiguration::DebugSettings().endTurnButtonReloadsScene)
        return BeginAnew();
    if (turnChange.IsRunning())
        return;
    onTurnEnd.Raise();
    PlayUISound(AudioManager::UISFXTrackName::Timeline);
    turnChange = ChangeTurn();
}

Sequence GameFlowManager::ChangeTurn() {
    co_await Until([this] { return MayLeave(); }); // what the last part changes belongs to the old turn
    if (WhatIsNext() != Next::Turn)
        co_return; // it has offered something more
    PauseRendering(true);
    Tween::StopAll();
    Log::Info("Ending Turn");
    if (!EnterNextTurn()) {
        co_await NextFrame(); // the press that brought us here hides the button when it returns
        ShowEndTurnButton();
        PauseRendering(false);
        co_return;
    }
    turnStart = BeginTurn();
    co_await turnStart;

    MarkWhatIsNew();
    PersistenceManager::Instance()->TurnSave();
    Managers::Instance()->AnalyticsManager()->TurnEndAnalyticsEvents();
    EvaluateCurrentStep();
    if (WhatIsNext() == Next::Turn)
        ShowEndTurnButton(); // all of it was played while it began
    PauseRendering(false);
    ShowNotifications();
}

Sequence GameFlowManager::BeginTurn() {
    Managers::Instance()->TokenManager()->DeselectAllTokens();
    if (const Ref<CameraManager> camera = Managers::Instance()->CameraManager())
        camera->GoToMainMapCenter();
    ClearScreen();
    StopAllSounds();
    StartStep();
    const TurnProperties& turn = GetCurrentTurn()->turnProperties;
    const double fadeSeconds =
        ShowTitleCard(turn.transitionTitle, StoryPicture::PathOf(turn.transitionImage));
    co_await Seconds(fadeSeconds);

    PlayMapSounds();
    co_await Seconds(fadeSeconds);

    StartTurn();
    MapLayerManager::Refresh();
    if (const Ref<SaveGameVisualPanel> notice = Panels::Instance()->SaveGameVisualPanel())
        notice->Show();
    co_await Seconds(saveSignSeconds);

    if (!IsQuiet()) // the turn begins with a part
        PauseRendering(false);
    co_await Until([this] { return IsQuiet(); });
    OnNextStoryFragmentEnd(); // what the turn's start puts off belongs into its save
}

void GameFlowManager::OnTurnStart() {
    const Ref<Panels> panels = Panels::Instance();
    panels->UpdatePanels();
    panels->ShowHUD();
}

// A story that was left in its end comes back to it before its scene stands.
Sequence GameFlowManager::EndGame() {
    co_await Until([this] { return MayLeave() && IsSceneSetUp(); });
    if (WhatIsNext() != Next::End)
        co_return;
    isGameEnding = true;
    ArticyDataManager::ResetSharedData();
    PauseRendering(true);
    Log::Info("Ending Game");
    Managers::Instance()->TokenManager()->DeselectAllTokens();
    ClearScreen();
    StopAllSounds();
    Managers::Instance()->AudioManager()->DontPlayMapAmbience();
    Managers::Instance()->AudioManager()->DontPlayMapMusic();
    const double fadeSeconds = ShowTitleCard("", {});
    PersistenceManager::Instance()->ClearCheckpoint();
    co_await Seconds(fadeSeconds);

    if (const Ref<PrologueEpiloguePanel> epilogue = Panels::Instance()->PrologueEpiloguePanel())
        epilogue->SetupEpilogue();
}

// --- the parts of the story that run

void GameFlowManager::OnBusy(bool isBusy) {
    if (isBusy)
        HideEndTurnButton();
    SetLeftNavigationToggleStates(!isBusy);
}

void GameFlowManager::EndPart(const Ref<RunningPart>& part) {
    if (!part->isKept)
        RewardAndCount(*part);
    StoryFlow::EndPart(part);
}

void GameFlowManager::KeepPart(const Ref<RunningPart>& part) {
    OnNextStoryFragmentEnd(); // what it has put off would be lost
    MarkWhatIsNew();
    PersistenceManager::Instance()->AutosaveAtOnce();
    RewardAndCount(*part);
    part->isKept = true;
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
    const Sequence end = partEnd = GoOn();
    co_await end;

    MarkWhatIsNew();
    if (!IsStoryFragmentActive())
        PersistenceManager::Instance()->Autosave();
    // Figures tell of a change when their panel is refreshed, and the one that trains units comes late.
    co_await Until([] { return !Panels::Instance()->IsPanelUpdatesInProgress(); });
    ShowNotifications();
}

Sequence GameFlowManager::GoOn() {
    if (const Ref<SaveGameVisualPanel> notice = Panels::Instance()->SaveGameVisualPanel())
        notice->Show();
    LookAtModeOff();
    co_await NextFrame();
    EvaluateCurrentStep();
    while (WhatIsNext() == Next::Step) {
        co_await Until([] { return !IsScriptWaiting(); });
        if (IsStoryFragmentActive())
            co_return; // the rest comes with its end
        EvaluateCurrentStep();
    }
    co_await NextFrame();
    for (const Consequence follow : consequences) {
        follow(*this);
        co_await NextFrame();
    }
    // The bar keeps the figures within their limits, and their histories. Both belong into the save.
    Panels::Instance()->Refresh(RefreshStep::HUD);
    Panels::Instance()->UpdatePanels();
    co_await NextFrame();
    co_await Until([] { return !IsScriptWaiting(); });
    if (!IsStoryFragmentActive())
        CatchUp(); // a rule may have offered something more
}

// The story stands still until the operation is over.
Sequence GameFlowManager::FinishStoryFragmentDuringWar(Ref<RunningPart> part) {
    co_await NextFrame();
    EndPart(part);
    if (RunningParts().size() > 1)
        co_return; // on the operation lies another of its events
    co_await NextFrame();
    LookAtModeOff();
    co_await NextFrame();
    WarRequests::GoOn();
    co_await NextFrame();
    Panels::Instance()->Refresh(RefreshStep::HUD);
    Panels::Instance()->Refresh(RefreshStep::WarProduction);
}
