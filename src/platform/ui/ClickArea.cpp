#include "platform/ui/ClickArea.h"

#include "platform/scene/Description.h"

static const ComponentClass<ClickArea> registration;

void ClickArea::Describe(Description<ClickArea>& description) {
    description.Events<&ClickArea::onClick>();
}

void ClickArea::OnPointerClick(const PointerEvent& event) {
    if (event.button == PointerButton::Left)
        onClick.Raise();
}
