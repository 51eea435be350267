#include "platform/ui/Button.h"

#include "platform/scene/Description.h"

static const ComponentClass<Button> registration("Button");

void Button::Describe(Description<Button>& description) {
    description.Inherits<Selectable>().Operation("Click", &Button::Click).Event("onClick", &Button::onClick);
}

void Button::Click() {
    if (CanInteract())
        onClick.Raise();
}

void Button::OnPointerClick(const PointerEvent& event) {
    if (event.button == PointerButton::Left)
        Click();
}
