#include "ui/framework/texts/TemplateInfoText.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StringExtensions.h"

static const ComponentClass<TemplateInfoText> registration;

void TemplateInfoText::Describe(Description<TemplateInfoText>& description) {
    description.Fields<&TemplateInfoText::infoTitleText, &TemplateInfoText::infoValueText,
                       &TemplateInfoText::separator>();
}

void TemplateInfoText::Setup(const std::string& title, const Color& valueColor, const std::string& value,
                             bool hasSeparator) {
    infoTitleText->SetText(StringExtensions::ToVariableFormatted(title) + ":");
    infoValueText->SetText(StringExtensions::ToVariableFormatted(value));
    infoValueText->SetColor(valueColor);
    separator->SetActive(hasSeparator);
}
