#include "ui/story/choices/PagedDecisionPanel.h"

#include "flow/StoryFlow.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/CarouselChoicePageData.h"
#include "narrative/records/choices/MultipleChoicePageData.h"
#include "narrative/records/choices/PagedDecisionPanelData.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/story/choices/PageCounters.h"
#include "ui/story/choices/TemplatePagedDecisionsPage.h"
#include "util/Log.h"
#include "util/SContentCreator.h"

#include <algorithm>
#include <utility>

static const ComponentClass<PagedDecisionPanel> registration;
static const PanelClass<PagedDecisionPanel> slot;

namespace {

int ReadNumber(const std::string& variable) {
    return variable.empty() ? 0 : DialogueState::ReadVariable(variable).AsInt();
}

Ref<PagedDecisionPanelPageData> FindPage(const std::string& name) {
    if (const auto page = ArticyDataManager::Find<MultipleChoicePageData>(name))
        return page;
    return ArticyDataManager::Find<CarouselChoicePageData>(name);
}

} // namespace

void PagedDecisionPanel::Describe(Description<PagedDecisionPanel>& description) {
    using Self = PagedDecisionPanel;
    description.Inherits<ChoicesPanel>()
        .Fields<&Self::title, &Self::description, &Self::descriptionSeparator, &Self::backButton,
                &Self::nextButton, &Self::finishButton, &Self::pageCounters,
                &Self::pageCounterContainerCanvasGroup, &Self::templatePagedDecisionsPage,
                &Self::pageContainer, &Self::panelCounterContainer, &Self::panelCounterTitle,
                &Self::panelCounterValue, &Self::panelBarContainer, &Self::panelBarTitle,
                &Self::panelBarSlider>()
        .Operations<&Self::IncrementPageIndex, &Self::OnFinish>();
}

void PagedDecisionPanel::OnCreated() {
    ChoicesPanel::OnCreated();
    FunctionRegistry::Register(this, "ShowPagedDecisionsPanel", &PagedDecisionPanel::ShowPagedDecisionsPanel,
                               {Means::Record("PagedDecisionPanel")});
}

void PagedDecisionPanel::ShowPagedDecisionsPanel(const std::string& nameInDatabase) {
    if (const auto data = ArticyDataManager::Find<PagedDecisionPanelData>(nameInDatabase))
        Setup(data);
    else
        Log::Error("Cant find Paged Decision Panel with name: " + nameInDatabase);
}

void PagedDecisionPanel::Setup(const Ref<PagedDecisionPanelData>& pagedDecisionPanelData,
                               std::function<void()> onFinish) {
    const PagedDecisionPanelProperties& properties = pagedDecisionPanelData->pagedDecisionPanelProperties;
    const Ref<Decision> decision = MakeShared<Decision>();
    decision->data = pagedDecisionPanelData;
    decision->followUp = {properties.pagedDecisionPanelOnFinish, properties.conversationOnFinish};
    decision->afterAll = std::move(onFinish);
    Begin(decision, false);
}

void PagedDecisionPanel::Open() {
    const Ref<Decision> decision = RefCast<Decision>(CurrentRun());
    if (decision != std::exchange(openDecision, decision))
        Fill();
    Show();
    ShowPage(currentPageIndex);
}

void PagedDecisionPanel::Fill() {
    const PagedDecisionPanelProperties& properties = openDecision->data->pagedDecisionPanelProperties;
    StoryText::Show(title, properties.title);
    const bool hasDescription = StoryText::Show(description, properties.description);
    descriptionSeparator->SetActive(hasDescription);
    pageCounterContainerCanvasGroup->SetOpacity(hasDescription ? 0.0f : 1.0f);

    panelCounterContainer->SetActive(!properties.panelCounterVariable.empty());
    panelCounterTitle->SetText(StringExtensions::ToVariableFormatted(properties.panelCounterText));
    panelBarContainer->SetActive(!properties.panelBarVariable.empty());
    panelBarTitle->SetText(StringExtensions::ToVariableFormatted(properties.panelBarText));
    panelBarSlider->SetRange(static_cast<float>(properties.panelBarMin),
                             static_cast<float>(properties.panelBarMax));
    currentPageIndex = 0;
    CreatePages(properties.pages);
}

// --- pages

void PagedDecisionPanel::CreatePages(const std::vector<std::string>& names) {
    SContentCreator::RemoveAllInstances(*pageContainer, instantiatedPages, true);
    for (const std::string& name : names) {
        const Ref<PagedDecisionPanelPageData> page = FindPage(name);
        if (page)
            SContentCreator::GetInstance(*templatePagedDecisionsPage, *pageContainer, instantiatedPages)
                .Setup(page);
        else
            Log::Error("Cant find page with name: " + name);
    }
    pageCounters->Setup(static_cast<int>(instantiatedPages.size()));
}

void PagedDecisionPanel::IncrementPageIndex(int increment) {
    ShowPage(currentPageIndex + increment);
}

void PagedDecisionPanel::ShowPage(int index) {
    currentPageIndex = index;
    const int last = static_cast<int>(instantiatedPages.size()) - 1;
    for (int i = 0; i <= last; ++i)
        instantiatedPages[static_cast<std::size_t>(i)]->Object().SetActive(i == index);
    pageCounters->Fill(index + 1);
    backButton->Object().SetActive(index > 0);
    nextButton->Object().SetActive(index < last);
    finishButton->Object().SetActive(index >= last);
    OnSelectionChanged();
    Focus()->OnPanelFocus(true);
}

// --- choices

void PagedDecisionPanel::OnSelectionChanged() {
    ShowTotals();
    SetNextAndFinishButtonStates();
}

void PagedDecisionPanel::ShowTotals() {
    const PagedDecisionPanelProperties& properties = openDecision->data->pagedDecisionPanelProperties;
    currentPanelCounterValue = ReadNumber(properties.panelCounterVariable);
    currentPanelBarValue = ReadNumber(properties.panelBarVariable);
    for (const Ref<TemplatePagedDecisionsPage>& page : instantiatedPages)
        for (const PageChoice& choice : page->GetSelectedOptions()) {
            currentPanelCounterValue += choice.counterIncrement;
            currentPanelBarValue += choice.barIncrement;
        }
    panelCounterValue->SetText(std::to_string(currentPanelCounterValue));
    panelBarSlider->SetValue(static_cast<float>(currentPanelBarValue));
}

void PagedDecisionPanel::SetNextAndFinishButtonStates() {
    const auto index = static_cast<std::size_t>(currentPageIndex);
    const bool isEnough =
        index >= instantiatedPages.size() || instantiatedPages[index]->IsAboveMinimumChoiceCount();
    nextButton->SetInteractable(isEnough);
    finishButton->SetInteractable(isEnough && !IsChangeMissing());
}

bool PagedDecisionPanel::IsChangeMissing() const {
    using Page = TemplatePagedDecisionsPage;
    return openDecision->data->pagedDecisionPanelProperties.preventFinishOnNoChange &&
           std::ranges::none_of(instantiatedPages, &Page::IsAnyNonDefaultOptionSelected) &&
           !std::ranges::all_of(instantiatedPages, &Page::IsEverythingSelected);
}

// --- the end

void PagedDecisionPanel::OnFinish() {
    AskToFinish("Are you sure about your decisions?");
}

void PagedDecisionPanel::OnChosen() {
    std::vector<PageChoice> choices; // an instruction may open this panel anew
    for (const Ref<TemplatePagedDecisionsPage>& page : instantiatedPages)
        choices.insert(choices.end(), page->GetSelectedOptions().begin(), page->GetSelectedOptions().end());
    StoryFlow::TakeChoices(openDecision->data->pagedDecisionPanelProperties, choices);
}
