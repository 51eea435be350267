#include "ui/story/PrologueEpiloguePanel.h"

#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "core/settings/LocalPlayerSettings.h"
#include "core/settings/SceneSettings.h"
#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/flow/TurnData.h"
#include "narrative/records/hud/TooltipData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "online/cloud/RemoteConfigData.h"
#include "online/cloud/UserDataObject.h"
#include "online/services/AnalyticsManager.h"
#include "platform/assets/AssetFiles.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueRuntimeController.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/Text.h"
#include "saves/PersistenceManager.h"
#include "saves/PrologueSettings.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/HyperlinkHandler.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/menus/CreditsPanel.h"
#include "ui/screens/SaveGameVisualPanel.h"
#include "ui/story/PrologueEpilogueTimeline.h"
#include "ui/story/PrologueEpilogueTooltip.h"
#include "ui/story/PrologueEpilogueTooltipDetails.h"
#include "ui/story/closing/SummaryPanel.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <algorithm>
#include <utility>

static const ComponentClass<PrologueEpiloguePanel> registration;
static const PanelClass<PrologueEpiloguePanel> slot;

void PrologueEpiloguePanel::Describe(Description<PrologueEpiloguePanel>& description) {
    using Self = PrologueEpiloguePanel;
    description.Inherits<PopupPanel>()
        .Fields<&Self::dialogueUi, &Self::timeline, &Self::tooltipDetails, &Self::prologueEpilogueTooltip,
                &Self::quoteText, &Self::quoteAuthor, &Self::mainTextHyperlinkHandler, &Self::backgroundImage,
                &Self::quoteContainerCanvasGroup, &Self::quoteTextCanvasGroup, &Self::quoteAuthorCanvasGroup,
                &Self::timelineCanvasGroup, &Self::dialoguePanelCanvasGroup,
                &Self::backgroundImageCanvasGroup, &Self::backgroundImageAnimationSettings,
                &Self::quoteAnimationSettings>();
}

void PrologueEpiloguePanel::OnCreated() {
    PopupPanel::OnCreated();
    FunctionRegistry::Register(this, "PrologueImage", &PrologueEpiloguePanel::PrologueImage,
                               {Means::File("Prologue/*.png")});
    FunctionRegistry::Register(this, "AdvanceTimeline", &PrologueEpiloguePanel::AdvanceTimeline);
    FunctionRegistry::Register(this, "OnPrologueFinish", &PrologueEpiloguePanel::OnPrologueFinish);
    FunctionRegistry::Register(this, "OnEpilogueFinish", &PrologueEpiloguePanel::OnEpilogueFinish);
    mainTextHyperlinkHandler->onLinkHighlight.Add(this, &PrologueEpiloguePanel::OnLinkHighlight);
}

void PrologueEpiloguePanel::OnFirstFrame() {
    Panels::Instance()->onPanelsUpdated.Add(this,
                                            [this] { Focus()->SetNavigationModeForPanel(IsShowing()); });
}

Ref<DialogueRuntimeController> PrologueEpiloguePanel::Dialogue() {
    return Managers::Instance()->DialogueRuntimeController();
}

// Under the paper that covers a change of scenes.
void PrologueEpiloguePanel::Move(bool isIn) {
    PanelMotion::SetVisible(canvasGroup, isIn);
}

// --- the prologue

static void FadeIn(const Ref<CanvasGroup>& group, const AnimationSettings& settings) {
    group->SetOpacity(0.0f);
    Tween::Fade(group, 1.0f, settings);
}

static void PlayPrologueMusic() {
    const Ref<SceneSettings> scene = Managers::Instance()->SceneSettings();
    Managers::Instance()->AudioManager()->PlayLoopedMusic(scene->PrologueIntroAudioClip(),
                                                          scene->PrologueLoopAudioClip());
}

void PrologueEpiloguePanel::Begin(PrologueEpilogueState newState) {
    backgroundImageCanvasGroup->SetOpacity(0.0f);
    SetQuoteBlocking(false);
    Panels::Instance()->SwitchDialogueUI(dialogueUi);
    state = newState;
    isFinishing = false;
    GameManager::Instance()->SetGameState(GameState::PrologueEpilogue);
    FadeIn(dialoguePanelCanvasGroup, animationSettings);
}

Sequence PrologueEpiloguePanel::SetupPrologue() {
    isPrologueSetupCompleted = false;
    Begin(PrologueEpilogueState::Prologue);
    const bool isResumed = CanResume();
    if (!isResumed)
        PersistenceManager::Instance()->ResetProloguePlayerPrefs();
    FadeIn(timelineCanvasGroup, animationSettings);
    timeline->Setup();
    Show();
    // With the variables as they are before the first line: the scripts of all lines run again at each
    // resume.
    PersistenceManager::Instance()->TurnSave(PlayPrologueMusic);
    if (isResumed)
        ResumePrologue();
    else
        StartPrologue();

    const StoryPackProperties& storyPack = ArticyDataManager::CurrentStoryPackData()->storyPackProperties;
    if (!isResumed && !storyPack.quoteText.empty()) {
        quoteText->SetText(StringExtensions::ToVariableFormatted(storyPack.quoteText));
        quoteAuthor->SetText(StringExtensions::ToVariableFormatted(storyPack.quoteAuthor));
        quoteAuthor->Object().SetActive(!storyPack.quoteAuthor.empty());
        co_await ShowQuote();
    }
    co_await NextFrame();
    co_await NextFrame();
    isPrologueSetupCompleted = true;
}

// Not where the story has changed since.
bool PrologueEpiloguePanel::CanResume() const {
    const int entry = LocalPlayerSettings::GetInt(PrologueSettings::dialogueFragment, -1);
    const auto conversation = DialogueState::FindConversation(
        ArticyDataManager::CurrentStoryPackData()->storyPackConfigurationProperties.prologueConversation);
    return entry > 0 && conversation && conversation->FindEntry(entry);
}

void PrologueEpiloguePanel::StartPrologue() {
    Dialogue()->StartConversation(
        ArticyDataManager::CurrentStoryPackData()->storyPackConfigurationProperties.prologueConversation,
        &Object());
}

// The variables first: the line may speak of them.
void PrologueEpiloguePanel::ResumePrologue() {
    isReplaying = true;
    ArticyLuaHelper::RunInstant(LocalPlayerSettings::GetString(PrologueSettings::variables));
    isReplaying = false;
    const std::string picture = LocalPlayerSettings::GetString(PrologueSettings::backgroundImage);
    if (!picture.empty())
        PrologueImage(picture);
    Dialogue()->ResumeConversation(
        ArticyDataManager::CurrentStoryPackData()->storyPackConfigurationProperties.prologueConversation,
        LocalPlayerSettings::GetInt(PrologueSettings::dialogueFragment), &Object());
}

// --- the quote

bool PrologueEpiloguePanel::IsQuoteShowing() const {
    return quoteContainerCanvasGroup->BlocksRaycasts();
}

void PrologueEpiloguePanel::SetQuoteBlocking(bool isBlocking) {
    for (const Ref<CanvasGroup>& group :
         {quoteContainerCanvasGroup, quoteTextCanvasGroup, quoteAuthorCanvasGroup}) {
        group->SetBlocksRaycasts(isBlocking);
        group->SetOpacity(0.0f);
    }
    dialoguePanelCanvasGroup->SetInteractable(!isBlocking);
}

Sequence PrologueEpiloguePanel::ShowQuote() {
    const AnimationSettings& settings = quoteAnimationSettings;
    SetQuoteBlocking(true);
    quoteContainerCanvasGroup->SetOpacity(1.0f);
    co_await Until([] { return !FadePanel::IsOverScreen(); }); // or the player misses half of it
    co_await Seconds(1.0);
    Tween::Fade(quoteTextCanvasGroup, 1.0f, settings);
    co_await Seconds(settings.duration);
    Tween::Fade(quoteAuthorCanvasGroup, 1.0f, {settings.duration * 0.5f, 0.0f, settings.easeType});
    co_await Seconds(settings.duration);
    Tween::Fade(quoteTextCanvasGroup, 0.0f, settings);
    Tween::Fade(quoteAuthorCanvasGroup, 0.0f, settings);
    co_await Seconds(settings.duration);
    Tween::Fade(quoteContainerCanvasGroup, 0.0f, settings);
    co_await Seconds(settings.duration);
    SetQuoteBlocking(false);
}

// --- the end of the prologue

bool PrologueEpiloguePanel::TakeFinish() {
    return !isReplaying && !std::exchange(isFinishing, true);
}

void PrologueEpiloguePanel::Finish() {
    if (state == PrologueEpilogueState::Epilogue)
        OnEpilogueFinish();
    else
        OnPrologueFinish();
}

void PrologueEpiloguePanel::OnPrologueFinish() {
    if (TakeFinish())
        FinishPrologue();
}

void PrologueEpiloguePanel::OnEpilogueFinish() {
    if (TakeFinish())
        FinishEpilogue();
}

Sequence PrologueEpiloguePanel::SetupPrologueSkip() {
    const Ref<SceneSettings> scene = Managers::Instance()->SceneSettings();
    Managers::Instance()->AudioManager()->BeginMapMusicWith(scene->MainThemeAudioClip());
    isFinishing = true;
    co_await FinishPrologue();
    const Ref<SaveGameVisualPanel> saving = Panels::Instance()->SaveGameVisualPanel();
    if (saving) {
        saving->Show();
        co_await Seconds(saving->GetShowDuration() + 1.0);
    }
    PersistenceManager::Instance()->TurnSave();
}

Sequence PrologueEpiloguePanel::FinishPrologue() {
    if (const Ref<DialogueRuntimeController> dialogue = Dialogue())
        dialogue->StopAllConversations();
    Managers::Instance()->AudioManager()->StopMusic(); // the map brings its own
    ArticyDataManager::CurrentStoryPackData()->SetIsPrologueFinished(true);
    Tween::Fade(dialoguePanelCanvasGroup, 0.0f, animationSettings);
    Tween::Fade(timelineCanvasGroup, 0.0f, animationSettings);

    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    const Ref<TurnData> turn = flow->GetCurrentTurn();
    if (const Ref<FadePanel> fade = FadePanel::Instance(); fade && turn) {
        fade->Setup(turn->turnProperties.transitionTitle,
                    StoryPicture::PathOf(turn->turnProperties.transitionImage), true);
        co_await Seconds(fade->GetFadeTime());
    }
    Hide();
    flow->StartFirstTurn();
    onPrologueFinished.Raise();
    SaveFirstTurn();
}

// Whoever leaves what the turn begins with comes back to the last answer of the prologue.
Sequence PrologueEpiloguePanel::SaveFirstTurn() {
    co_await Managers::Instance()->GameFlowManager()->Rest();
    PersistenceManager::Instance()->Autosave();
    PersistenceManager::Instance()->ResetProloguePlayerPrefs();
}

// --- the epilogue

void PrologueEpiloguePanel::SetupEpilogue() {
    const std::string conversation =
        ArticyDataManager::CurrentStoryPackData()->storyPackConfigurationProperties.epilogueConversation;
    if (conversation.empty()) {
        Managers::Instance()->AnalyticsManager()->GameEndAnalyticsEvents();
        ShowCredits();
        return;
    }
    Begin(PrologueEpilogueState::Epilogue);
    timelineCanvasGroup->SetOpacity(0.0f);
    Show();
    Dialogue()->StartConversation(conversation, &Object());
}

void PrologueEpiloguePanel::ShowCredits() {
    if (const Ref<CreditsPanel> credits = Panels::Instance()->CreditsPanel())
        credits->Show(ArticyDataManager::CurrentStoryPackData()->nameInDatabase);
}

// This stays on the screen behind the summary.
Sequence PrologueEpiloguePanel::FinishEpilogue() {
    Dialogue()->StopAllConversations();
    Tween::Fade(dialoguePanelCanvasGroup, 0.0f, animationSettings);
    co_await NextFrame();
    onEpilogueFinished.Raise();
    if (const Ref<SummaryPanel> summary = Panels::Instance()->SummaryPanel())
        summary->Setup();
    else
        ShowCredits();
}

// --- pictures, years and words

void PrologueEpiloguePanel::PrologueImage(const std::string& prologueImageName) {
    if (isReplaying)
        return;
    if (prologueImageName.empty()) {
        pictureChange.Stop();
        Tween::Fade(backgroundImageCanvasGroup, 0.0f, backgroundImageAnimationSettings);
        return;
    }
    const std::string path = "loadable/Prologue/" + prologueImageName + ".png";
    if (!AssetFiles::Find(path)) {
        Log::Error("Can't find prologue image at path: " + path);
        return;
    }
    if (state == PrologueEpilogueState::Prologue) {
        LocalPlayerSettings::SetString(PrologueSettings::backgroundImage, prologueImageName);
        LocalPlayerSettings::Save();
    }
    pictureChange.Stop(); // the later one counts
    pictureChange = ChangePicture(path);
}

Sequence PrologueEpiloguePanel::ChangePicture(std::string path) {
    Tween::Fade(backgroundImageCanvasGroup, 0.0f, backgroundImageAnimationSettings);
    co_await Seconds(backgroundImageAnimationSettings.duration);
    backgroundImage->SetPicturePath({path});
    Tween::Fade(backgroundImageCanvasGroup, 1.0f, backgroundImageAnimationSettings);
}

void PrologueEpiloguePanel::AdvanceTimeline() {
    if (isReplaying)
        return;
    timeline->AdvanceTimeline();
    const int reward = RemoteConfigData::Profiles().prologueTimelineExperienceReward;
    if (!isPrologueSetupCompleted || reward <= 0)
        return;
    PublicUserData& user = UserDataObject::PublicUser();
    user.SetExperience(user.Experience() + reward);
}

void PrologueEpiloguePanel::OnLinkHighlight(const std::string& tooltipNameInDatabase) {
    if (tooltipNameInDatabase.empty())
        prologueEpilogueTooltip->Hide();
    else
        prologueEpilogueTooltip->Setup(tooltipNameInDatabase, Pointer::Position());
}

void PrologueEpiloguePanel::SetupTooltipDetails() {
    const std::vector<Ref<TooltipData>>& all = ArticyDataManager::TooltipData();
    std::vector<Ref<TooltipData>> explained;
    for (const Hyperlink& link : mainTextHyperlinkHandler->GetHyperlinks()) {
        const auto found = std::find_if(all.begin(), all.end(), [&link](const Ref<TooltipData>& tooltip) {
            return tooltip->tooltipProperties.title == link.displayText;
        });
        if (found != all.end())
            explained.push_back(*found);
    }
    tooltipDetails->Setup(explained);
}
