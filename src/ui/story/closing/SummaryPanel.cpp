#include "ui/story/closing/SummaryPanel.h"

#include "core/GameManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/flow/SummaryData.h"
#include "narrative/records/flow/SummarySegmentData.h"
#include "narrative/records/people/CharacterDetailsPanelData.h"
#include "narrative/records/people/CharacterDetailsSectionData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "online/services/AnalyticsManager.h"
#include "platform/scene/Description.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/framework/texts/TemplateInfoText.h"
#include "ui/menus/CreditsPanel.h"
#include "ui/story/PortraitPanel.h"
#include "ui/story/closing/CompassPanel.h"
#include "ui/story/details/CharacterSections.h"
#include "util/Log.h"
#include "util/Managers.h"
#include "util/SContentCreator.h"

#include <algorithm>

static const ComponentClass<SummaryPanel> registration;
static const PanelClass<SummaryPanel> slot;

void SummaryPanel::Describe(Description<SummaryPanel>& description) {
    using Self = SummaryPanel;
    description.Inherits<PopupPanel>()
        .Fields<&Self::characterDetailsPageContainer, &Self::summaryPageContainer, &Self::characterTitle,
                &Self::portraitPanel, &Self::sectionContentContainer, &Self::titleTextColor,
                &Self::templateInfoText, &Self::compassPanel, &Self::summaryTitle, &Self::summaryContainer,
                &Self::templateSummaryText, &Self::endButtonText, &Self::backButton>()
        .Operations<&Self::ReadOn, &Self::OnBackButtonClick>();
}

void SummaryPanel::OnFirstFrame() {
    Panels::Instance()->onPanelsUpdated.Add(this,
                                            [this] { Focus()->SetNavigationModeForPanel(IsShowing()); });
}

void SummaryPanel::Setup() {
    SetupCharacterDetails();
    compassPanel->SetupCompass();
    SetupSummary();
    for (ScrollView* view : Object().GetInChildren<ScrollView>())
        view->SetVerticalPosition(1.0f);
    ShowPage(SummaryPanelPage::CharacterDetails);
}

// --- the player's character

void SummaryPanel::SetupCharacterDetails() {
    const Ref<CharacterDetailsPanelData> details = CharacterSections::Fill(
        *templateInfoText, titleTextColor, *sectionContentContainer, instantiatedDetailsSections, false);
    if (!details)
        return;
    StoryText::Show(characterTitle, details->characterDetailsPanelProperties.title);
    if (portraitPanel)
        portraitPanel->Setup(ArticyDataManager::CurrentStoryPackData(), true);
    else
        Log::Error("CharacterPortraitPanel not assigned");
}

bool SummaryPanel::HasCharacterSectionValue(const CharacterDetailsSectionData& section) const {
    return section.HasValue();
}

std::string SummaryPanel::GetCharacterSectionValue(const CharacterDetailsSectionData& section) const {
    return section.Value();
}

// --- what became of everybody

static const std::string& FindText(const SummarySegmentProperties& segment) {
    const auto& conditions = segment.segmentConditions;
    const auto told = std::ranges::find_if(conditions, [](const auto& pair) {
        return pair.condition.empty() ? !pair.text.empty() : ArticyLuaHelper::IsTrue(pair.condition);
    });
    return told == conditions.end() ? segment.defaultSegmentText : told->text;
}

static std::vector<std::string> FindTexts() {
    std::vector<std::string> texts;
    const auto& summaries = ArticyDataManager::SummaryData();
    if (summaries.empty())
        return texts;
    for (const std::string& name : summaries.front()->summaryProperties.segments) {
        const Ref<SummarySegmentData> segment = ArticyDataManager::Find<SummarySegmentData>(name);
        if (!segment)
            continue;
        if (const std::string& text = FindText(segment->summarySegmentProperties); !text.empty())
            texts.push_back(StringExtensions::ToVariableFormatted(text));
    }
    return texts;
}

std::string SummaryPanel::GetSummaryTitleText() const {
    const auto& summaries = ArticyDataManager::SummaryData();
    return summaries.empty()
               ? ""
               : StringExtensions::ToVariableFormatted(summaries.front()->summaryProperties.summaryTitle);
}

std::string SummaryPanel::GetSummaryText() const {
    std::string summary;
    for (const std::string& text : FindTexts())
        summary += "• " + text + "<br>";
    return summary;
}

void SummaryPanel::SetupSummary() {
    summaryTitle->SetText(GetSummaryTitleText());
    SContentCreator::RemoveAllInstances(*summaryContainer, instantiatedSummaryTexts);
    for (const std::string& text : FindTexts())
        SContentCreator::GetInstance(*templateSummaryText, *summaryContainer, instantiatedSummaryTexts)
            .SetText(text);
}

// --- its pages

void SummaryPanel::ShowPage(SummaryPanelPage page) {
    currentPage = page;
    const bool isLast = page == SummaryPanelPage::Summary;
    characterDetailsPageContainer->SetActive(!isLast);
    summaryPageContainer->SetActive(isLast);
    backButton->SetActive(isLast);
    const bool isLookingBack = GameManager::Instance()->IsInMainMenu();
    endButtonText->SetText(!isLast ? "Next" : isLookingBack ? "Close" : "End");
    Show();
    Focus()->ReturnFocus();               // "Back" may have gone
    Focus()->SetScrollingForScrollRect(); // each page has its own view
}

void SummaryPanel::OnBackButtonClick() {
    if (currentPage == SummaryPanelPage::Summary)
        ShowPage(SummaryPanelPage::CharacterDetails);
}

void SummaryPanel::OnCloseButtonClick() {
    if (currentPage == SummaryPanelPage::Summary)
        OnBackButtonClick();
    else if (GameManager::Instance()->IsInMainMenu())
        Hide();
}

void SummaryPanel::ReadOn() {
    const Ref<SceneObject>& text =
        currentPage == SummaryPanelPage::Summary ? summaryContainer : sectionContentContainer;
    if (!text->GetInParents<ScrollView>()->ReadOn())
        OnEndClick();
}

void SummaryPanel::OnEndClick() {
    if (currentPage == SummaryPanelPage::CharacterDetails)
        ShowPage(SummaryPanelPage::Summary);
    else if (GameManager::Instance()->IsInMainMenu())
        Hide();
    else
        AskForEnd();
}

void SummaryPanel::AskForEnd() {
    Managers::Instance()->AnalyticsManager()->GameEndAnalyticsEvents();
    const auto question = MakeShared<ConfirmationPanel::ConfirmationPanelData>();
    question->titleData = "Are you sure you want to end the game?";
    question->severityType = ConfirmationPanel::SeverityType::Warning;
    question->buttonTextData_1 = "No";
    question->buttonTextData_2 = "Yes";
    question->buttonAction_2 = [] {
        if (const Ref<CreditsPanel> credits = Panels::Instance()->CreditsPanel())
            credits->Show(ArticyDataManager::CurrentStoryPackData()->nameInDatabase);
    };
    Panels::Instance()->ConfirmationPanel()->Setup(question);
}
