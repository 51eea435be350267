#include "ui/story/PrologueEpilogueConversationHandler.h"

#include "core/GameManager.h"
#include "core/settings/LocalPlayerSettings.h"
#include "platform/dialogue/DialogueRuntimeController.h"
#include "platform/dialogue/ResponseButton.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "saves/PrologueSettings.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/focus/NavigationHelper.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/story/PrologueEpiloguePanel.h"
#include "ui/story/ResponseButtonHandler.h"
#include "util/Managers.h"

#include <string_view>

static const ComponentClass<PrologueEpilogueConversationHandler> registration;

static constexpr double emptySeconds = 0.1; // between two texts

void PrologueEpilogueConversationHandler::FadingText::Describe(Description<FadingText>& description) {
    description.Fields<&FadingText::text, &FadingText::canvasGroup>();
}

void PrologueEpilogueConversationHandler::Describe(
    Description<PrologueEpilogueConversationHandler>& description) {
    using Handler = PrologueEpilogueConversationHandler;
    description
        .Fields<&Handler::panel, &Handler::scrollRect, &Handler::yearText, &Handler::titleText,
                &Handler::subtitleText, &Handler::prologueEpilogueText, &Handler::responsesCanvasGroup,
                &Handler::responsesContainer, &Handler::showAnimationSettings,
                &Handler::hideAnimationSettings>()
        .Operations<&Handler::SelectFirst>();
}

void PrologueEpilogueConversationHandler::OnCreated() {
    buttons.Hear(buttons.UI().ResponsesNavigate(), this,
                 &PrologueEpilogueConversationHandler::OnResponsesNavigate);
}

bool PrologueEpilogueConversationHandler::IsPlaying() {
    return GameManager::Instance()->GetGameState() == GameState::PrologueEpilogue;
}

bool PrologueEpilogueConversationHandler::IsPrologue() const {
    return panel->State() == PrologueEpiloguePanel::PrologueEpilogueState::Prologue;
}

// --- what the runtime plays

void PrologueEpilogueConversationHandler::OnConversationStart(Ref<SceneObject>) {
    if (!IsPlaying())
        return;
    for (const FadingText& shown : {yearText, titleText, subtitleText, prologueEpilogueText})
        shown.text->SetText("");
    responsesCanvasGroup->SetOpacity(1.0f);
    responsesCanvasGroup->SetInteractable(true);
    if (!IsPrologue())
        return;
    AnimateHeaderText(LocalPlayerSettings::GetString(PrologueSettings::header));
    prologueInstructions = LocalPlayerSettings::GetString(PrologueSettings::variables);
}

void PrologueEpilogueConversationHandler::OnConversationLine(Ref<ConversationLine> line) {
    if (!IsPlaying())
        return;
    RememberScript(line->script);
    if (line->text.empty() || line->isPlayer || line == currentSubtitle)
        return;
    line->text = StringExtensions::ToTooltipFormatted(StringExtensions::ToVariableFormatted(line->text));
    currentSubtitle = line;
    ChangeText(prologueEpilogueText, line->text);
    RefreshTooltips();
    AnimateHeaderText(line->menuText);
    RememberLine(*line);
    Continue();
}

void PrologueEpilogueConversationHandler::OnConversationEnd(Ref<SceneObject>) {
    if (IsPlaying())
        panel->Finish();
}

void PrologueEpilogueConversationHandler::RememberScript(const std::string& script) {
    if (IsPrologue() && script.find("Variable[") != std::string::npos)
        prologueInstructions += script + "\n";
}

// What an answer has changed is stored with the line that it leads to: whoever is called away before is asked
// again.
void PrologueEpilogueConversationHandler::RememberLine(const ConversationLine& line) const {
    if (!IsPrologue())
        return;
    if (!line.menuText.empty())
        LocalPlayerSettings::SetString(PrologueSettings::header, line.menuText);
    LocalPlayerSettings::SetString(PrologueSettings::variables, prologueInstructions);
    LocalPlayerSettings::SetInt(PrologueSettings::dialogueFragment, line.entryId);
    LocalPlayerSettings::Save();
}

Sequence PrologueEpilogueConversationHandler::Continue() {
    co_await NextFrame();
    Managers::Instance()->DialogueRuntimeController()->OnConversationContinue();
}

// --- texts

// "1931|Form Eleven|Box four": a part that is empty, or missing, leaves what is there.
void PrologueEpilogueConversationHandler::AnimateHeaderText(const std::string& headerText) {
    std::string_view rest = headerText;
    for (const FadingText& target : {yearText, titleText, subtitleText}) {
        const std::string_view piece = rest.substr(0, rest.find('|'));
        rest.remove_prefix(std::min(piece.size() + 1, rest.size()));
        if (!piece.empty() && piece != target.text->GetText())
            ChangeText(target, std::string(piece));
    }
}

Sequence PrologueEpilogueConversationHandler::ChangeText(FadingText target, std::string newText) {
    Tween::Fade(target.canvasGroup, 0.0f, hideAnimationSettings);
    co_await Seconds(hideAnimationSettings.duration);
    target.text->SetText(newText);
    co_await Seconds(emptySeconds);
    scrollRect->SetVerticalPosition(1.0f); // from its beginning; the answers follow it
    Tween::Fade(target.canvasGroup, 1.0f, showAnimationSettings);
}

// Once the new text stands.
Sequence PrologueEpilogueConversationHandler::RefreshTooltips() {
    co_await Seconds(hideAnimationSettings.duration + emptySeconds);
    panel->SetupTooltipDetails();
}

// --- answers

void PrologueEpilogueConversationHandler::OnResponseClick(ResponseButton& response) {
    if (IsPlaying())
        Choose(&response);
}

Sequence PrologueEpilogueConversationHandler::Choose(Ref<ResponseButton> response) {
    responsesCanvasGroup->SetInteractable(false);
    Tween::Fade(prologueEpilogueText.canvasGroup, 0.0f, hideAnimationSettings);
    Tween::Fade(responsesCanvasGroup, 0.0f, hideAnimationSettings);
    co_await Seconds(hideAnimationSettings.duration);
    if (response) {
        response->Choose();
        Continue(); // what the player says isn't shown
    }
    co_await Seconds(emptySeconds + hideAnimationSettings.duration);
    Tween::Fade(responsesCanvasGroup, 1.0f, showAnimationSettings);
    co_await Seconds(showAnimationSettings.duration);
    responsesCanvasGroup->SetInteractable(true);
    SelectFirst();
}

Sequence PrologueEpilogueConversationHandler::SelectFirst() {
    co_await Until([this] { return !panel->IsQuoteShowing(); });
    if (responsesCanvasGroup->IsInteractable())
        NavigationHelper::SelectFirstAnswer(*this, *panel->Focus());
}

void PrologueEpilogueConversationHandler::OnResponsesNavigate(const InputAction& action) {
    const float up = action.Vector().y;
    if (panel->IsShowing() && up != 0.0f)
        ResponseButtonHandler::SelectNext(*responsesContainer, up > 0.0f);
}
