#include "platform/ui/CanvasGroup.h"

#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Selectable.h"

static const ComponentClass<CanvasGroup> registration;

void CanvasGroup::Describe(Description<CanvasGroup>& description) {
    description.Fields<&CanvasGroup::opacity>()
        .Field("interactable", &CanvasGroup::isInteractable)
        .Fields<&CanvasGroup::blocksRaycasts>();
}

void CanvasGroup::SetInteractable(bool value) {
    if (isInteractable == value)
        return;
    isInteractable = value;
    Selectable::RefreshAll();
}

bool CanvasGroup::IsInteractableAt(const SceneObject& object) {
    for (const SceneObject* at = &object; at; at = at->Parent())
        if (const auto* group = at->Get<CanvasGroup>(); group && group->IsEnabled() && !group->isInteractable)
            return false;
    return true;
}

void CanvasGroup::OnSwitchedOn() {
    RectTransform::Of(Object()).SwitchedOn().group = this;
    if (!isInteractable)
        Selectable::RefreshAll();
}

void CanvasGroup::OnSwitchedOff() {
    RectTransform::Of(Object()).SwitchedOn().group = nullptr;
    if (!isInteractable)
        Selectable::RefreshAll();
}
