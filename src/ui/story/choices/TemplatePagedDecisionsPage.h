#pragma once

#include "platform/scene/Component.h"
#include "ui/story/choices/PageChoice.h"

#include <cstddef>
#include <string>
#include <vector>

class CarouselChoicePageData;
class MultipleChoicePageData;
class PagedDecisionPanel;
class PagedDecisionPanelPageData;
class TemplateCarouselChoiceOption;
class TemplateMultipleChoiceOption;
class Text;
class ToggleGroup;

// A page of a decision: options to tick, or a carousel of which one is always chosen. It keeps what is
// chosen.
class TemplatePagedDecisionsPage : public Component {
public:
    static void Describe(Description<TemplatePagedDecisionsPage>& description);

    void Setup(const Ref<PagedDecisionPanelPageData>& pagedDecisionPanelPageData);
    void AddSelection(const PageChoice& option);
    void RemoveSelection(const std::string& option);
    // In the order in which they were chosen.
    const std::vector<PageChoice>& GetSelectedOptions() const { return selectedOptions; }

    bool IsAboveMinimumChoiceCount() const;
    // The page's first option counts as its default.
    bool IsAnyNonDefaultOptionSelected() const;
    // Nobody can choose more, or anything else.
    bool IsEverythingSelected() const { return selectedOptions.size() == offeredCount; }
    // What the player is asked to do; empty where that is plain. A maximum of -1: no limit.
    static std::string GetChoiceAmountText(int minimum, int maximum);

private:
    void SetupCarousel(const CarouselChoicePageData& page);
    void SetupMultipleChoice(const MultipleChoicePageData& page);
    void OnSelectionChanged();
    void SetMultipleChoicesState();
    bool IsSelected(const std::string& option) const;
    bool IsRadioMultipleChoice() const { return maximumChoiceCount == 1; }
    bool IsAtMaximumChoicesSelected() const;

    Ref<PagedDecisionPanel> pagedDecisionPanel;
    Ref<SceneObject> header;
    Ref<Text> title;
    Ref<Text> description;
    Ref<SceneObject> carouselChoiceContainer;
    Ref<TemplateCarouselChoiceOption> carouselChoiceOption;
    Ref<SceneObject> multipleChoiceContainer;
    Ref<Text> choiceAmountText;
    Ref<ToggleGroup> multipleChoicesToggleGroup;
    Ref<TemplateMultipleChoiceOption> templateRadioOption;
    Ref<TemplateMultipleChoiceOption> templateCheckboxOption;
    Ref<SceneObject> multipleChoiceOptionHolder;

    std::vector<Ref<TemplateMultipleChoiceOption>> instantiatedMultipleChoiceOptions;
    std::vector<PageChoice> selectedOptions;
    std::vector<std::string> optionNames; // as the record lists them
    std::size_t offeredCount = 0;
    int minimumChoiceCount = 0;
    int maximumChoiceCount = -1;
};
