#include "ui/story/choices/TutorialPanel.h"

#include "core/GameManager.h"
#include "flow/WarRequests.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/hud/TutorialPageData.h"
#include "narrative/records/hud/TutorialPanelData.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "saves/Bookmark.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/story/choices/PageCounters.h"
#include "ui/story/choices/TemplateTutorialPage.h"
#include "util/Log.h"
#include "util/SContentCreator.h"

#include <algorithm>

static const ComponentClass<TutorialPanel> registration;
static const PanelClass<TutorialPanel> slot;

void TutorialPanel::Describe(Description<TutorialPanel>& description) {
    using Self = TutorialPanel;
    description.Inherits<CenterPanel>()
        .Fields<&Self::container, &Self::title, &Self::backButton, &Self::nextButton, &Self::doneButton,
                &Self::pageCounters, &Self::templateTutorialPage, &Self::pageContainer>()
        .Operations<&Self::IncrementPageIndex, &Self::ReadOn>();
}

void TutorialPanel::OnCreated() {
    CenterPanel::OnCreated();
    FunctionRegistry::Register(this, "SetupAndShowTutorialPanel", &TutorialPanel::SetupAndShowTutorialPanel,
                               {Means::Record("TutorialPanel")});
    onHide.Add(this, [] {
        if (!GameManager::IsChangingScene()) // another campaign was loaded: this one's letter stays open
            Bookmark::SetTutorial("");
    });
}

void TutorialPanel::OpenAgain() {
    const std::string nameInDatabase = Bookmark::Tutorial();
    if (!nameInDatabase.empty())
        SetupAndShowTutorialPanel(nameInDatabase);
}

void TutorialPanel::SetupAndShowTutorialPanel(const std::string& nameInDatabase) {
    const auto tutorial = ArticyDataManager::Find<TutorialPanelData>(nameInDatabase);
    if (!tutorial) {
        Log::Error("Cant find tutorial with name: " + nameInDatabase);
        return;
    }
    Setup(tutorial);
    Show();
    if (!WarRequests::IsFighting()) // the phase that begins anew opens it again
        Bookmark::SetTutorial(nameInDatabase);
}

void TutorialPanel::Setup(const std::string& nameInDatabase) {
    if (const auto tutorial = ArticyDataManager::Find<TutorialPanelData>(nameInDatabase))
        Setup(tutorial);
}

void TutorialPanel::Setup(const Ref<TutorialPanelData>& tutorialPanelData) {
    const TutorialPanelProperties& properties = tutorialPanelData->tutorialPanelProperties;
    StoryText::Show(title, properties.title);
    SContentCreator::RemoveAllInstances(*pageContainer, instantiatedPages);
    for (const std::string& name : properties.pages)
        if (const auto page = ArticyDataManager::Find<TutorialPageData>(name))
            SContentCreator::GetInstance(*templateTutorialPage, *pageContainer, instantiatedPages)
                .Setup(page->tutorialPageProperties);
    pageCounters->Setup(static_cast<int>(instantiatedPages.size()));
    ShowPage(0);
}

// Who has read it to its end begins anew; anybody else goes on.
void TutorialPanel::OnShown() {
    if (currentPageIndex > 0 && currentPageIndex + 1 == static_cast<int>(instantiatedPages.size()))
        ShowPage(0);
}

void TutorialPanel::IncrementPageIndex(int increment) {
    ShowPage(currentPageIndex + increment);
}

void TutorialPanel::ReadOn() {
    const int last = static_cast<int>(instantiatedPages.size()) - 1;
    if (last >= 0 &&
        instantiatedPages[static_cast<std::size_t>(currentPageIndex)]->Object().Get<ScrollView>()->ReadOn())
        return;
    if (currentPageIndex < last)
        ShowPage(currentPageIndex + 1);
    else
        OnCloseButtonClick();
}

// All pages have the height of the highest: the buttons below them stay under the finger.
void TutorialPanel::ShowPage(int index) {
    currentPageIndex = index;
    const int last = static_cast<int>(instantiatedPages.size()) - 1;
    float height = 0.0f;
    for (int i = 0; i <= last; ++i) {
        const Ref<TemplateTutorialPage>& page = instantiatedPages[static_cast<std::size_t>(i)];
        page->Object().SetActive(true);
        height = std::max(height, page->Object().Get<ScrollView>()->Content()->Height());
        page->Object().SetActive(i == index);
    }
    if (index <= last)
        instantiatedPages[static_cast<std::size_t>(index)]->Object().Get<ScrollView>()->SetVerticalPosition(
            1.0f);
    RectTransform::Of(*pageContainer).SetPreferredSize({RectTransform::unset, height});
    pageCounters->Fill(index + 1);
    backButton->SetActive(index > 0);
    nextButton->SetActive(index < last);
    doneButton->SetActive(index >= last); // whoever only ever presses "Next" gets out
    Focus()->OnPanelFocus(true);
}
