#pragma once

#include "ui/framework/panels/CenterPanel.h"

#include <string>
#include <vector>

class PageCounters;
class TemplateTutorialPage;
class Text;
class TutorialPanelData;

// Explains the game in pages. What plays beneath goes on.
class TutorialPanel : public CenterPanel, public IPanelWithHyperlinks {
public:
    static void Describe(Description<TutorialPanel>& description);

    // From its first page on, without showing it. A story may lack the tutorial of the war: then nothing
    // changes.
    void Setup(const std::string& nameInDatabase);
    void Setup(const Ref<TutorialPanelData>& tutorialPanelData);
    void IncrementPageIndex(int increment);
    // Nothing else brings back what was open when the player left.
    void OpenAgain();
    // To the rest of the page, to the next one, and out: nothing is turned away unseen.
    void ReadOn();
    Ref<RectTransform> GetContainerRect() const override { return container; }

    // A script function.
    void SetupAndShowTutorialPanel(const std::string& nameInDatabase);

    const std::string warTutorialNameInDatabase = "War_Tutorial_Panel";

protected:
    void OnCreated() override;
    void OnShown() override;

private:
    void ShowPage(int index);

    Ref<RectTransform> container;
    Ref<Text> title;
    Ref<SceneObject> backButton;
    Ref<SceneObject> nextButton;
    Ref<SceneObject> doneButton;
    Ref<PageCounters> pageCounters;
    Ref<TemplateTutorialPage> templateTutorialPage;
    Ref<SceneObject> pageContainer;

    std::vector<Ref<TemplateTutorialPage>> instantiatedPages;
    int currentPageIndex = 0;
};
