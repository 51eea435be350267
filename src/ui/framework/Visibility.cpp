#include "ui/framework/Visibility.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/CanvasGroup.h"

bool IsWhollyVisible(const SceneObject& object) {
    constexpr float almostAll = 0.99f;
    for (const SceneObject* at = &object; at; at = at->Parent())
        if (const CanvasGroup* group = at->Get<CanvasGroup>(); group && group->Opacity() < almostAll)
            return false;
    return true;
}
