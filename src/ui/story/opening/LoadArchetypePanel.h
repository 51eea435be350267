#pragma once

#include "ui/framework/panels/PopupPanel.h"

#include <vector>

class Button;
class SaveFile;
class TemplateLoadArchetypeSlot;

// Takes the leader over from one of the player's finished campaigns.
class LoadArchetypePanel : public PopupPanel {
public:
    static void Describe(Description<LoadArchetypePanel>& description);

    // With those of the current story.
    void Setup();
    // None is possible.
    void SetSelectedSaveFile(const Ref<SaveFile>& saveFile);
    void OnConfirmSaveFileSelection();
    // Back to the archetypes.
    void OnCloseButtonClick() override;

private:
    Ref<SceneObject> archetypeSlotsContainer;
    Ref<TemplateLoadArchetypeSlot> archetypeSlotTemplate;
    Ref<Button> confirmButton;
    std::vector<Ref<TemplateLoadArchetypeSlot>> instantiatedArchetypeSlots;
    Ref<SaveFile> selectedSaveFile;
};
