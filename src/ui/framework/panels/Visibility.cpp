#include "ui/framework/panels/Visibility.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Selectable.h"
#include "ui/framework/panels/PanelInterfaces.h"

bool IsWhollyVisible(const SceneObject& object) {
    constexpr float almostAll = 0.99f;
    for (const SceneObject* at = &object; at; at = at->Parent())
        if (const CanvasGroup* group = at->Get<CanvasGroup>(); group && group->Opacity() < almostAll)
            return false;
    return true;
}

bool IsOpen(const SceneObject& part) {
    if (!part.IsActiveInTree())
        return false;
    for (const SceneObject* at = &part; at; at = at->Parent())
        for (const Component* component : at->Components())
            if (const auto* panel = dynamic_cast<const IUIPanel*>(component))
                return panel->IsShowing();
    return true;
}

void SetUsable(Selectable& control, bool isUsable) {
    control.SetInteractable(isUsable);
    control.Object().Get<CanvasGroup>()->SetOpacity(isUsable ? 1.0f : 0.5f);
}
