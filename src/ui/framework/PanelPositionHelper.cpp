#include "ui/framework/PanelPositionHelper.h"

#include "platform/graphics/Camera.h"
#include "platform/ui/RectTransform.h"

void PanelPositionHelper::ShowOnTransform(RectTransform& panel, const Transform& target, glm::vec2 offset) {
    ShowOnPosition(panel, target.Position(), offset);
}

void PanelPositionHelper::ShowOnPosition(RectTransform& panel, const glm::vec3& targetPosition,
                                         glm::vec2 offset) {
    const Camera* camera = Camera::Main();
    const RectTransform* parent = panel.ParentRect();
    if (!camera || !parent)
        return;
    const glm::vec3 screenPoint = camera->ToScreen(targetPosition + glm::vec3(offset, 0.0f));
    panel.SetLocalPosition(glm::vec3(parent->FromScreen(screenPoint), 0.0f));
}
