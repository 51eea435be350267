#include "ui/menus/SkipProloguePanel.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/CarouselChoiceOptionData.h"
#include "narrative/records/choices/CarouselChoicePageData.h"
#include "narrative/records/choices/PagedDecisionPanelData.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/menus/TemplateSkipPrologueOption.h"
#include "ui/screens/SaveGameVisualPanel.h"
#include "util/Log.h"
#include "util/SContentCreator.h"

#include <ranges>
#include <utility>

static const ComponentClass<SkipProloguePanel> registration;
static const PanelClass<SkipProloguePanel> slot;

static Ref<PagedDecisionPanelData> FindQuestions(const StoryPackData& storyPack) {
    return ArticyDataManager::Find<PagedDecisionPanelData>(
        storyPack.storyPackConfigurationProperties.prologueSkip);
}

void SkipProloguePanel::Describe(Description<SkipProloguePanel>& description) {
    description.Inherits<PopupPanel>()
        .Fields<&SkipProloguePanel::templateOption, &SkipProloguePanel::optionsContainer>()
        .Operations<&SkipProloguePanel::OnConfirmClick>();
}

bool SkipProloguePanel::HasQuestions(const StoryPackData& storyPack) {
    return static_cast<bool>(FindQuestions(storyPack));
}

// The story lists the last question first.
void SkipProloguePanel::Setup(Callback onFinished, Callback onCanceled, Callback onArchetypesConfirmed) {
    onStartStoryFlowFinished = std::move(onFinished);
    onStartStoryFlowCanceled = std::move(onCanceled);
    onArchetypeSelectionConfirmed = std::move(onArchetypesConfirmed);
    selectedOptions.clear();
    SContentCreator::RemoveAllInstances(*optionsContainer, instantiatedTemplates, true);
    const Ref<PagedDecisionPanelData> questions = FindQuestions(*ArticyDataManager::CurrentStoryPackData());
    if (!questions) {
        Log::Error("The current story pack has no questions for those who skip its prologue.");
        onStartStoryFlowCanceled();
        return;
    }
    for (const std::string& name : std::views::reverse(questions->pagedDecisionPanelProperties.pages))
        if (const Ref<CarouselChoicePageData> page = ArticyDataManager::Find<CarouselChoicePageData>(name))
            SContentCreator::GetInstance(*templateOption, *optionsContainer, instantiatedTemplates)
                .Setup(*page);
    Show();
}

void SkipProloguePanel::Select(const Ref<CarouselChoiceOptionData>& option,
                               const Ref<CarouselChoiceOptionData>& replaced) {
    std::erase(selectedOptions, replaced);
    selectedOptions.push_back(option);
}

void SkipProloguePanel::OnCloseButtonClick() {
    if (!canvasGroup->IsInteractable())
        return;
    Hide();
    onStartStoryFlowCanceled();
}

void SkipProloguePanel::OnConfirmClick() {
    PlayerPrompt::AskAsTitle("Are you sure about your decisions?", [this] { BeginStory(); });
}

Sequence SkipProloguePanel::BeginStory() {
    canvasGroup->SetInteractable(false);
    for (const Ref<CarouselChoiceOptionData>& option : selectedOptions)
        if (!option->carouselChoiceOptionProperties.instruction.empty())
            ArticyLuaHelper::RunInstant(option->carouselChoiceOptionProperties.instruction);
    const Ref<StoryPackData> storyPack = ArticyDataManager::CurrentStoryPackData();
    storyPack->SetIsPrologueSkipped(true);

    const Ref<SaveGameVisualPanel> saving = Panels::Instance()->SaveGameVisualPanel();
    saving->Show();
    co_await Seconds(saving->GetShowDuration() + 1.0);
    if (onArchetypeSelectionConfirmed)
        onArchetypeSelectionConfirmed();
    PersistenceManager::Instance()->AutosaveWithSceneBuildIndexOverride(storyPack->SceneBuildIndex(), [this] {
        Hide();
        onStartStoryFlowFinished();
    });
}
