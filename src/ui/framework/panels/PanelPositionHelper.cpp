#include "ui/framework/panels/PanelPositionHelper.h"

#include "platform/graphics/Camera.h"
#include "platform/ui/RectTransform.h"

#include <glm/common.hpp>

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

void PanelPositionHelper::ShowOnPositions(const RectTransform& holder,
                                          const std::vector<Placement>& placements) {
    const Camera* camera = Camera::Main();
    if (!camera || placements.empty())
        return;
    const glm::vec2 size = holder.Size();
    const glm::vec2 origin = holder.FromScreen({0.0f, 0.0f});
    const glm::vec2 right = holder.FromScreen({1.0f, 0.0f}) - origin;
    const glm::vec2 up = holder.FromScreen({0.0f, 1.0f}) - origin;
    for (const auto& [panel, position] : placements) {
        const glm::vec3 seen = camera->ToScreen(position);
        const glm::vec2 anchor = glm::mix(panel->AnchorMinimum(), panel->AnchorMaximum(), panel->Pivot());
        panel->SetAnchoredPosition(origin + seen.x * right + seen.y * up - size * (anchor - holder.Pivot()));
    }
}
