#include "platform/ui/Selection.h"

#include "platform/input/Input.h"
#include "platform/ui/Dispatch.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Selectable.h"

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
        next->Select();
}

void Selection::Reset() {
    selected = nullptr;
}
