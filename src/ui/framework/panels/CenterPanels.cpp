#include "ui/framework/panels/CenterPanels.h"

Ref<IUIPanel> CenterPanels::GetShowingCenterPanel() const {
    for (const Ref<IUIPanel>& panel : centeredUIPanels)
        if (panel && panel->IsShowing())
            return panel;
    return nullptr;
}

bool CenterPanels::IsAnyCenterPanelOtherThanConversationPanelShowing() const {
    for (const Ref<IUIPanel>& panel : centeredUIPanels)
        if (panel && panel->IsShowing() && !RefCast<IConversationPanel>(panel))
            return true;
    return false;
}

bool CenterPanels::IsAnyNonOverlappablePanelShowing(const IUIPanel* except) const {
    for (const Ref<IUIPanel>& panel : centeredUIPanels)
        if (panel && panel.Get() != except && panel->IsShowing() && RefCast<INonOverlappablePanel>(panel))
            return true;
    return false;
}

void CenterPanels::HideOrMinimizeCenteredPanels() {
    for (const Ref<IUIPanel>& panel : std::vector(centeredUIPanels)) {
        if (!panel || !panel->IsShowing() || RefCast<INonHideablePanel>(panel))
            continue;
        const Ref<IMinimizableUIPanel> minimizable = RefCast<IMinimizableUIPanel>(panel);
        if (!minimizable)
            panel->Hide();
        else if (minimizable->IsMinimizable())
            minimizable->Minimize();
    }
}

void CenterPanels::HideAllCenterPanels() {
    for (const Ref<IUIPanel>& panel : std::vector(centeredUIPanels))
        if (panel)
            panel->Hide();
}

void CenterPanels::CheckAndHideNonOverlappablePanels(const IUIPanel* opening) {
    for (const Ref<IUIPanel>& panel : std::vector(centeredUIPanels))
        if (panel && panel.Get() != opening && panel->IsShowing() && RefCast<INonOverlappablePanel>(panel))
            panel->Hide();
}

void CenterPanels::ToggleConversantPanel(bool state) {
    for (const Ref<IUIPanel>& panel : centeredUIPanels)
        if (const Ref<IConversationPanel> conversation = RefCast<IConversationPanel>(panel))
            conversation->ToggleConversantPanel(state);
}

void CenterPanels::EnterMode(CenterPanelMode mode) {
    if (centerPanelMode == mode)
        return;
    centerPanelMode = mode;
    AlignCenterPanels();
    OnCenterPanelsAside().Raise(mode != CenterPanelMode::Centered);
}

static void Align(ICenteredUIPanel& panel, CenterPanels::CenterPanelMode mode) {
    switch (mode) {
    case CenterPanels::CenterPanelMode::Centered:
        return panel.AlignToCenter();
    case CenterPanels::CenterPanelMode::RightPanelOn:
        return panel.AlignToRightPanel();
    case CenterPanels::CenterPanelMode::TokenLookAt:
        return panel.AlignToNavigationPanel();
    }
}

void CenterPanels::AlignCenterPanels() {
    for (const Ref<IUIPanel>& panel : centeredUIPanels)
        if (panel)
            Align(*RefCast<ICenteredUIPanel>(panel), centerPanelMode);
}

Event<bool>& CenterPanels::OnCenterPanelsAside() {
    static Event<bool> onCenterPanelsAside;
    return onCenterPanelsAside;
}
