#include "ui/framework/panels/PanelMotion.h"

#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"

void PanelMotion::SetVisible(const Ref<CanvasGroup>& group, bool isVisible) {
    group->SetInteractable(isVisible);
    group->SetBlocksRaycasts(isVisible);
    group->SetOpacity(isVisible ? 1.0f : 0.0f);
}

void PanelMotion::Fade(const Ref<CanvasGroup>& group, bool isIn, const AnimationSettings& settings) {
    group->SetInteractable(isIn);
    group->SetBlocksRaycasts(isIn);
    Tween::Fade(group, isIn ? 1.0f : 0.0f, settings);
}

void PanelMotion::FadeAndGrow(const Ref<RectTransform>& sheet, const Ref<CanvasGroup>& group, bool isIn,
                              const AnimationSettings& settings) {
    Fade(group, isIn, settings);
    Tween::Scale(sheet, glm::vec3(isIn ? 1.0f : 0.0f), settings);
}
