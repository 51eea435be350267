#include "ui/hud/connections/TemplateCompositionGroupElement.h"

#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/texts/StringExtensions.h"

static const ComponentClass<TemplateCompositionGroupElement> registration;

void TemplateCompositionGroupElement::Describe(Description<TemplateCompositionGroupElement>& description) {
    description
        .Fields<&TemplateCompositionGroupElement::elementIcon, &TemplateCompositionGroupElement::elementName,
                &TemplateCompositionGroupElement::elementValue>();
}

void TemplateCompositionGroupElement::Setup(const CompositionProperties::CompositionGroupElement& element) {
    StoryPicture::Show(elementIcon, StoryPicture::PathOf(element.elementIcon));
    elementName->SetText(StringExtensions::ToVariableFormatted(element.elementName));
    elementValue->SetText(std::to_string(element.elementValue));
}
