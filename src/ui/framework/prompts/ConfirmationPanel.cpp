#include "ui/framework/prompts/ConfirmationPanel.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/ColumnLayout.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/panels/Visibility.h"
#include "ui/framework/texts/StringExtensions.h"

#include <algorithm>

static const ComponentClass<ConfirmationPanel> registration;
static const PanelClass<ConfirmationPanel> slot;

namespace {

void SetCaption(const Button& button, const std::string& caption) {
    for (Text* text : button.Object().GetInChildren<Text>())
        text->SetText(StringExtensions::ToVariableFormatted(caption));
}

// The title stands apart from the body, whatever line breaks a caller has put between them.
std::string WithoutBreaksAtStart(std::string_view text) {
    for (const std::string_view lineBreak : {"<br>", "\n"})
        while (text.starts_with(lineBreak))
            text.remove_prefix(lineBreak.size());
    return std::string(text);
}

void Run(const ConfirmationPanel::Action& action) {
    if (action)
        action();
}

} // namespace

std::vector<ConfirmationPanel::Answer> ConfirmationPanel::ConfirmationPanelData::Answers() const {
    std::vector<Answer> answers = {{buttonTextData_1, buttonAction_1},
                                   {buttonTextData_2, buttonAction_2},
                                   {buttonTextData_3, buttonAction_3}};
    std::erase_if(answers, [](const Answer& answer) { return answer.caption.empty(); });
    return answers;
}

std::vector<ConfirmationPanel::Answer> ConfirmationPanel::ReviewPanelData::Answers() const {
    return {{"Not really", onReviewNegative}, {"Yes", onReviewPositive}};
}

void ConfirmationPanel::Describe(Description<ConfirmationPanel>& description) {
    using Self = ConfirmationPanel;
    description.Inherits<PopupPanel>()
        .Fields<&Self::wideWidth, &Self::narrowWidth, &Self::titleText, &Self::titleContainer,
                &Self::mainText, &Self::page, &Self::plainButtons, &Self::mainButton, &Self::closeButton,
                &Self::warningTitleColor, &Self::infoTitleColor, &Self::defaultTitleColor, &Self::answers,
                &Self::answerRow, &Self::blocker, &Self::room, &Self::panelRect>()
        .Operations<&Self::OnAnswer, &Self::OnMainAnswer, &Self::OnSkip>();
}

void ConfirmationPanel::OnCreated() {
    PopupPanel::OnCreated();
    blocker->SetBlocksRaycasts(false);
}

void ConfirmationPanel::Setup(const Ref<BaseConfirmationPanelData>& data) {
    const auto& waiting = confirmationPanelQueue;
    if (!data || std::find(waiting.begin(), waiting.end(), data) != waiting.end())
        return;
    if (currentPanelData)
        confirmationPanelQueue.push_back(currentPanelData);
    currentPanelData = data;
    LayOut(*data);
}

void ConfirmationPanel::NextConfirmationPanelOrHide() {
    currentPanelData = nullptr;
    if (confirmationPanelQueue.empty()) {
        Hide();
        return;
    }
    currentPanelData = confirmationPanelQueue.front();
    confirmationPanelQueue.pop_front();
    LayOut(*currentPanelData);
}

void ConfirmationPanel::Withdraw(const Ref<BaseConfirmationPanelData>& data) {
    std::erase(confirmationPanelQueue, data);
    if (currentPanelData == data)
        NextConfirmationPanelOrHide();
}

void ConfirmationPanel::LayOut(const BaseConfirmationPanelData& data) {
    const bool isNarrow = data.panelStyle == PanelStyle::Narrow;
    panelRect->SetWidth(isNarrow ? narrowWidth : wideWidth);
    closeButton->Object().SetActive(dynamic_cast<const ReviewPanelData*>(&data) != nullptr);
    LayOutText(data);
    page->Object().SetActive(!mainText->GetText().empty());
    page->SetVerticalPosition(1.0f);
    LayOutAnswers(data.Answers(), isNarrow);
    if (!IsShowing()) {
        Show();
        return;
    }
    canvasGroup->SetOpacity(0.0f);
    Move(true);
    Focus()->OnPanelFocus(true); // the answers are others
}

void ConfirmationPanel::LayOutText(const BaseConfirmationPanelData& data) {
    const bool hasTitle = !data.titleData.empty();
    const auto* prompt = dynamic_cast<const ConfirmationPanelData*>(&data);
    titleContainer->SetActive(hasTitle && prompt);
    if (!prompt) {
        mainText->SetText(hasTitle ? data.titleData
                                   : StringExtensions::ToVariableFormatted(data.subtitleData));
        return;
    }
    titleText->SetText(data.titleData);
    titleText->SetColor(TitleColorOf(prompt->severityType));
    mainText->SetText(hasTitle ? WithoutBreaksAtStart(data.subtitleData)
                               : StringExtensions::ToVariableFormatted(data.subtitleData));

    constexpr TextStyle::Alignment alignments[] = {TextStyle::Alignment::Center, TextStyle::Alignment::Left,
                                                   TextStyle::Alignment::Right};
    const TextStyle::Alignment alignment = alignments[static_cast<int>(prompt->textAlignment)];
    titleText->SetAlignment(alignment);
    mainText->SetAlignment(alignment);

    constexpr Placement places[] = {Placement::Center,      Placement::Left,    Placement::Right,
                                    Placement::Top,         Placement::Bottom,  Placement::BottomLeft,
                                    Placement::BottomRight, Placement::TopLeft, Placement::TopRight};
    room->SetPlacement(places[static_cast<int>(prompt->panelAlignment)]);
}

void ConfirmationPanel::LayOutAnswers(const std::vector<Answer>& shown, bool isNarrow) {
    for (std::size_t i = 0; i < plainButtons.size(); ++i) {
        const bool isUsed = i + 1 < shown.size();
        plainButtons[i]->Object().SetActive(isUsed);
        if (isUsed)
            SetCaption(*plainButtons[i], shown[i].caption);
    }
    mainButton->Object().SetActive(!shown.empty());
    if (!shown.empty())
        SetCaption(*mainButton, shown.back().caption);
    mainButton->Object().SetParent(isNarrow && shown.size() > 2 ? answers.Get() : answerRow.Get());
}

const Color& ConfirmationPanel::TitleColorOf(SeverityType severity) const {
    switch (severity) {
    case SeverityType::Warning:
        return warningTitleColor;
    case SeverityType::Info:
        return infoTitleColor;
    case SeverityType::Default:
        break;
    }
    return defaultTitleColor;
}

// The next prompt is on the screen before the action runs: one that asks again displaces it.
void ConfirmationPanel::OnAnswer(int answer) {
    if (!currentPanelData || !IsWhollyVisible(canvasGroup->Object()))
        return;
    const std::vector<Answer> answers = currentPanelData->Answers();
    NextConfirmationPanelOrHide();
    Run(answers.at(static_cast<std::size_t>(answer)).action);
}

void ConfirmationPanel::OnMainAnswer() {
    if (currentPanelData)
        OnAnswer(static_cast<int>(currentPanelData->Answers().size()) - 1);
}

void ConfirmationPanel::OnSkip() {
    if (!IsWhollyVisible(canvasGroup->Object()))
        return;
    const Ref<ReviewPanelData> review = RefCast<ReviewPanelData>(currentPanelData);
    NextConfirmationPanelOrHide();
    if (review)
        Run(review->onReviewSkip);
}

void ConfirmationPanel::OnCloseButtonClick() {
    const Ref<BaseConfirmationPanelData> cancelled = currentPanelData;
    if (!cancelled || !IsWhollyVisible(canvasGroup->Object()))
        return;
    NextConfirmationPanelOrHide();
    Run(cancelled->onDismiss);
}

void ConfirmationPanel::Hide() {
    std::deque<Ref<BaseConfirmationPanelData>> dropped = std::exchange(confirmationPanelQueue, {});
    if (currentPanelData)
        dropped.push_front(std::exchange(currentPanelData, nullptr));
    PopupPanel::Hide();
    for (const Ref<BaseConfirmationPanelData>& prompt : dropped)
        Run(prompt->onDismiss);
}

void ConfirmationPanel::Move(bool isIn) {
    PanelMotion::FadeAndGrow(panelRect, canvasGroup, isIn, animationSettings);
    Tween::Fade(blocker, isIn ? 1.0f : 0.0f, animationSettings).Then([this] {
        blocker->SetBlocksRaycasts(IsShowing());
    });
    if (isIn)
        blocker->SetBlocksRaycasts(true);
}
