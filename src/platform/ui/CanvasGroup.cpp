#include "platform/ui/CanvasGroup.h"

#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Selectable.h"

static const ComponentClass<CanvasGroup> registration("CanvasGroup");

namespace {

// Whether every group from here up says yes.
bool AllAgree(const SceneObject& object, bool (CanvasGroup::*question)() const) {
    for (const SceneObject* at = &object; at; at = at->Parent())
        if (const auto* group = at->Get<CanvasGroup>(); group && group->IsEnabled() && !(group->*question)())
            return false;
    return true;
}

} // namespace

void CanvasGroup::Describe(Description<CanvasGroup>& description) {
    description.Field("opacity", &CanvasGroup::opacity)
        .Field("interactable", &CanvasGroup::isInteractable)
        .Field("blocksRaycasts", &CanvasGroup::blocksRaycasts);
}

void CanvasGroup::SetInteractable(bool value) {
    if (isInteractable == value)
        return;
    isInteractable = value;
    Selectable::RefreshAll();
}

float CanvasGroup::OpacityAt(const SceneObject& object) {
    float opacity = 1.0f;
    for (const SceneObject* at = &object; at; at = at->Parent())
        if (const auto* group = at->Get<CanvasGroup>(); group && group->IsEnabled())
            opacity *= group->opacity;
    return opacity;
}

bool CanvasGroup::IsInteractableAt(const SceneObject& object) {
    return AllAgree(object, &CanvasGroup::IsInteractable);
}

bool CanvasGroup::BlocksRaycastsAt(const SceneObject& object) {
    return AllAgree(object, &CanvasGroup::BlocksRaycasts);
}

void CanvasGroup::OnSwitchedOn() {
    RectTransform::Of(Object()).SwitchedOn().group = this;
    Selectable::RefreshAll();
}

void CanvasGroup::OnSwitchedOff() {
    RectTransform::Of(Object()).SwitchedOn().group = nullptr;
    Selectable::RefreshAll();
}
