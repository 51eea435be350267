#include "platform/ui/Button.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Time.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Surroundings.h"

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

// Who presses sooner than anybody can read meant what was there before.
void Button::OnSubmit() {
    constexpr double secondsToRead = 0.6;
    if (!decides || Time::Seconds() - unseenAt >= secondsToRead)
        return Click();
    if (ScrollView* list = Object().GetInParents<ScrollView>(); list && !list->ShowsWhole(Object()))
        list->BringIntoView(Object());
}

bool Button::IsSeen() const {
    const RectTransform& rect = RectTransform::Of(Object());
    const ScrollView* list = Object().GetInParents<ScrollView>();
    return Surroundings::Of(rect).Below(rect).opacity > 0.0f && (!list || list->ShowsWhole(Object()));
}

void Button::OnSwitchedOn() {
    Selectable::OnSwitchedOn();
    unseenAt = Time::Seconds();
}

void Button::OnFrame() {
    if (!decides)
        return Selectable::OnFrame(); // the last call
    if (!IsSeen())
        unseenAt = Time::Seconds();
}
