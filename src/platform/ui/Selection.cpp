#include "platform/ui/Selection.h"

#include "platform/input/Input.h"
#include "platform/ui/Dispatch.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Selectable.h"
#include "platform/ui/Toggle.h"
#include "platform/ui/ToggleGroup.h"

namespace {

Ref<SceneObject> selected;

bool IsScrolledAway() {
    const ScrollView* view = selected ? selected->GetInParents<ScrollView>() : nullptr;
    return view && !view->Shows(*selected);
}

// Nobody presses what has been scrolled away, or half of it: the first press only shows it.
bool IsFetched() {
    ScrollView* view = selected ? selected->GetInParents<ScrollView>() : nullptr;
    return view && view->BringIntoView(*selected);
}

// Who comes to a list of which one is chosen goes on from that one.
Selectable& WayInto(Selectable& control, const SceneObject& from) {
    const ToggleGroup* list = control.Object().GetInParents<ToggleGroup>();
    Toggle* chosen = list && !from.IsBelow(list->Object()) ? list->Active() : nullptr;
    return chosen && chosen->CanBeReached() ? *chosen : control;
}

} // namespace

SceneObject* Selection::Current() {
    return selected.Get();
}

void Selection::Select(SceneObject* object) {
    if (object && !object->IsActiveInTree())
        object = nullptr;
    if (selected.Get() == object)
        return;
    const Ref<SceneObject> before = std::exchange(selected, object);
    Dispatch<SelectionHandler>(before.Get(), [](SelectionHandler& handler) { handler.OnDeselect(); });
    // A listener may have chosen something else by now.
    if (object && selected.Get() == object)
        Dispatch<SelectionHandler>(object, [](SelectionHandler& handler) { handler.OnSelect(); });
}

bool Selection::IsShown() {
    const DeviceKind device = Input::LastUsed();
    return device == DeviceKind::Gamepad || device == DeviceKind::Keyboard;
}

void Selection::Submit() {
    if (IsFetched())
        return;
    Dispatch<SubmitHandler>(Current(), [](SubmitHandler& handler) { handler.OnSubmit(); });
}

void Selection::Navigate(Direction direction) {
    if (IsScrolledAway() && IsFetched())
        return;
    SceneObject* from = Current();
    bool isUsed = false;
    Dispatch<NavigationHandler>(from,
                                [&](NavigationHandler& handler) { isUsed |= handler.OnNavigate(direction); });
    if (isUsed || !from || from != Current())
        return;
    const auto* control = from->Get<Selectable>();
    if (Selectable* next = control ? control->Neighbour(direction) : nullptr)
        WayInto(*next, *from).Select();
}

void Selection::Reset() {
    selected = nullptr;
}
