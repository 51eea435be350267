#include "ui/framework/focus/PanelFocus.h"

#include "core/VelmarchControls.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/InputField.h"
#include "platform/ui/ScreenKeyboard.h"
#include "platform/ui/Selection.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/Hyperlink.h"
#include "ui/framework/texts/HyperlinksPanel.h"

#include <algorithm>

namespace {

bool IsShowing(const Ref<IFocusablePanel>& panel) {
    const Ref<IUIPanel> shown = RefCast<IUIPanel>(panel);
    return shown && shown->IsShowing();
}

int FocusPriorityOf(const IFocusablePanel& panel) {
    if (panel.FocusPriority() != IFocusablePanel::priorityByKind)
        return panel.FocusPriority();
    if (dynamic_cast<const INonHideablePanel*>(&panel))
        return 30;
    if (dynamic_cast<const ICenteredUIPanel*>(&panel))
        return 50;
    if (dynamic_cast<const IRightPanel*>(&panel))
        return 70;
    return 100;
}

void GiveFocusTo(const Ref<IUIPanel>& panel) {
    const Ref<IFocusablePanel> focusable = RefCast<IFocusablePanel>(panel);
    if (const Ref<FocusablePanelComponent> focus = focusable ? focusable->Focus() : nullptr)
        focus->ReturnFocus();
}

} // namespace

PanelFocus::PanelFocus() = default;
PanelFocus::~PanelFocus() = default;

void PanelFocus::FocusTopShowingPanel() {
    const Ref<Panels> panels = Panels::Instance();
    Ref<IFocusablePanel> top;
    for (const Ref<IFocusablePanel>& panel : focusablePanels)
        if (IsShowing(panel) && (!top || FocusPriorityOf(*panel) < FocusPriorityOf(*top)) &&
            !panels->IsCovered(*RefCast<Component>(panel)))
            top = panel;
    if (const Ref<FocusablePanelComponent> focus = top ? top->Focus() : nullptr)
        focus->ReturnFocus();
    else
        Selection::Clear();
}

Sequence PanelFocus::FocusNextFrame() {
    co_await NextFrame();
    if (FindFocusedPanel())
        co_return; // what has opened since keeps it
    if (focusedUnderPopups && !Panels::Instance()->IsCovered(*RefCast<Component>(focusedUnderPopups)))
        GiveFocusTo(focusedUnderPopups);
    if (!FindFocusedPanel())
        FocusTopShowingPanel();
}

Ref<IFocusablePanel> PanelFocus::FindFocusedPanel() const {
    for (const Ref<IFocusablePanel>& panel : focusablePanels)
        if (const Ref<FocusablePanelComponent> focus = IsShowing(panel) ? panel->Focus() : nullptr;
            focus && focus->IsInFocus())
            return panel;
    return nullptr;
}

void PanelFocus::FollowFocus() {
    for (const Ref<IFocusablePanel>& panel : focusablePanels)
        if (const Ref<FocusablePanelComponent> focus = panel->Focus())
            focus->onPanelFocused.Add(this, &PanelFocus::OnPanelFocused);
    if (const Ref<GameManager> game = GameManager::Instance())
        game->RegisterToOnInputTypeChanged(this, &PanelFocus::OnInputTypeChanged);
}

void PanelFocus::OnPanelFocused(Ref<IUIPanel> focused) {
    if (!RefCast<IPopupPanel>(focused))
        focusedUnderPopups = focused;
    for (const Ref<IFocusablePanel>& panel : std::vector(focusablePanels)) {
        const Ref<FocusablePanelComponent> focus = panel ? panel->Focus() : nullptr;
        if (!focus)
            continue;
        const bool isThisOne = RefCast<IUIPanel>(panel) == focused;
        if (isThisOne)
            currentPanelFocusGroupTypeIndex = 0;
        else
            focus->OnPanelFocus(false);
        focus->SetNavigationModeForPanel(isThisOne);
        focus->SetScrollingForScrollRect();
    }
}

void PanelFocus::OnInputTypeChanged(GameManager::InputType type) {
    if (type == GameManager::InputType::Gamepad)
        return FocusTopShowingPanel();
    if (const Ref<HyperlinksPanel> hyperlinks = Panels::Instance()->HyperlinksPanel())
        hyperlinks->Hide();
    ClearFocus();
}

void PanelFocus::ClearFocus() {
    for (const Ref<IFocusablePanel>& panel : focusablePanels)
        if (const Ref<FocusablePanelComponent> focus = panel ? panel->Focus() : nullptr) {
            focus->OnPanelFocus(false);
            focus->SetNavigationModeForPanel(false);
        }
}

// A closed panel is reached by nobody, and takes the focus when it opens.
void PanelFocus::SetNavigationModes() {
    for (const Ref<IFocusablePanel>& panel : focusablePanels)
        if (const Ref<FocusablePanelComponent> focus = IsShowing(panel) ? panel->Focus() : nullptr)
            focus->SetNavigationModeForPanel(focus->IsInFocus());
}

void PanelFocus::HearButtons() {
    controls = std::make_unique<VelmarchControls>();
    const auto hear = [this](InputAction& action, void (PanelFocus::*answer)()) {
        action.Performed().Add(this, [this, answer](const InputAction&) {
            if (!PanelButtons::AreAsleep())
                (this->*answer)();
        });
    };
    hear(controls->UI().Cancel(), &PanelFocus::OnCancel);
    hear(controls->UI().PanelFocusCycleBackward(), &PanelFocus::OnPanelFocusCycleBackward);
    hear(controls->UI().PanelFocusCycleForward(), &PanelFocus::OnPanelFocusCycleForward);
    hear(controls->UI().OpenHyperlinks(), &PanelFocus::OnOpenHyperlinks);
    controls->UI().Enable();
}

void PanelFocus::OnCancel() {
    Panels::Instance()->NotePress();
    const Ref<IFocusablePanel> panel = FindFocusedPanel();
    if (!panel)
        return;
    const Ref<IMinimizableUIPanel> minimizable = RefCast<IMinimizableUIPanel>(panel);
    if (minimizable && !minimizable->IsMinimizable())
        return Panels::Instance()->HideRightPanels(); // it stays, and what was opened beside it goes
    const bool isWriting = InputField::Active();
    Selection::Clear(); // first: the panel may hand the player to another one
    if (!isWriting)
        panel->Focus()->OnCloseButtonClick();
    panel->Focus()->OnPanelFocus(false);
    FocusNextFrame();
}

void PanelFocus::OnOpenHyperlinks() {
    const Ref<IFocusablePanel> panel = FindFocusedPanel();
    const Ref<IPanelWithHyperlinks> linked = RefCast<IPanelWithHyperlinks>(panel);
    if (!linked || !CanvasGroup::IsInteractableAt(RefCast<Component>(panel)->Object()))
        return;
    if (const Ref<HyperlinksPanel> hyperlinks = Panels::Instance()->HyperlinksPanel())
        hyperlinks->Setup(linked->GetAllHyperlinks(), linked->GetContainerRect());
}

void PanelFocus::CycleFocus(int by) {
    if (ScreenKeyboard::IsOpen())
        return; // a gamepad presses the key that is selected
    const Ref<Panels> panels = Panels::Instance();
    for (const Ref<IFocusablePanel>& panel : std::vector(focusablePanels))
        if (IsShowing(panel) && !panels->WasCovered(*RefCast<Component>(panel)) && panel->CycleContent(by))
            return;
    if (panels->IsAnyCenterPanelShowing() && panels->IsAnyRightPanelShowing())
        currentPanelFocusGroupTypeIndex = std::clamp(currentPanelFocusGroupTypeIndex + by, 0, 1);
    if (const Ref<HyperlinksPanel> hyperlinks = panels->HyperlinksPanel();
        hyperlinks && hyperlinks->IsShowing())
        hyperlinks->Hide();
    GiveFocusTo(currentPanelFocusGroupTypeIndex == 1 ? panels->GetShowingRightPanel()
                                                     : panels->GetShowingCenterPanel());
}
