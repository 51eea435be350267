#pragma once

#include "ui/story/choices/ChoicesPanel.h"

#include <functional>
#include <string>
#include <vector>

class Button;
class CanvasGroup;
class PageCounters;
class PagedDecisionPanelData;
class PagedDecisionPanelPageData;
class Slider;
class TemplatePagedDecisionsPage;
class Text;

// A decision of several pages. A counter and a bar show what all choices together come to.
//
// What they change stands in the options' instructions, which run once the panel has left the screen.
class PagedDecisionPanel : public ChoicesPanel {
public:
    static void Describe(Description<PagedDecisionPanel>& description);

    // The callback runs after the last of the panels and conversations that follow.
    void Setup(const Ref<PagedDecisionPanelData>& pagedDecisionPanelData,
               std::function<void()> onFinish = {});
    void IncrementPageIndex(int increment);
    void OnFinish();
    // A page tells that another option is chosen.
    void OnSelectionChanged();

    // A script function.
    void ShowPagedDecisionsPanel(const std::string& nameInDatabase);

protected:
    void OnCreated() override;
    void Open() override;
    void OnChosen() override;

private:
    struct Decision : Choices {
        Ref<PagedDecisionPanelData> data;
    };

    void Fill();
    void CreatePages(const std::vector<std::string>& names);
    void ShowPage(int index);
    void ShowTotals();
    void SetNextAndFinishButtonStates();
    bool IsChangeMissing() const;

    Ref<Text> title;
    Ref<Text> description;
    Ref<SceneObject> descriptionSeparator;
    Ref<Button> backButton;
    Ref<Button> nextButton;
    Ref<Button> finishButton;
    Ref<PageCounters> pageCounters;
    Ref<CanvasGroup> pageCounterContainerCanvasGroup;
    Ref<TemplatePagedDecisionsPage> templatePagedDecisionsPage;
    Ref<SceneObject> pageContainer;
    Ref<SceneObject> panelCounterContainer;
    Ref<Text> panelCounterTitle;
    Ref<Text> panelCounterValue;
    Ref<SceneObject> panelBarContainer;
    Ref<Text> panelBarTitle;
    Ref<Slider> panelBarSlider;

    Ref<Decision> openDecision;
    std::vector<Ref<TemplatePagedDecisionsPage>> instantiatedPages;
    int currentPageIndex = 0;
    int currentPanelCounterValue = 0;
    int currentPanelBarValue = 0;
};
