#include "ui/hud/SidePanel.h"

#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/RightPanel.h"

void SidePanel::Describe(Description<SidePanel>& description) {
    description.Operations<&SidePanel::Show, &SidePanel::OnCloseButtonClick>();
}

void SidePanel::OnCreated() {
    SetVisible(false);
    Focus()->Setup({}, {}, {}, [this] { OnCloseButtonClick(); });
}

void SidePanel::SetVisible(bool isVisible) {
    PanelMotion::SetVisible(Object().Get<CanvasGroup>(), isVisible);
}

void SidePanel::Show() {
    const Ref<Panels> panels = Panels::Instance();
    if (!isShowing) {
        panels->HideAllRightPanels();
        isShowing = true;
        SetVisible(true);
        panels->RightPanel()->Show();
        OnShown();
        onShow.Raise();
    }
    Focus()->OnPanelFocus(true);
}

void SidePanel::Hide() {
    isShowing = false;
    SetVisible(false);
}

void SidePanel::SwitchOff() {
    if (isShowing)
        OnCloseButtonClick();
}

void SidePanel::OnCloseButtonClick() {
    isShowing = false;
    Focus()->SetNavigationModeForPanel(false);
    LeaveFrame();
    onHide.Raise();
}

// Another one may open in this frame, and finds it in its place.
Sequence SidePanel::LeaveFrame() {
    co_await NextFrame();
    const Ref<Panels> panels = Panels::Instance();
    if (!panels->IsAnyRightPanelShowing())
        panels->RightPanel()->Hide();
    panels->FocusNextFrame(); // unless that one has it
}
