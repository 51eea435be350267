#include "war/ui/TemplateWarPip.h"

#include "platform/scene/Description.h"

static const ComponentClass<TemplateWarPip> registration("TemplateWarPip");

void TemplateWarPip::Describe(Description<TemplateWarPip>& description) {
    description.Field("filling", &TemplateWarPip::filling);
}

void TemplateWarPip::SetFilled(bool isFilled) {
    filling->SetActive(isFilled);
}
