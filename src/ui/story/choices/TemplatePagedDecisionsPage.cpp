#include "ui/story/choices/TemplatePagedDecisionsPage.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/CarouselChoicePageData.h"
#include "narrative/records/choices/MultipleChoiceOptionData.h"
#include "narrative/records/choices/MultipleChoicePageData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "platform/ui/ToggleGroup.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/story/choices/PagedDecisionPanel.h"
#include "ui/story/choices/TemplateCarouselChoiceOption.h"
#include "ui/story/choices/TemplateMultipleChoiceOption.h"
#include "util/Log.h"
#include "util/SContentCreator.h"

#include <algorithm>

static const ComponentClass<TemplatePagedDecisionsPage> registration;

void TemplatePagedDecisionsPage::Describe(Description<TemplatePagedDecisionsPage>& description) {
    using Page = TemplatePagedDecisionsPage;
    description
        .Fields<&Page::pagedDecisionPanel, &Page::header, &Page::title, &Page::description,
                &Page::carouselChoiceContainer, &Page::carouselChoiceOption, &Page::multipleChoiceContainer,
                &Page::choiceAmountText, &Page::multipleChoicesToggleGroup, &Page::templateRadioOption,
                &Page::templateCheckboxOption, &Page::multipleChoiceOptionHolder>();
}

void TemplatePagedDecisionsPage::Setup(const Ref<PagedDecisionPanelPageData>& pagedDecisionPanelPageData) {
    const auto carousel = RefCast<CarouselChoicePageData>(pagedDecisionPanelPageData);
    carouselChoiceContainer->SetActive(static_cast<bool>(carousel));
    multipleChoiceContainer->SetActive(!carousel);
    if (carousel)
        SetupCarousel(*carousel);
    else
        SetupMultipleChoice(*RefCast<MultipleChoicePageData>(pagedDecisionPanelPageData));
}

void TemplatePagedDecisionsPage::SetupCarousel(const CarouselChoicePageData& page) {
    header->SetActive(false);
    optionNames = page.carouselChoicePageProperties.options;
    offeredCount = optionNames.size();
    carouselChoiceOption->Setup(page.carouselChoicePageProperties);
}

void TemplatePagedDecisionsPage::SetupMultipleChoice(const MultipleChoicePageData& page) {
    const MultipleChoicePageProperties& properties = page.multipleChoicePageProperties;
    optionNames = properties.options;
    minimumChoiceCount = properties.minimumChoiceCount;
    maximumChoiceCount = properties.maximumChoiceCount;
    const bool hasTitle = StoryText::Show(title, properties.title);
    const bool hasSubtitle = StoryText::Show(description, properties.subtitle);
    header->SetActive(hasTitle || hasSubtitle);
    StoryText::Show(choiceAmountText, GetChoiceAmountText(minimumChoiceCount, maximumChoiceCount));
    multipleChoicesToggleGroup->SetAllowsNone(minimumChoiceCount != 1 || maximumChoiceCount != 1);

    const auto& optionTemplate = IsRadioMultipleChoice() ? templateRadioOption : templateCheckboxOption;
    for (const std::string& name : optionNames) {
        const auto option = ArticyDataManager::Find<MultipleChoiceOptionData>(name);
        if (!option)
            Log::Error("Cant find option with name: " + name);
        else if (ArticyLuaHelper::IsTrue(option->multipleChoiceOptionProperties.condition))
            SContentCreator::GetInstance(*optionTemplate, *multipleChoiceOptionHolder,
                                         instantiatedMultipleChoiceOptions)
                .Setup(option);
    }
    offeredCount = instantiatedMultipleChoiceOptions.size();
}

// --- what is chosen

bool TemplatePagedDecisionsPage::IsSelected(const std::string& option) const {
    return std::any_of(selectedOptions.begin(), selectedOptions.end(),
                       [&](const PageChoice& selected) { return selected.nameInDatabase == option; });
}

void TemplatePagedDecisionsPage::AddSelection(const PageChoice& option) {
    if (IsSelected(option.nameInDatabase))
        return;
    selectedOptions.push_back(option);
    OnSelectionChanged();
}

void TemplatePagedDecisionsPage::RemoveSelection(const std::string& option) {
    const auto isThis = [&](const PageChoice& selected) { return selected.nameInDatabase == option; };
    if (std::erase_if(selectedOptions, isThis) > 0)
        OnSelectionChanged();
}

void TemplatePagedDecisionsPage::OnSelectionChanged() {
    SetMultipleChoicesState();
    pagedDecisionPanel->OnSelectionChanged();
}

void TemplatePagedDecisionsPage::SetMultipleChoicesState() {
    for (const Ref<TemplateMultipleChoiceOption>& option : instantiatedMultipleChoiceOptions)
        option->SetInteractable(!IsAtMaximumChoicesSelected() || IsSelected(option->NameInDatabase()));
}

// --- how many

bool TemplatePagedDecisionsPage::IsAtMaximumChoicesSelected() const {
    return !IsRadioMultipleChoice() && static_cast<int>(selectedOptions.size()) == maximumChoiceCount;
}

bool TemplatePagedDecisionsPage::IsAboveMinimumChoiceCount() const {
    return static_cast<int>(selectedOptions.size()) >= minimumChoiceCount || IsEverythingSelected();
}

bool TemplatePagedDecisionsPage::IsAnyNonDefaultOptionSelected() const {
    return std::any_of(selectedOptions.begin(), selectedOptions.end(), [this](const PageChoice& selected) {
        return selected.nameInDatabase != optionNames.front();
    });
}

std::string TemplatePagedDecisionsPage::GetChoiceAmountText(int minimum, int maximum) {
    const std::string least = std::to_string(minimum);
    const std::string most = std::to_string(maximum);
    if (minimum == 1 && maximum == 1)
        return "Select one of the following options:";
    if (minimum == 0 && maximum == 1)
        return "Select one or none of the following options:";
    if (minimum == 0 && maximum == -1)
        return "Select any, all or none of the following options:";
    if (minimum >= 1 && maximum == minimum)
        return "Select " + least + " of the following options:";
    if (minimum == 0 && maximum >= 1)
        return "Select none or up to " + most + " of the following options:";
    if (minimum >= 1 && maximum == -1)
        return "Select at least " + least + " of the following options:";
    if (minimum >= 1 && maximum >= 1)
        return "Select at least " + least + " and up to " + most + " of the following options:";
    return "";
}
