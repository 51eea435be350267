#include "platform/ui/Button.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/ScrollView.h"

static const ComponentClass<Button> registration("Button");

void Button::Describe(Description<Button>& description) {
    description.Inherits<Selectable>()
        .Field("decides", &Button::decides)
        .Operation("Click", &Button::Click)
        .Event("onClick", &Button::onClick);
}

void Button::Click() {
    if (CanInteract())
        onClick.Raise();
}

void Button::OnPointerClick(const PointerEvent& event) {
    if (event.button == PointerButton::Left)
        OnSubmit();
}

void Button::OnSubmit() {
    ScrollView* list = decides ? Object().GetInParents<ScrollView>() : nullptr;
    if (!list || !list->IsOnlyShown(Object()))
        Click();
}
