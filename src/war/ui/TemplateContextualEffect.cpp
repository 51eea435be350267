#include "war/ui/TemplateContextualEffect.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StringExtensions.h"

static const ComponentClass<TemplateContextualEffect> registration;

void TemplateContextualEffect::Describe(Description<TemplateContextualEffect>& description) {
    description.Fields<&TemplateContextualEffect::effectNameText,
                       &TemplateContextualEffect::effectDescriptionText>();
}

void TemplateContextualEffect::Setup(const std::string& name, const std::string& effects) {
    effectNameText->SetText(StringExtensions::ToVariableFormatted(name));
    effectDescriptionText->SetText(StringExtensions::ToVariableFormatted(effects));
}
