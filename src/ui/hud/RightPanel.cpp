#include "ui/hud/RightPanel.h"

#include "map/camera/CameraManager.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"

static const ComponentClass<RightPanel> registration;
static const PanelClass<RightPanel> slot;

namespace {

constexpr float shownX = -48.0f; // from the screen's edge

bool IsLookingAtToken() {
    const Ref<CameraManager> camera = Managers::Instance()->CameraManager();
    return camera && camera->LookAtModeTargetToken();
}

} // namespace

void RightPanel::Describe(Description<RightPanel>& description) {
    description.Fields<&RightPanel::panelRect, &RightPanel::showSettings, &RightPanel::hideSettings>();
}

void RightPanel::OnCreated() {
    canvasGroup = Object().Get<CanvasGroup>();
    canvasGroup->SetInteractable(false);
    canvasGroup->SetBlocksRaycasts(false);
}

float RightPanel::FreeWidth() const {
    const RectTransform& screen = *panelRect->ParentRect();
    return screen.ToScreen({screen.Area().high.x + shownX - panelRect->Width(), 0.0f}).x;
}

void RightPanel::Show() {
    if (isShowing)
        return;
    isShowing = true;
    PanelMotion::Fade(canvasGroup, true, showSettings);
    Tween::SlideX(panelRect, shownX, showSettings);
    Panels::Instance()->AlignAllCenterPanelsToRightPanel();
}

void RightPanel::Hide() {
    if (!isShowing)
        return;
    isShowing = false;
    PanelMotion::Fade(canvasGroup, false, hideSettings);
    Tween::SlideX(panelRect, panelRect->SizeDelta().x, hideSettings);
    if (IsLookingAtToken())
        Panels::Instance()->AlignAllCenterPanelsToNavigationPanel();
    else
        Panels::Instance()->AlignAllCenterPanelsToCenter();
}
