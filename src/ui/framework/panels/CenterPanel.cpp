#include "ui/framework/panels/CenterPanel.h"

#include "core/GameManager.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/CenterPanelAnimation.h"
#include "ui/framework/panels/InputBlockerPanel.h"
#include "ui/framework/panels/Panels.h"

void CenterPanel::Describe(Description<CenterPanel>& description) {
    using Self = CenterPanel;
    description.Fields<&Self::inputBlockerPanel>()
        .Operations<&Self::Show, &Self::Hide, &Self::OnCloseButtonClick>();
}

void CenterPanel::OnCreated() {
    Focus()->Setup({}, {}, {}, [this] { OnCloseButtonClick(); });
}

void CenterPanel::Show() {
    if (IsShowing())
        return;
    const Ref<Panels> panels = Panels::Instance();
    if (dynamic_cast<INonOverlappablePanel*>(this))
        panels->CheckAndHideNonOverlappablePanels(this);
    if (HidesConversants())
        panels->ToggleConversantPanel(false);
    Animation().Show();
    if (inputBlockerPanel)
        inputBlockerPanel->Show();
    panels->SetOnScreenButtonState();
    Focus()->OnPanelFocus(true);
    OnShown();
    onShow.Raise();
}

void CenterPanel::Hide() {
    if (!IsShowing())
        return;
    SlideOut();
    if (inputBlockerPanel)
        inputBlockerPanel->Hide();
    HandOnFocus();
}

void CenterPanel::SlideOut() {
    if (!IsShowing())
        return;
    const Ref<Panels> panels = Panels::Instance();
    if (HidesConversants())
        panels->ToggleConversantPanel(true);
    Animation().Hide();
    panels->SetOnScreenButtonState();
    if (panels->IsAnyRightPanelShowing())
        panels->FocusNextFrame(); // the player goes on there
    onHide.Raise();
}

// Not before it has slid out: the stick that has scrolled it may still be held, and would go on behind it.
Sequence CenterPanel::HandOnFocus() {
    co_await Seconds(Animation().GetHideDuration());
    if (GameManager::IsCurrentInputGamepad())
        Panels::Instance()->FocusNextFrame();
}

bool CenterPanel::IsShowing() const {
    return Animation().IsShowing();
}

void CenterPanel::AlignToCenter() {
    Animation().AlignToCenter();
}
void CenterPanel::AlignToRightPanel() {
    Animation().AlignToRightPanel();
}
void CenterPanel::AlignToNavigationPanel() {
    Animation().AlignToNavigationPanel();
}

CenterPanelAnimation& CenterPanel::Animation() const {
    if (!animation)
        animation = Object().Get<CenterPanelAnimation>();
    return *animation;
}

CanvasGroup& CenterPanel::Group() const {
    return *Ref<CanvasGroup>(Object().Get<CanvasGroup>());
}
