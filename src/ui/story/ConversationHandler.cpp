#include "ui/story/ConversationHandler.h"

#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/people/CharacterData.h"
#include "platform/dialogue/DialogueRuntimeController.h"
#include "platform/dialogue/ResponseButton.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/focus/NavigationHelper.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/menus/options/OptionsManager.h"
#include "ui/story/ContinuePrompt.h"
#include "ui/story/ConversantRow.h"
#include "ui/story/ConversationLog.h"
#include "ui/story/ConversationPanel.h"
#include "ui/story/DialogueSkipHelper.h"
#include "ui/story/ResponseButtonHandler.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <utility>

static const ComponentClass<ConversationHandler> registration;

void ConversationHandler::Describe(Description<ConversationHandler>& description) {
    using Self = ConversationHandler;
    description
        .Fields<&Self::conversationPanel, &Self::conversationLog, &Self::conversants, &Self::continuePrompt,
                &Self::responsesContainer>()
        .Operations<&Self::OnContinue, &Self::SetResponsesAreShown>();
}

void ConversationHandler::OnCreated() {
    buttons.Hear(buttons.UI().ContinueDialogue(), this, &ConversationHandler::OnContinueDialogue);
    buttons.Hear(buttons.UI().ResponsesNavigate(), this, &ConversationHandler::OnResponsesNavigate);
}

// --- what the runtime plays

void ConversationHandler::OnConversationStart(Ref<SceneObject>) {
    isInConversation = true;
    conversationLog->BeginConversation();
    GameManager::Instance()->SetGameState(GameState::StoryFragment);
    const Ref<AudioManager> audio = Managers::Instance()->AudioManager();
    audio->StopMapMusic();
    audio->StopMapAmbience();
}

ConversationHandler::SpeakerKind ConversationHandler::KindOf(const std::string& speaker) {
    const StoryPackConfigurationProperties& storyPack =
        ArticyDataManager::CurrentStoryPackData()->storyPackConfigurationProperties;
    if (speaker == "Narrator")
        return SpeakerKind::Narrator;
    if (speaker == storyPack.playerItalicActor)
        return SpeakerKind::PlayerItalic;
    return speaker == storyPack.playerActor ? SpeakerKind::Player : SpeakerKind::Character;
}

void ConversationHandler::OnConversationLine(Ref<ConversationLine> line) {
    if (line->text.empty() || line == currentSubtitle)
        return;
    const SpeakerKind speaker = KindOf(line->speaker);
    if (line->isResumed && IsInLog(line->entryId)) {
        ShowAgain(speaker);
        return;
    }
    const bool isOthers = speaker == SpeakerKind::Narrator || speaker == SpeakerKind::Character;
    wasLineRead = isOthers && DialogueSkipHelper::ReadEntry(line->mark);

    line->text = StoryText::WithLinks(line->text);
    line->menuText = StringExtensions::ToVariableFormatted(line->menuText);
    currentSubtitle = line;

    conversants->DeactivateAllConversants();
    if (speaker == SpeakerKind::Character)
        BringForward(line->speaker);
    if (speaker == SpeakerKind::Narrator || speaker == SpeakerKind::PlayerItalic)
        conversationLog->AddNarration(line->speaker, line->text);
    else
        conversationLog->AddSpeech(line->speaker, line->text, speaker == SpeakerKind::Player);
    if (speaker == SpeakerKind::Player) // who has just read it as an answer
        conversationLog->ShowAllText();
    continuePrompt->Show();
    SelectFirst();
    if (wasLineRead && MaySkip()) {
        conversationLog->ShowAllText();
        GoOn();
    }
}

// The line stands in the log already.
void ConversationHandler::ShowAgain(SpeakerKind speaker) {
    if (speaker == SpeakerKind::Character)
        BringForward(currentSubtitle->speaker);
    continuePrompt->Show();
    SelectFirst();
}

void ConversationHandler::BringForward(const std::string& speaker) {
    const Ref<CharacterData> character = ArticyDataManager::Find<CharacterData>(speaker);
    if (!character) {
        Log::Error("Character data is null for name: " + speaker);
        return;
    }
    conversants->AddConversant(character);
    conversants->ActivateConversant(character);
}

bool ConversationHandler::MaySkip() const {
    return Managers::Instance()->OptionsManager()->SkipText() == OptionsManager::SkipTextState::On &&
           !Panels::Instance()->IsAnyCenterPanelOtherThanConversationPanelShowing();
}

void ConversationHandler::OnConversationResponseMenu(const std::vector<ConversationResponse>&) {
    ++menuCount;
    continuePrompt->Hide();
}

void ConversationHandler::OnConversationEnd(Ref<SceneObject>) {
    isInConversation = false;
    responsesAreShown = false;
    ++menuCount;
    conversationPanel->OnFinish(currentSubtitle ? currentSubtitle->mark : "");
}

void ConversationHandler::ResetLog() {
    conversationLog->Reset();
}

ConversationHandler::Bookmark ConversationHandler::Leave() {
    const Ref<DialogueRuntimeController> dialogue = Managers::Instance()->DialogueRuntimeController();
    const int entryId = dialogue->CurrentEntryId();
    dialogue->StopAllConversations();
    isInConversation = false;
    responsesAreShown = false;
    ++menuCount;
    const auto log = conversationLog->TakeLines();
    return {
        .entryId = entryId,
        .hasLineOpenedPart = std::exchange(hasLineOpenedPart, false) && !log.empty() && IsInLog(entryId),
        .wasLineRead = wasLineRead,
        .line = log.empty() ? nullptr : currentSubtitle,
        .log = log,
        .conversants = conversants->Characters(),
    };
}

bool ConversationHandler::IsInLog(int entryId) const {
    return currentSubtitle && currentSubtitle->entryId == entryId;
}

void ConversationHandler::Return(const Bookmark& bookmark, const std::string& title,
                                 const Ref<SceneObject>& actor) {
    currentSubtitle = bookmark.line;
    wasLineRead = bookmark.wasLineRead;
    conversationLog->PutBack(bookmark.log, bookmark.line ? bookmark.line->speaker : "");
    for (const Ref<CharacterData>& character : bookmark.conversants)
        conversants->AddConversant(character);
    const Ref<DialogueRuntimeController> dialogue = Managers::Instance()->DialogueRuntimeController();
    dialogue->ResumeConversation(title, bookmark.entryId, actor);
    if (bookmark.hasLineOpenedPart)
        GoOnAfterPart();
}

void ConversationHandler::Pause() {
    const Ref<DialogueRuntimeController> dialogue = Managers::Instance()->DialogueRuntimeController();
    hasLineOpenedPart = dialogue->IsDriving();
    dialogue->Pause();
}

void ConversationHandler::Unpause() {
    const Ref<DialogueRuntimeController> dialogue = Managers::Instance()->DialogueRuntimeController();
    dialogue->Unpause();
    if (std::exchange(hasLineOpenedPart, false))
        GoOnAfterPart();
}

// The last line would leave with the panel, and has only stood behind what it opened.
void ConversationHandler::GoOnAfterPart() {
    const Ref<DialogueRuntimeController> dialogue = Managers::Instance()->DialogueRuntimeController();
    if (!dialogue->IsAtLastLine() || (wasLineRead && MaySkip()))
        dialogue->OnConversationContinue();
}

// --- going on

// Enter is also what picks an answer.
void ConversationHandler::OnContinueDialogue() {
    if (!responsesAreShown && !Panels::Instance()->IsAnyInputFieldEnabled())
        OnContinue();
}

// One press may come twice: as the key that goes on, and as a click of the selected button.
void ConversationHandler::OnContinue() {
    if (lastPressSeconds != Time::Seconds())
        GoOn();
}

void ConversationHandler::GoOn() {
    if (!Object().IsActiveInTree() || !conversationPanel->IsShowing())
        return;
    lastPressSeconds = Time::Seconds();
    if (conversationLog->IsBeingWritten() &&
        Managers::Instance()->DialogueRuntimeController()->IsAtLastLine())
        conversationLog->ShowAllText();
    else
        Continue();
}

Sequence ConversationHandler::Continue() {
    const int menusBefore = menuCount;
    conversationLog->ShowAllText();
    continuePrompt->Click();
    co_await Seconds(continuePrompt->GetClickSeconds());
    co_await Until([] { return !Panels::Instance()->IsMenuShowing() && !GameManager::IsChangingScene(); });
    // Put aside meanwhile, the conversation waits.
    if (menuCount == menusBefore && conversationPanel->IsShowing())
        Managers::Instance()->DialogueRuntimeController()->OnConversationContinue();
}

// --- answers

void ConversationHandler::SetResponsesAreShown() {
    responsesAreShown = true;
    conversationPanel->Focus()->SetScrollingForScrollRect();
    SelectFirst();
}

void ConversationHandler::OnResponseClick(ResponseButton& response) {
    if (!responsesAreShown || Panels::Instance()->IsAnyInputFieldEnabled())
        return;
    conversationPanel->Focus()->SetScrollingForScrollRect();
    responsesAreShown = false; // first: the next menu may follow at once
    response.Choose();
}

void ConversationHandler::SelectFirst() {
    NavigationHelper::SelectFirstAnswer(*this, *conversationPanel->Focus());
}

void ConversationHandler::OnResponsesNavigate(const InputAction& action) {
    const float up = action.Vector().y;
    if (conversationPanel->IsShowing() && responsesAreShown && up != 0.0f)
        ResponseButtonHandler::SelectNext(*responsesContainer, up > 0.0f);
}
