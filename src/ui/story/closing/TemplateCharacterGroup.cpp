#include "ui/story/closing/TemplateCharacterGroup.h"

#include "narrative/records/people/CompassCharacterGroupData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/story/closing/CompassPanel.h"
#include "ui/story/closing/SummaryPanel.h"

static const ComponentClass<TemplateCharacterGroup> registration;

void TemplateCharacterGroup::Describe(Description<TemplateCharacterGroup>& description) {
    description.Fields<&TemplateCharacterGroup::characterGroupTitle, &TemplateCharacterGroup::toggle>()
        .Operations<&TemplateCharacterGroup::OnCharacterGroupValueChanged>();
}

void TemplateCharacterGroup::Setup(const Ref<CompassCharacterGroupData>& compassCharacterGroupData) {
    currentCompassCharacterGroupData = compassCharacterGroupData;
    StoryText::Show(characterGroupTitle,
                    compassCharacterGroupData->compassCharacterGroupProperties.groupTitle);
    toggle->SetValueSilently(true); // a new compass shows everybody
}

void TemplateCharacterGroup::OnCharacterGroupValueChanged(bool state) {
    Panels::Instance()->SummaryPanel()->GetCompassPanel()->OnCharacterGroupValueChanged(
        state, currentCompassCharacterGroupData);
}
