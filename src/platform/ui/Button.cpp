#include "platform/ui/Button.h"

#include "platform/input/Control.h"
#include "platform/input/Input.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Time.h"
#include "platform/ui/Pointer.h"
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

// Who presses sooner than anybody can read meant what was there before, and who presses on and on reads
// nothing.
void Button::OnSubmit() {
    if (IsRead())
        return Click();
    unreadAt = Time::Seconds();
    if (ScrollView* list = Object().GetInParents<ScrollView>(); list && !list->ShowsWhole(Object()))
        list->BringIntoView(Object());
}

bool Button::IsRead() const {
    constexpr double secondsToRead = 0.5;
    return !decides || Time::Seconds() - unreadAt >= secondsToRead;
}

// Neither faded out nor scrolled away, nor under a menu or another panel.
bool Button::IsSeen() const {
    const RectTransform& rect = RectTransform::Of(Object());
    const ScrollView* list = Object().GetInParents<ScrollView>();
    if (Surroundings::Of(rect).Below(rect).opacity == 0.0f || (list && !list->ShowsWhole(Object())))
        return false;
    SceneObject& place = list ? list->Object() : Object();
    const SceneObject* top = Pointer::InterfaceAt(RectTransform::Of(place).WorldArea().Center());
    return top && top->IsBelow(place);
}

void Button::OnSwitchedOn() {
    Selectable::OnSwitchedOn();
    unreadAt = Time::Seconds();
}

void Button::OnFrame() {
    if (!decides)
        return Selectable::OnFrame(); // the last call
    const bool isLetGo = Input::WasReleased(Control::MouseLeft) || Input::WasReleased(Control::TouchPress) ||
                         Input::WasReleased(Control::PenPress);
    if (!IsSeen() || (isLetGo && !IsRead())) // wherever that was
        unreadAt = Time::Seconds();
}
