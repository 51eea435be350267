#include "ui/story/opening/LoadArchetypePanel.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "saves/SaveFile.h"
#include "ui/framework/panels/Panels.h"
#include "ui/story/opening/ArchetypeSelectionPanel.h"
#include "ui/story/opening/CarriedChoices.h"
#include "ui/story/opening/TemplateLoadArchetypeSlot.h"
#include "util/SContentCreator.h"

static const ComponentClass<LoadArchetypePanel> registration;
static const PanelClass<LoadArchetypePanel> slot;

void LoadArchetypePanel::Describe(Description<LoadArchetypePanel>& description) {
    using Self = LoadArchetypePanel;
    description.Inherits<PopupPanel>()
        .Fields<&Self::archetypeSlotsContainer, &Self::archetypeSlotTemplate, &Self::confirmButton>()
        .Operations<&Self::OnConfirmSaveFileSelection>();
}

void LoadArchetypePanel::Setup() {
    SContentCreator::RemoveAllInstances(*archetypeSlotsContainer, instantiatedArchetypeSlots);
    for (const Ref<SaveFile>& saveFile :
         CarriedChoices::FindSaves(*ArticyDataManager::CurrentStoryPackData()))
        SContentCreator::GetInstance(*archetypeSlotTemplate, *archetypeSlotsContainer,
                                     instantiatedArchetypeSlots)
            .Setup(saveFile);
    SetSelectedSaveFile(nullptr);
    if (!instantiatedArchetypeSlots.empty())
        Show();
}

void LoadArchetypePanel::SetSelectedSaveFile(const Ref<SaveFile>& saveFile) {
    selectedSaveFile = saveFile;
    confirmButton->SetInteractable(static_cast<bool>(saveFile));
}

void LoadArchetypePanel::OnCloseButtonClick() {
    SetSelectedSaveFile(nullptr);
    Hide();
}

void LoadArchetypePanel::OnConfirmSaveFileSelection() {
    if (!selectedSaveFile)
        return;
    CarriedChoices::Ask([this, choices = CarriedChoices::Read(*selectedSaveFile)] {
        Hide();
        Panels::Instance()->ArchetypeSelectionPanel()->Select([choices] { CarriedChoices::Apply(choices); });
    });
}
