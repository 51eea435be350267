#include "ui/story/opening/ArchetypeSelectionPanel.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/people/ArchetypeData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Text.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/focus/GamepadScrollable.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/SkipProloguePanel.h"
#include "ui/screens/SaveGameVisualPanel.h"
#include "ui/story/opening/LoadArchetypePanel.h"
#include "ui/story/opening/TemplateArchetypeSlot.h"
#include "util/Log.h"
#include "util/SContentCreator.h"

#include <algorithm>
#include <utility>

static const ComponentClass<ArchetypeSelectionPanel> registration;
static const PanelClass<ArchetypeSelectionPanel> slot;

void ArchetypeSelectionPanel::Describe(Description<ArchetypeSelectionPanel>& description) {
    using Self = ArchetypeSelectionPanel;
    description.Inherits<PopupPanel>()
        .Fields<&Self::title, &Self::archetypeSlotsContainer, &Self::archetypeSlotTemplate,
                &Self::loadArchetypeSlot>();
}

static std::vector<Ref<StoryPackData>> FindUnfinishedBefore(const StoryPackData& storyPack) {
    const auto indexOf = [](const StoryPackData& pack) {
        return pack.storyPackConfigurationProperties.storyPackIndex;
    };
    std::vector<Ref<StoryPackData>> skipped = ArticyDataManager::StoryPackData();
    std::erase_if(skipped, [&](const Ref<StoryPackData>& pack) {
        return indexOf(*pack) >= indexOf(storyPack) || pack->IsFinished();
    });
    return skipped;
}

void ArchetypeSelectionPanel::Setup(bool isWithoutPrologue, std::function<void()> onFinished,
                                    std::function<void()> onCancelled) {
    isPrologueSkipped = isWithoutPrologue;
    onStartStoryFlowFinished = std::move(onFinished);
    onStartStoryFlowCanceled = std::move(onCancelled);
    initialStoryPackData = ArticyDataManager::CurrentStoryPackData();
    skippedStoryPacks = FindUnfinishedBefore(*initialStoryPackData);
    selections.clear();
    if (!skippedStoryPacks.empty())
        ShowNext();
}

// The caller hides itself after it has asked.
Sequence ArchetypeSelectionPanel::GiveUp() {
    co_await NextFrame();
    OnCloseButtonClick();
}

void ArchetypeSelectionPanel::ShowNext() {
    const Ref<StoryPackData>& storyPack = skippedStoryPacks[selections.size()];
    ArticyDataManager::SetCurrentStoryPackData(storyPack);
    SContentCreator::RemoveAllInstances(*archetypeSlotsContainer, instantiatedArchetypeSlots);
    std::vector<Ref<ArchetypeData>> archetypes = ArticyDataManager::ArchetypesData();
    if (archetypes.empty()) {
        Log::Error("No archetypes found for the current story pack.");
        GiveUp();
        return;
    }
    const std::string& leader = storyPack->storyPackProperties.leaderName;
    const char* builtIn = storyPack->IsKastmoor() ? "Teodor Vashk" : "Ilmar Dovrek";
    title->SetText("Select an Archetype: " + (leader.empty() ? builtIn : leader));
    std::ranges::stable_sort(archetypes, {}, [](const Ref<ArchetypeData>& archetype) {
        return archetype->archetypeProperties.panelIndex;
    });
    for (const Ref<ArchetypeData>& archetype : archetypes)
        SContentCreator::GetInstance(*archetypeSlotTemplate, *archetypeSlotsContainer,
                                     instantiatedArchetypeSlots)
            .Setup(archetype, storyPack);
    loadArchetypeSlot->SetupDefaultSlotButton(storyPack);
    Show();
    Focus()->OnPanelFocus(true);
}

// The stick scrolls the card that is framed.
void ArchetypeSelectionPanel::OnFrame() {
    const SceneObject* framed = IsShowing() && Focus()->IsInFocus() ? Selection::Current() : nullptr;
    if (!framed)
        return;
    for (const Ref<TemplateArchetypeSlot>& card : instantiatedArchetypeSlots)
        for (GamepadScrollable* text : card->Object().GetInChildren<GamepadScrollable>())
            text->SetIsScrollingEnabled(framed->IsBelow(card->Object()));
}

void ArchetypeSelectionPanel::Select(std::function<void()> apply) {
    selections.push_back(std::move(apply));
    if (selections.size() < skippedStoryPacks.size())
        ShowNext();
    else
        Finish();
}

void ArchetypeSelectionPanel::LoadArchetypeFromSaveFiles() {
    Panels::Instance()->LoadArchetypePanel()->Setup();
}

void ArchetypeSelectionPanel::OnCloseButtonClick() {
    Hide();
    ArticyDataManager::SetCurrentStoryPackData(initialStoryPackData);
    onStartStoryFlowCanceled();
}

void ArchetypeSelectionPanel::Finish() {
    Hide();
    ArticyDataManager::SetCurrentStoryPackData(initialStoryPackData);
    if (isPrologueSkipped)
        Panels::Instance()->SkipProloguePanel()->Setup(onStartStoryFlowFinished, onStartStoryFlowCanceled,
                                                       [this] { ApplySelections(); });
    else
        Begin();
}

void ArchetypeSelectionPanel::ApplySelections() {
    for (const std::function<void()>& apply : selections)
        apply();
    for (const Ref<StoryPackData>& storyPack : skippedStoryPacks)
        storyPack->SetIsFinished(true);
}

// The next scene reads the saves anew: what was chosen has to stand there first.
Sequence ArchetypeSelectionPanel::Begin() {
    ApplySelections();
    if (const Ref<SaveGameVisualPanel> saving = Panels::Instance()->SaveGameVisualPanel()) {
        saving->Show();
        co_await Seconds(saving->GetShowDuration() + 1.0);
    }
    PersistenceManager::Instance()->AutosaveWithSceneBuildIndexOverride(
        initialStoryPackData->SceneBuildIndex(), onStartStoryFlowFinished);
}
