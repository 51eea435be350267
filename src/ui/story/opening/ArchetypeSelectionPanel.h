#pragma once

#include "platform/scene/Sequence.h"
#include "ui/framework/panels/PopupPanel.h"

#include <functional>
#include <string>
#include <vector>

class StoryPackData;
class TemplateArchetypeSlot;
class Text;

// Chooses who the leaders of skipped stories were: one of each story's archetypes, or the player's own from a
// finished campaign. Just one of the callbacks runs.
class ArchetypeSelectionPanel : public PopupPanel {
public:
    static void Describe(Description<ArchetypeSelectionPanel>& description);

    void Setup(bool isPrologueSkipped, std::function<void()> onFinished, std::function<void()> onCancelled);
    // For the story that is asked about now; then it asks about the next one.
    void Select(std::function<void()> apply);
    void LoadArchetypeFromSaveFiles();
    void OnCloseButtonClick() override;

protected:
    void OnFrame() override;

private:
    void ShowNext();
    Sequence GiveUp();
    void Finish();
    void ApplySelections();
    Sequence Begin();

    Ref<Text> title;
    Ref<SceneObject> archetypeSlotsContainer;
    Ref<TemplateArchetypeSlot> archetypeSlotTemplate;
    Ref<TemplateArchetypeSlot> loadArchetypeSlot;
    std::vector<Ref<TemplateArchetypeSlot>> instantiatedArchetypeSlots;

    std::vector<Ref<StoryPackData>> skippedStoryPacks;
    std::vector<std::function<void()>> selections; // of the first of them
    Ref<StoryPackData> initialStoryPackData;       // the one that is to begin
    bool isPrologueSkipped = false;
    std::function<void()> onStartStoryFlowFinished;
    std::function<void()> onStartStoryFlowCanceled;
};
