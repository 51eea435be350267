#include "ui/hud/connections/TemplateCompositionGroup.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/connections/TemplateCompositionGroupElement.h"
#include "util/SContentCreator.h"

static const ComponentClass<TemplateCompositionGroup> registration;

void TemplateCompositionGroup::Describe(Description<TemplateCompositionGroup>& description) {
    description.Fields<&TemplateCompositionGroup::groupName,
                       &TemplateCompositionGroup::templateCompositionGroupElement,
                       &TemplateCompositionGroup::elementsContainer>();
}

void TemplateCompositionGroup::Setup(const CompositionProperties::CompositionGroup& group) {
    groupName->SetText(StringExtensions::ToVariableFormatted(group.groupName));
    SContentCreator::RemoveAllInstances(*elementsContainer, instantiatedElements);
    for (const CompositionProperties::CompositionGroupElement& element : group.groupElements)
        SContentCreator::GetInstance(*templateCompositionGroupElement, *elementsContainer,
                                     instantiatedElements)
            .Setup(element);
}
