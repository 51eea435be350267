#include "war/ui/WarEdgePanel.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/PanelMotion.h"

void WarEdgePanel::Describe(Description<WarEdgePanel>& description) {
    description.Fields<&WarEdgePanel::hiddenBy, &WarEdgePanel::animationSettings>();
}

void WarEdgePanel::OnCreated() {
    WarMapPanel::OnCreated();
    RectTransform& rect = RectTransform::Of(Object());
    place = rect.AnchoredPosition();
    rect.SetAnchoredPosition(place + hiddenBy);
    PanelMotion::SetVisible(Object().Get<CanvasGroup>(), false);
}

void WarEdgePanel::Show() {
    isShowing = true;
    Slide(true);
}

void WarEdgePanel::Hide() {
    isShowing = false;
    Slide(false);
}

void WarEdgePanel::Slide(bool isIn) {
    const Ref<RectTransform> rect = &RectTransform::Of(Object());
    const glm::vec2 to = isIn ? place : place + hiddenBy;
    PanelMotion::Fade(Object().Get<CanvasGroup>(), isIn, animationSettings);
    if (hiddenBy.x != 0.0f)
        Tween::SlideX(rect, to.x, animationSettings);
    if (hiddenBy.y != 0.0f)
        Tween::SlideY(rect, to.y, animationSettings);
}
