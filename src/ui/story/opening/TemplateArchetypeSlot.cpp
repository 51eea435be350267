#include "ui/story/opening/TemplateArchetypeSlot.h"

#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/people/ArchetypeData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/panels/Visibility.h"
#include "ui/story/PortraitPanel.h"
#include "ui/story/opening/ArchetypeSelectionPanel.h"
#include "ui/story/opening/CarriedChoices.h"

static const ComponentClass<TemplateArchetypeSlot> registration;

void TemplateArchetypeSlot::Describe(Description<TemplateArchetypeSlot>& descriptionOfClass) {
    descriptionOfClass
        .Fields<&TemplateArchetypeSlot::title, &TemplateArchetypeSlot::subtitle,
                &TemplateArchetypeSlot::description, &TemplateArchetypeSlot::portrait,
                &TemplateArchetypeSlot::slotButton>()
        .Operations<&TemplateArchetypeSlot::OnSelectArchetypeButtonClick,
                    &TemplateArchetypeSlot::OnDefaultSlotButtonClick>();
}

void TemplateArchetypeSlot::Setup(const Ref<ArchetypeData>& archetype, const Ref<StoryPackData>& storyPack) {
    archetypeData = archetype;
    title->SetText(archetype->archetypeProperties.title);
    subtitle->SetText(archetype->archetypeProperties.subtitle);
    description->SetText(archetype->archetypeProperties.description);
    portrait->Setup(storyPack, archetype->archetypeProperties.variables, true);
}

void TemplateArchetypeSlot::SetupDefaultSlotButton(const Ref<StoryPackData>& storyPack) {
    const bool isAnyFinished = !CarriedChoices::FindSaves(*storyPack).empty();
    SetUsable(*slotButton, isAnyFinished);
    description->SetText(std::string(isAnyFinished ? "You can select" : "You need to have") +
                         " a completed " + storyPack->storyPackConfigurationProperties.engineSceneName +
                         " save to carry over your choices into the next story.");
}

void TemplateArchetypeSlot::OnSelectArchetypeButtonClick() {
    CarriedChoices::Ask([variables = archetypeData->archetypeProperties.variables] {
        Panels::Instance()->ArchetypeSelectionPanel()->Select(
            [variables] { ArticyLuaHelper::RunInstant(variables); });
    });
}

void TemplateArchetypeSlot::OnDefaultSlotButtonClick() {
    Panels::Instance()->ArchetypeSelectionPanel()->LoadArchetypeFromSaveFiles();
}
