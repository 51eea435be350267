#include "war/ui/TemplateContextualEffect.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StringExtensions.h"

static const ComponentClass<TemplateContextualEffect> registration("TemplateContextualEffect");

void TemplateContextualEffect::Describe(Description<TemplateContextualEffect>& description) {
    description.Field("effectNameText", &TemplateContextualEffect::effectNameText)
        .Field("effectDescriptionText", &TemplateContextualEffect::effectDescriptionText);
}

void TemplateContextualEffect::Setup(const std::string& name, const std::string& effects) {
    effectNameText->SetText(StringExtensions::ToVariableFormatted(name));
    effectDescriptionText->SetText(StringExtensions::ToVariableFormatted(effects));
}
