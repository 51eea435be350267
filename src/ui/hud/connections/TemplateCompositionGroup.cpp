#include "ui/hud/connections/TemplateCompositionGroup.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/connections/TemplateCompositionGroupElement.h"
#include "util/SContentCreator.h"

static const ComponentClass<TemplateCompositionGroup> registration("TemplateCompositionGroup");

void TemplateCompositionGroup::Describe(Description<TemplateCompositionGroup>& description) {
    description.Field("groupName", &TemplateCompositionGroup::groupName)
        .Field("templateCompositionGroupElement", &TemplateCompositionGroup::templateCompositionGroupElement)
        .Field("elementsContainer", &TemplateCompositionGroup::elementsContainer);
}

void TemplateCompositionGroup::Setup(const CompositionProperties::CompositionGroup& group) {
    groupName->SetText(StringExtensions::ToVariableFormatted(group.groupName));
    SContentCreator::RemoveAllInstances(*elementsContainer, instantiatedElements);
    for (const CompositionProperties::CompositionGroupElement& element : group.groupElements)
        SContentCreator::GetInstance(*templateCompositionGroupElement, *elementsContainer,
                                     instantiatedElements)
            .Setup(element);
}
