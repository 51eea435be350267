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

#include <algorithm>

static const ComponentClass<Button> registration;

// With whatever goes on in a story or picks an answer.
static bool IsAnythingPressed() {
    constexpr Control controls[] = {Control::MouseLeft,  Control::TouchPress,  Control::PenPress,
                                    Control::Enter,      Control::KeypadEnter, Control::Space,
                                    Control::SouthButton};
    return std::ranges::any_of(controls, [](Control control) {
        return (Input::IsHeld(control) && !Input::IsResting(control)) || Input::WasReleased(control);
    });
}

void Button::Describe(Description<Button>& description) {
    description.Inherits<Selectable>()
        .Fields<&Button::decides>()
        .Operations<&Button::Click>()
        .Events<&Button::onClick>();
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
    if (IsRead())
        return Click();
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

// Who presses sooner than anybody can read meant what was there before, and who presses on and on, wherever
// that is, reads nothing.
void Button::OnFrame() {
    if (!decides)
        return Selectable::OnFrame(); // the last call
    if (!IsSeen() || (!IsRead() && (IsPressed() || IsAnythingPressed())))
        unreadAt = Time::Seconds();
}
