#include "platform/ui/ClickArea.h"

#include "platform/scene/Description.h"

static const ComponentClass<ClickArea> registration("ClickArea");

void ClickArea::Describe(Description<ClickArea>& description) {
    description.Event("onClick", &ClickArea::onClick);
}

void ClickArea::OnPointerClick(const PointerEvent& event) {
    if (event.button == PointerButton::Left)
        onClick.Raise();
}
