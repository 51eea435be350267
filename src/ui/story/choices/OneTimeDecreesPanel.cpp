#include "ui/story/choices/OneTimeDecreesPanel.h"

#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/DecreeData.h"
#include "narrative/records/choices/OneTimeDecreesPanelData.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/story/choices/DecreeDetailsPage.h"
#include "ui/story/choices/DecreeListPage.h"
#include "ui/story/choices/PageCounters.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <algorithm>

static const ComponentClass<OneTimeDecreesPanel> registration;
static const PanelClass<OneTimeDecreesPanel> slot;

static constexpr float lockedOpacity = 0.25f;

void OneTimeDecreesPanel::Describe(Description<OneTimeDecreesPanel>& description) {
    using Self = OneTimeDecreesPanel;
    description.Inherits<ChoicesPanel>()
        .Fields<&Self::title, &Self::description, &Self::decreesListContainerCanvasGroup,
                &Self::decreeListPage, &Self::decreeDetailsPage, &Self::pageCounters, &Self::finishButton>()
        .Operations<&Self::OnFinishButtonClick>();
}

void OneTimeDecreesPanel::OnCreated() {
    ChoicesPanel::OnCreated();
    FunctionRegistry::Register(this, "ShowOneTimeDecreesPanel", &OneTimeDecreesPanel::ShowOneTimeDecreesPanel,
                               {Means::Record("OneTimeDecreesPanel")});
    FunctionRegistry::Register(this, "EnactDecree", &OneTimeDecreesPanel::EnactDecree,
                               {Means::Record("Decree")});
    decreeListPage->onDecreeClick.Add(this, &OneTimeDecreesPanel::ShowDecreeDetails);
    decreeDetailsPage->onPutBack.Add(this, &OneTimeDecreesPanel::ShowDecreeList);
    decreeDetailsPage->onSignConfirmed.Add(this, &OneTimeDecreesPanel::OnSignConfirmed);
}

void OneTimeDecreesPanel::ShowOneTimeDecreesPanel(const std::string& nameInDatabase) {
    if (const auto data = ArticyDataManager::Find<OneTimeDecreesPanelData>(nameInDatabase))
        Setup(data);
    else
        Log::Error("Cant find One-Time Decrees Panel with name: " + nameInDatabase);
}

void OneTimeDecreesPanel::Setup(const Ref<OneTimeDecreesPanelData>& oneTimeDecreesPanelData) {
    const OneTimeDecreesPanelProperties& properties = oneTimeDecreesPanelData->oneTimeDecreesPanelProperties;
    const Ref<Folder> folder = MakeShared<Folder>();
    folder->data = oneTimeDecreesPanelData;
    folder->followUp = {properties.pagedDecisionPanelOnFinish, properties.conversationOnFinish};
    Begin(folder, false);
}

Ref<OneTimeDecreesPanel::Folder> OneTimeDecreesPanel::CurrentFolder() const {
    return RefCast<Folder>(CurrentRun());
}

void OneTimeDecreesPanel::Open() {
    const OneTimeDecreesPanelProperties& properties = CurrentFolder()->data->oneTimeDecreesPanelProperties;
    StoryText::Show(title, properties.title);
    StoryText::Show(description, properties.subtitle);
    pageCounters->Setup(properties.maxNumberOfEnactedDecrees);
    decreesListContainerCanvasGroup->SetOpacity(1.0f);
    decreesListContainerCanvasGroup->SetInteractable(true);
    if (CurrentFolder()->enactedDecreeCount > 0)
        ShowCount();
    Show();
    ShowDecreeList();
}

void OneTimeDecreesPanel::ShowDecreeList() {
    auto decrees = DecreeListPage::FindDecreesOf(CurrentFolder()->data->nameInDatabase);
    std::erase_if(decrees, [](const Ref<DecreeData>& decree) { return !decree->IsEnabled(); });
    decreeListPage->Setup(decrees);
    decreeListPage->ShowOpen(nullptr);
    decreeDetailsPage->Hide();
    finishButton->SetActive(true);
    Focus()->TakeFocusAt(decreeListPage->FindLastOpen());
}

void OneTimeDecreesPanel::ShowDecreeDetails(Ref<DecreeData> decreeData) {
    decreeDetailsPage->Setup(decreeData);
    decreeListPage->ShowOpen(decreeData);
    finishButton->SetActive(false);
    Focus()->OnPanelFocus(true);
}

// --- signing

void OneTimeDecreesPanel::OnSignConfirmed(Ref<DecreeData> signedDecreeData) {
    if (!signedDecreeData->Enact())
        return;
    int& count = CurrentFolder()->enactedDecreeCount;
    count =
        std::min(count + 1, CurrentFolder()->data->oneTimeDecreesPanelProperties.maxNumberOfEnactedDecrees);
    ShowCount();
    ShowDecreeList();
    decreeListPage->Stamp(signedDecreeData);
}

// The last signature closes the list.
void OneTimeDecreesPanel::ShowCount() {
    const int count = CurrentFolder()->enactedDecreeCount;
    const bool isFull =
        count == CurrentFolder()->data->oneTimeDecreesPanelProperties.maxNumberOfEnactedDecrees;
    decreesListContainerCanvasGroup->SetOpacity(isFull ? lockedOpacity : 1.0f);
    decreesListContainerCanvasGroup->SetInteractable(!isFull);
    pageCounters->Fill(count);
}

void OneTimeDecreesPanel::OnFinishButtonClick() {
    AskToFinish("Are you sure you are done with the decrees you want to enact?");
}

void OneTimeDecreesPanel::OnChosen() {
    Managers::Instance()->GameFlowManager()->EvaluateCurrentStep();
}

void OneTimeDecreesPanel::EnactDecree(const std::string& nameInDatabase) {
    const Ref<DecreeData> decree = ArticyDataManager::Find<DecreeData>(nameInDatabase);
    if (!decree) {
        Log::Error("Can't find degree with name " + nameInDatabase + ".");
        return;
    }
    StoryFlow::Current()->EnactAtFragmentEnd([decree] { return decree->Enact(); });
}
