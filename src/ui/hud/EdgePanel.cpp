#include "ui/hud/EdgePanel.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/focus/NavigationHelper.h"

void EdgePanel::Describe(Description<EdgePanel>& description) {
    description.Fields<&EdgePanel::showSettings, &EdgePanel::hideSettings>();
}

RectTransform& EdgePanel::Rect() const {
    return RectTransform::Of(Object());
}
CanvasGroup& EdgePanel::Group() const {
    return *Object().Get<CanvasGroup>();
}

void EdgePanel::OnCreated() {
    Group().SetInteractable(false);
    LeaveOutOfNavigation();
}

void EdgePanel::Show() {
    if (isShowing)
        Hide();
    isShowing = true;
    Group().SetInteractable(true);
    Tween::Fade(&Group(), 1.0f, showSettings);
    Slide(true, showSettings);
    onShow.Raise();
}

void EdgePanel::Hide() {
    if (!isShowing)
        return;
    isShowing = false;
    Group().SetInteractable(false);
    Tween::Fade(&Group(), 0.0f, hideSettings);
    Slide(false, hideSettings);
    onHide.Raise();
}

void EdgePanel::LeaveOutOfNavigation() const {
    NavigationHelper::SetNavigationBelow(false, Object());
}
