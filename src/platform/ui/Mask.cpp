#include "platform/ui/Mask.h"

#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"

static const ComponentClass<Mask> registration;

void Mask::Describe(Description<Mask>&) {}

void Mask::OnSwitchedOn() {
    RectTransform::Of(Object()).SwitchedOn().mask = this;
}

void Mask::OnSwitchedOff() {
    RectTransform::Of(Object()).SwitchedOn().mask = nullptr;
}
