#include "ui/story/ConversationPanel.h"

#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/people/CharacterData.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "online/services/AnalyticsManager.h"
#include "platform/dialogue/DialogueInterface.h"
#include "platform/dialogue/DialogueRuntimeController.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/CenterPanelAnimation.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/story/ConversantRow.h"
#include "ui/story/ConversationLog.h"
#include "ui/story/DialogueSkipHelper.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <algorithm>
#include <utility>

static const ComponentClass<ConversationPanel> registration;
static const PanelClass<ConversationPanel> slot;

namespace {

Ref<CharacterData> FindCharacter(const std::string& nameInDatabase) {
    const Ref<CharacterData> character = ArticyDataManager::Find<CharacterData>(nameInDatabase);
    if (!character)
        Log::Error("Can't find character data with name: " + nameInDatabase);
    return character;
}

} // namespace

void ConversationPanel::Describe(Description<ConversationPanel>& description) {
    using Self = ConversationPanel;
    description.Inherits<FragmentPanel>()
        .Fields<&Self::dialogueUi, &Self::conversationHandler, &Self::conversants, &Self::titleText,
                &Self::placeText, &Self::contentCanvasGroup, &Self::contentAnimation>();
}

void ConversationPanel::OnCreated() {
    FragmentPanel::OnCreated();
    FunctionRegistry::Register(this, "ForceStartConversation", &ConversationPanel::ForceStartConversation,
                               {Means::Record("Conversation")});
    FunctionRegistry::Register(this, "AddConversant", &ConversationPanel::AddConversant,
                               {Means::Record("Character")});
    FunctionRegistry::Register(this, "RemoveConversant", &ConversationPanel::RemoveConversant,
                               {Means::Record("Character")});
    FunctionRegistry::Register(this, "UpdateCharacterName", &ConversationPanel::UpdateCharacterName,
                               {Means::Record("Character"), Means::Words});
    FunctionRegistry::Register(this, "UpdateCharacterTitle", &ConversationPanel::UpdateCharacterTitle,
                               {Means::Record("Character"), Means::Words});
    FunctionRegistry::Register(this, "End", &ConversationPanel::End);
}

// --- from opening to end

void ConversationPanel::Setup(const Ref<ConversationData>& conversationData, std::function<void()> onFinish,
                              bool isWarConversation) {
    const Ref<Talk> talk = MakeShared<Talk>(conversationData);
    talk->onFinish = std::move(onFinish);
    Begin(talk, isWarConversation);
}

void ConversationPanel::Open() {
    const Ref<Talk> talk = RefCast<Talk>(CurrentRun());
    if (talk != playing) {
        Play(talk);
        return;
    }
    Show();
    UnpauseConversation();
    Focus()->OnPanelFocus(true);
}

Sequence ConversationPanel::Play(Ref<Talk> talk) {
    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    contentCanvasGroup->SetOpacity(0.0f);
    MakeWay();
    Panels::Instance()->SwitchDialogueUI(dialogueUi);
    EndReplaced(std::exchange(talk->replaced, nullptr));
    if (!flow->IsOnTop(talk))
        co_return;
    conversants->ResetConversants();
    conversationHandler->ResetLog();
    const ConversationProperties& properties = GetCurrentConversationData()->conversationProperties;
    titleText->SetText(StringExtensions::ToVariableFormatted(properties.title));
    placeText->SetText(StringExtensions::ToVariableFormatted(properties.subtitle));
    Show();
    co_await Seconds(Animation().GetShowDuration());
    co_await NextFrame();

    if (talk == playing || !flow->IsOnTop(talk))
        co_return;
    playing = talk;
    const std::string& dialogue = GetCurrentConversationData()->conversationProperties.dialogue;
    if (const auto bookmark = std::exchange(talk->bookmark, std::nullopt))
        conversationHandler->Return(*bookmark, dialogue, &Object());
    else
        Managers::Instance()->DialogueRuntimeController()->StartConversation(dialogue, &Object());
    if (talk != playing)
        co_return; // its first line has started another one
    AnimationSettings settings = contentAnimation;
    settings.delay = 0.0f;
    Tween::Fade(contentCanvasGroup, 1.0f, settings);
    if (flow->IsOnTop(talk))
        Focus()->OnPanelFocus(true);
}

// The dialogue runtime plays one conversation at a time.
void ConversationPanel::MakeWay() {
    if (const Ref<Talk> left = std::exchange(playing, nullptr))
        left->bookmark = conversationHandler->Leave();
}

void ConversationPanel::EndReplaced(const Ref<Talk>& replaced) {
    if (!replaced)
        return;
    replaced->isFinishing = true;
    if (replaced->bookmark)
        ConversationLog::Discard(replaced->bookmark->log);
    if (replaced->onFinish)
        replaced->onFinish();
    Managers::Instance()->GameFlowManager()->EndPart(replaced);
}

void ConversationPanel::OnFinish(const std::string& lastDialogueEntryArticyId) {
    const Ref<Talk> ended = std::exchange(playing, nullptr);
    if (!ended)
        return;
    if (!ended->isEndExecuted)
        ReportBrokenLink(lastDialogueEntryArticyId);
    Finish(ended);
}

void ConversationPanel::ReportBrokenLink(const std::string& lastDialogueEntryArticyId) {
    Managers::Instance()->AnalyticsManager()->BrokenLinkAnalyticsEvent(lastDialogueEntryArticyId);
    Log::Error("Broken link in conversation. Last dialogue entry id: " + lastDialogueEntryArticyId);
}

void ConversationPanel::OnFinishing() {
    if (IsAnotherWaiting())
        return; // the music goes on in it
    GameManager::Instance()->SetGameState(GameState::FreeLook);
    const bool hasMapSounds = !CurrentRun() || !CurrentRun()->isDuringWar; // the war's music goes on
    if (!hasMapSounds)
        return;
    const Ref<AudioManager> audio = Managers::Instance()->AudioManager();
    audio->StopMusic();
    audio->StopSFX();
    audio->PlayMapMusic();
    audio->PlayMapAmbience();
}

bool ConversationPanel::IsAnotherWaiting() {
    const std::vector<Ref<RunningPart>>& parts = Managers::Instance()->GameFlowManager()->RunningParts();
    return std::any_of(parts.begin(), parts.end(), [](const Ref<RunningPart>& part) {
        const Ref<Talk> talk = RefCast<Talk>(part);
        return talk && !talk->isFinishing;
    });
}

void ConversationPanel::OnFinished() {
    FragmentPanel::OnFinished();
    DialogueSkipHelper::SaveIfNeeded();
}

// --- showing

void ConversationPanel::OnShown() {
    FragmentPanel::OnShown();
    ToggleConversantPanel(true);
}

void ConversationPanel::ToggleConversantPanel(bool state) {
    conversants->SetShowing(state);
}

void ConversationPanel::AlignToCenter() {
    FragmentPanel::AlignToCenter();
    conversants->StandAtRight();
}

void ConversationPanel::AlignToRightPanel() {
    FragmentPanel::AlignToRightPanel();
    conversants->StandAtLeft(Animation().GetRoomAtLeft(Panels::CenterPanelMode::RightPanelOn));
}

void ConversationPanel::AlignToNavigationPanel() {
    FragmentPanel::AlignToNavigationPanel();
    conversants->StandAtLeft(Animation().GetRoomAtLeft(Panels::CenterPanelMode::TokenLookAt));
}

void ConversationPanel::PauseConversation() {
    if (conversationHandler->IsInConversation())
        conversationHandler->Pause();
}

void ConversationPanel::UnpauseConversation() {
    if (conversationHandler->IsInConversation())
        conversationHandler->Unpause();
}

Ref<ConversationData> ConversationPanel::GetCurrentConversationData() const {
    return CurrentRun() ? RefCast<ConversationData>(CurrentRun()->fragment) : nullptr;
}

// --- script functions

void ConversationPanel::ForceStartConversation(const std::string& nameInDatabase) {
    const auto conversation = ArticyDataManager::Find<ConversationData>(nameInDatabase);
    if (!conversation) {
        Log::Error("Cant find conversation with name: " + nameInDatabase);
        return;
    }
    const Ref<Talk> talk = MakeShared<Talk>(conversation);
    if (Managers::Instance()->DialogueRuntimeController()->IsDriving() &&
        Managers::Instance()->GameFlowManager()->IsOnTop(playing))
        talk->replaced = playing;
    Begin(talk, false);
}

void ConversationPanel::End() {
    if (playing)
        playing->isEndExecuted = true;
}

void ConversationPanel::AddConversant(const std::string& nameInDatabase) {
    if (const Ref<CharacterData> character = FindCharacter(nameInDatabase))
        conversants->AddConversant(character);
}

void ConversationPanel::RemoveConversant(const std::string& nameInDatabase) {
    if (const Ref<CharacterData> character = FindCharacter(nameInDatabase))
        conversants->RemoveConversant(character);
}

void ConversationPanel::UpdateCharacterName(const std::string& nameInDatabase, const std::string& name) {
    if (const Ref<CharacterData> character = FindCharacter(nameInDatabase))
        character->SetCharacterName(name);
}

void ConversationPanel::UpdateCharacterTitle(const std::string& nameInDatabase, const std::string& title) {
    if (const Ref<CharacterData> character = FindCharacter(nameInDatabase))
        character->SetCharacterTitle(title);
}
