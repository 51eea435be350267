#include "ui/menus/TemplateCreditsSection.h"

#include "platform/ui/Text.h"

static const ComponentClass<TemplateCreditsSection> registration;

void TemplateCreditsSection::Describe(Description<TemplateCreditsSection>& description) {
    description.Fields<&TemplateCreditsSection::title, &TemplateCreditsSection::lines>();
}

void TemplateCreditsSection::Setup(const Credits::Section& section) {
    title->SetText(section.title);
    std::string text;
    for (const std::string& line : section.lines)
        text += (text.empty() ? "" : "\n") + line;
    lines->SetText(text);
}
