#include "ui/menus/MenuAnimation.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/PanelMotion.h"

static const ComponentClass<MenuAnimation> registration;

void MenuAnimation::Describe(Description<MenuAnimation>& description) {
    description.Fields<&MenuAnimation::animationSettings>();
}

void MenuAnimation::OnCreated() {
    panelRect = &RectTransform::Of(Object());
    canvasGroup = Object().Get<CanvasGroup>();
    PanelMotion::SetVisible(canvasGroup, false);
    panelRect->SetAnchoredPosition({0.0f, panelRect->Height()});
}

void MenuAnimation::Move(bool isWanted) {
    if (isShowing == isWanted)
        return;
    isShowing = isWanted;
    PanelMotion::Fade(canvasGroup, isWanted, animationSettings);
    Tween::SlideY(panelRect, isWanted ? 0.0f : panelRect->Height(), animationSettings);
}
