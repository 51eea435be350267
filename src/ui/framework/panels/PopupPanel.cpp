#include "ui/framework/panels/PopupPanel.h"

#include "platform/input/Input.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/Panels.h"

void PopupPanel::Describe(Description<PopupPanel>& description) {
    using Self = PopupPanel;
    description.Fields<&Self::canvasGroup, &Self::animationSettings, &Self::closesWithEscape>()
        .Operations<&Self::Show, &Self::Hide, &Self::OnCloseButtonClick>();
}

void PopupPanel::OnCreated() {
    if (!canvasGroup)
        canvasGroup = Object().Get<CanvasGroup>();
    canvasGroup->SetInteractable(false);
    canvasGroup->SetBlocksRaycasts(false);
    Focus()->Setup({}, {}, {}, [this] { OnCloseButtonClick(); });
    if (closesWithEscape)
        escapeButton.Hear(escapeButton.UI().EscapeMenu(), this, &PopupPanel::OnEscape);
}

// A gamepad has Cancel for it. Its button for the pause shares this action, and answers nothing.
void PopupPanel::OnEscape() {
    if (isShowing && canvasGroup->IsInteractable() && Input::LastUsed() != DeviceKind::Gamepad)
        OnCloseButtonClick();
}

void PopupPanel::Move(bool isIn) {
    PanelMotion::Fade(canvasGroup, isIn, animationSettings);
}

// The buttons around the map and the map itself depend on what lies over them.
static void TellOthers() {
    Panels::Instance()->SetOnScreenButtonState();
    Panels::Instance()->EvaluateRenderPause();
}

void PopupPanel::Show() {
    if (isShowing)
        return;
    isShowing = true;
    Move(true);
    Focus()->SetNavigationModeForPanel(true);
    Focus()->OnPanelFocus(true);
    TellOthers();
    OnShown();
    onShow.Raise();
}

void PopupPanel::Hide() {
    if (!isShowing)
        return;
    isShowing = false;
    Move(false);
    Focus()->SetNavigationModeForPanel(false);
    TellOthers();
    Panels::Instance()->FocusNextFrame();
    OnHidden();
    onHide.Raise();
}
