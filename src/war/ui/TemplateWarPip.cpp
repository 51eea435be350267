#include "war/ui/TemplateWarPip.h"

#include "platform/scene/Description.h"

static const ComponentClass<TemplateWarPip> registration;

void TemplateWarPip::Describe(Description<TemplateWarPip>& description) {
    description.Fields<&TemplateWarPip::filling>();
}

void TemplateWarPip::SetFilled(bool isFilled) {
    filling->SetActive(isFilled);
}
