#include "ui/framework/panels/Panels.h"

#include "core/VelmarchControls.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/dialogue/DialogueRuntimeController.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Layout.h"
#include "platform/ui/ScreenKeyboard.h"
#include "platform/ui/Selection.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/looks/ScalableCanvas.h"
#include "ui/framework/panels/InputBlockerPanel.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/RefreshStep.h"
#include "ui/framework/texts/Hyperlink.h"
#include "ui/framework/texts/HyperlinksPanel.h"
#include "util/Managers.h"

#include <algorithm>
#include <utility>

static const ComponentClass<Panels> registration;

namespace {

std::vector<void (*)(Panels&, Component&)>& Fills() {
    static std::vector<void (*)(Panels&, Component&)> fills;
    return fills;
}

template <typename T>
void AppendIf(std::vector<Ref<T>>& list, Component& component) {
    if (T* match = dynamic_cast<T*>(&component))
        list.push_back(RefCast<T>(Ref<Component>(&component)));
}

template <typename Kind>
void AppendPanelIf(std::vector<Ref<IUIPanel>>& list, Component& component) {
    if (dynamic_cast<Kind*>(&component))
        AppendIf(list, component);
}

// The first panel of a group that shows.
template <typename T>
Ref<IUIPanel> FindShowing(const std::vector<Ref<T>>& group) {
    for (const Ref<T>& member : group)
        if (const Ref<IUIPanel> panel = RefCast<IUIPanel>(member); panel && panel->IsShowing())
            return panel;
    return nullptr;
}

} // namespace

Panels::Panels() = default;
Panels::~Panels() = default;

void Panels::Describe(Description<Panels>& description) {
    description.Fields<&Panels::colorSheet, &Panels::iconSet>();
}

void Panels::Register(Fill fill) {
    Fills().push_back(fill);
}

void Panels::OnCreated() {
    if (!SurviveIfFirst()) {
        Instance()->colorSheet = colorSheet; // a country has colours of its own
        return;
    }
    controls = std::make_unique<VelmarchControls>();
    const auto hear = [this](InputAction& action, void (Panels::*answer)()) {
        action.Performed().Add(this, [this, answer](const InputAction&) {
            if (!PanelButtons::AreAsleep())
                (this->*answer)();
        });
    };
    hear(controls->UI().Cancel(), &Panels::OnCancel);
    hear(controls->UI().PanelFocusCycleBackward(), &Panels::OnPanelFocusCycleBackward);
    hear(controls->UI().PanelFocusCycleForward(), &Panels::OnPanelFocusCycleForward);
    hear(controls->UI().OpenHyperlinks(), &Panels::OnOpenHyperlinks);
    controls->UI().Enable();
    FunctionRegistry::Register(this, "UpdatePanels", &Panels::UpdatePanels);
}

void Panels::OnDestroyed() {
    controls.reset();
}

void Panels::Initialize() {
    AcquireReferences();
    for (const Ref<IFocusablePanel>& panel : focusablePanels)
        if (const Ref<FocusablePanelComponent> focus = panel->Focus())
            focus->onPanelFocused.Add(this, &Panels::OnPanelFocused);
    if (const Ref<GameManager> game = GameManager::Instance())
        game->RegisterToOnInputTypeChanged(this, &Panels::OnInputTypeChanged);
    centerPanelMode = CenterPanelMode::Centered;
    isCenterPanelAnimationPlaying = false; // a panel that was sliding away went with its scene
}

void Panels::AcquireReferences() {
    slots = {};
    isShowingByType.clear();
    inputBlockerPanels.clear();
    scalableCanvasList.clear();
    centeredUIPanels.clear();
    cameraBlockers.clear();
    renderPausers.clear();
    rightPanels.clear();
    focusablePanels.clear();
    nonHideablePanels.clear();
    hudParts.clear();
    refreshablePanels.clear();
    saveBlockers.clear();
    popupPanels.clear();
    for (Component* component : Scenes::FindAll<Component>()) {
        for (const Fill fill : Fills())
            fill(*this, *component);
        AppendIf(inputBlockerPanels, *component);
        AppendIf(scalableCanvasList, *component);
        AppendPanelIf<ICenteredUIPanel>(centeredUIPanels, *component);
        AppendPanelIf<ICameraBlocker>(cameraBlockers, *component);
        AppendPanelIf<IRenderPauser>(renderPausers, *component);
        AppendPanelIf<IRightPanel>(rightPanels, *component);
        AppendIf(focusablePanels, *component);
        AppendIf(nonHideablePanels, *component);
        AppendIf(hudParts, *component);
        AppendIf(refreshablePanels, *component);
        AppendPanelIf<ISaveBlocker>(saveBlockers, *component);
        AppendPanelIf<IPopupPanel>(popupPanels, *component);
    }
    std::stable_sort(hudParts.begin(), hudParts.end(),
                     [](const auto& a, const auto& b) { return a->PlaceInHUD() < b->PlaceInHUD(); });
}

Ref<IUIPanel> Panels::GetShowingRightPanel() const {
    return FindShowing(rightPanels);
}
bool Panels::IsAnyNonHideablePanelOn() const {
    return static_cast<bool>(FindShowing(nonHideablePanels));
}

bool Panels::IsAnySaveBlockerShowing() const {
    return static_cast<bool>(FindShowing(saveBlockers));
}

bool Panels::IsCovered(const Component& part) const {
    return PanelCovers(popupPanels, centeredUIPanels, rightPanels).Cover(part);
}

void Panels::NotePress() {
    if (pressFrame == Time::Frame())
        return;
    pressFrame = Time::Frame();
    coversAtPress = PanelCovers(popupPanels, centeredUIPanels, rightPanels);
}

bool Panels::WasCovered(const Component& part) {
    NotePress();
    return coversAtPress.Cover(part);
}

bool Panels::WouldOpenCovered(const Component& panel) const {
    std::vector<Ref<IUIPanel>> staying = centeredUIPanels;
    if (dynamic_cast<const INonOverlappablePanel*>(&panel))
        std::erase_if(staying, [](const auto& other) {
            return static_cast<bool>(RefCast<INonOverlappablePanel>(other));
        });
    return PanelCovers({}, staying, {}).Cover(panel);
}

bool Panels::AreOnScreenButtonsUsable() const {
    return !GameManager::IsInWarOperation() && !IsAnyNonHideablePanelOn() && !IsMenuShowing();
}

bool Panels::IsAnyInputFieldEnabled() const {
    return std::any_of(rightPanels.begin(), rightPanels.end(), [](const Ref<IUIPanel>& panel) {
        return panel && RefCast<IRightPanel>(panel)->TakesTyping();
    });
}

bool Panels::IsCameraMovementBlocked() const {
    const Ref<GameManager> game = GameManager::Instance();
    if (!game || game->IsInMainMenu())
        return false;
    if (GameManager::IsCurrentInputGamepad())
        return IsMapUnderPopup() || IsAnyCenterPanelShowing() || IsAnyRightPanelShowing() ||
               IsShowing<::WarDeploymentPanel>();
    return static_cast<bool>(FindShowing(cameraBlockers));
}

bool Panels::IsMapUnderPopup() const {
    return std::any_of(cameraBlockers.begin(), cameraBlockers.end(), [](const Ref<IUIPanel>& panel) {
        return panel && panel->IsShowing() && RefCast<IPopupPanel>(panel);
    });
}

bool Panels::IsAnyFollowUpTransitionInProgress() const {
    const Ref<GameManager> game = GameManager::Instance();
    if (!game || game->IsInMainMenu())
        return false;
    return std::any_of(nonHideablePanels.begin(), nonHideablePanels.end(),
                       [](const auto& panel) { return panel && panel->IsFollowUpTransitionInProgress(); });
}

// Another window or interface size leaves panels that stand beside each other another room.
void Panels::OnLateFrame() {
    const long long change = Layout::LastScreenChange();
    if (std::exchange(screenChange, change) != change && centerPanelMode != CenterPanelMode::Centered)
        AlignCenterPanels();
}

float Panels::LeftEdge() const {
    float edge = 0.0f;
    for (const Ref<IHUDPart>& part : hudParts)
        if (part)
            edge = std::max(edge, part->RightEdge());
    return edge;
}

void Panels::HideAllRightPanels() {
    for (const Ref<IUIPanel>& panel : std::vector(rightPanels))
        if (panel)
            panel->Hide();
}

void Panels::HideRightPanels() {
    for (const Ref<IUIPanel>& panel : std::vector(rightPanels))
        if (panel)
            RefCast<IRightPanel>(panel)->SwitchOff();
}

void Panels::ShowHUD() {
    for (const Ref<IHUDPart>& part : hudParts)
        if (const Ref<IUIPanel> panel = RefCast<IUIPanel>(part); panel && part->ShowsWithHUD())
            panel->Show();
}

void Panels::HideHUD() {
    for (const Ref<IHUDPart>& part : hudParts)
        if (const Ref<IUIPanel> panel = RefCast<IUIPanel>(part))
            panel->Hide();
}

void Panels::EvaluateRenderPause() {
    OnRenderPause().Raise(static_cast<bool>(FindShowing(renderPausers)));
}

Event<bool>& Panels::OnRenderPause() {
    static Event<bool> onRenderPause;
    return onRenderPause;
}

void Panels::SetOnScreenButtonState() {
    for (const Ref<IHUDPart>& part : hudParts)
        if (part)
            part->RefreshButtonState();
}

void Panels::SwitchDialogueUI(const Ref<DialogueInterface>& dialogueInterface) {
    if (const Ref<::DialogueRuntimeController> dialogue = Managers::Instance()->DialogueRuntimeController())
        dialogue->SetDialogueInterface(dialogueInterface);
}

// Each run raises its own event: a second call while one is under way runs beside it.
Sequence Panels::RefreshPanels() {
    isPanelUpdatesInProgress = true;
    const int run = ++refreshCount;
    for (int step = 0; step < static_cast<int>(RefreshStep::Count); ++step) {
        Refresh(static_cast<RefreshStep>(step));
        co_await NextFrame();
    }
    if (run == refreshCount) // the latest ends last
        isPanelUpdatesInProgress = false;
    SetNavigationModes(); // of the rows that were made
    if (centerPanelMode != CenterPanelMode::Centered)
        AlignCenterPanels(); // the navigation bar may have a second column now
    onPanelsUpdated.Raise();
}

// A closed panel is reached by nobody, and takes the focus when it opens.
void Panels::SetNavigationModes() {
    for (const Ref<IFocusablePanel>& panel : focusablePanels) {
        const Ref<IUIPanel> shown = RefCast<IUIPanel>(panel);
        if (!shown || !shown->IsShowing())
            continue;
        if (const Ref<FocusablePanelComponent> focus = panel->Focus())
            focus->SetNavigationModeForPanel(focus->IsInFocus());
    }
}

// A panel that fails must not keep the others from their turn, nor start-up waiting for ever.
void Panels::Refresh(RefreshStep step) {
    for (const Ref<IRefreshablePanel>& panel : std::vector(refreshablePanels)) {
        if (!panel || panel->StepOfRefresh() != step)
            continue;
        try {
            panel->Refresh();
        } catch (...) {
            Log::Error(DescribeError(std::current_exception()));
        }
    }
}

int Panels::FocusPriorityOf(const IFocusablePanel& panel) {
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

void Panels::FocusTopShowingPanel() {
    Ref<IFocusablePanel> top;
    for (const Ref<IFocusablePanel>& panel : focusablePanels) {
        const Ref<IUIPanel> shown = RefCast<IUIPanel>(panel);
        if (shown && shown->IsShowing() && (!top || FocusPriorityOf(*panel) < FocusPriorityOf(*top)) &&
            !IsCovered(*RefCast<Component>(panel)))
            top = panel;
    }
    if (const Ref<FocusablePanelComponent> focus = top ? top->Focus() : nullptr)
        focus->ReturnFocus();
    else
        Selection::Clear();
}

void Panels::OnPanelFocused(Ref<IUIPanel> focused) {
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

void Panels::ClearFocus() {
    for (const Ref<IFocusablePanel>& panel : focusablePanels)
        if (const Ref<FocusablePanelComponent> focus = panel ? panel->Focus() : nullptr) {
            focus->OnPanelFocus(false);
            focus->SetNavigationModeForPanel(false);
        }
}

void Panels::OnInputTypeChanged(GameManager::InputType type) {
    if (type == GameManager::InputType::Gamepad)
        return FocusTopShowingPanel();
    if (const Ref<::HyperlinksPanel> hyperlinks = HyperlinksPanel())
        hyperlinks->Hide();
    ClearFocus();
}

Ref<IFocusablePanel> Panels::FindFocusedPanel() const {
    for (const Ref<IFocusablePanel>& panel : focusablePanels) {
        const Ref<IUIPanel> shown = RefCast<IUIPanel>(panel);
        const Ref<FocusablePanelComponent> focus = panel ? panel->Focus() : nullptr;
        if (shown && shown->IsShowing() && focus && focus->IsInFocus())
            return panel;
    }
    return nullptr;
}

void Panels::OnCancel() {
    NotePress();
    const Ref<IFocusablePanel> panel = FindFocusedPanel();
    if (!panel)
        return;
    const Ref<IMinimizableUIPanel> minimizable = RefCast<IMinimizableUIPanel>(panel);
    if (minimizable && !minimizable->IsMinimizable())
        return HideRightPanels(); // it stays, and what was opened beside it goes
    const bool isWriting = InputField::Active();
    Selection::Clear(); // first: the panel may hand the player to another one
    if (!isWriting)
        panel->Focus()->OnCloseButtonClick();
    panel->Focus()->OnPanelFocus(false);
    FocusNextFrame();
}

Sequence Panels::FocusNextFrame() {
    co_await NextFrame();
    if (FindFocusedPanel())
        co_return; // what has opened since keeps it
    if (focusedUnderPopups && !IsCovered(*RefCast<Component>(focusedUnderPopups)))
        GiveFocusTo(focusedUnderPopups);
    if (!FindFocusedPanel())
        FocusTopShowingPanel();
}

void Panels::OnOpenHyperlinks() {
    const Ref<IFocusablePanel> panel = FindFocusedPanel();
    const Ref<IPanelWithHyperlinks> linked = RefCast<IPanelWithHyperlinks>(panel);
    if (!linked || !CanvasGroup::IsInteractableAt(RefCast<Component>(panel)->Object()))
        return;
    if (const Ref<::HyperlinksPanel> hyperlinks = HyperlinksPanel())
        hyperlinks->Setup(linked->GetAllHyperlinks(), linked->GetContainerRect());
}

void Panels::OnPanelFocusCycleForward() {
    CycleFocus(1);
}
void Panels::OnPanelFocusCycleBackward() {
    CycleFocus(-1);
}

void Panels::CycleFocus(int by) {
    if (ScreenKeyboard::IsOpen())
        return; // a gamepad presses the key that is selected
    for (const Ref<IFocusablePanel>& panel : std::vector(focusablePanels)) {
        const Ref<IUIPanel> shown = RefCast<IUIPanel>(panel);
        if (shown && shown->IsShowing() && !WasCovered(*RefCast<Component>(panel)) && panel->CycleContent(by))
            return;
    }
    if (IsAnyCenterPanelShowing() && IsAnyRightPanelShowing())
        currentPanelFocusGroupTypeIndex = std::clamp(currentPanelFocusGroupTypeIndex + by, 0, 1);
    if (const Ref<::HyperlinksPanel> hyperlinks = HyperlinksPanel(); hyperlinks && hyperlinks->IsShowing())
        hyperlinks->Hide();
    GiveFocusTo(currentPanelFocusGroupTypeIndex == 1 ? GetShowingRightPanel() : GetShowingCenterPanel());
}

void Panels::GiveFocusTo(const Ref<IUIPanel>& panel) {
    const Ref<IFocusablePanel> focusable = RefCast<IFocusablePanel>(panel);
    if (const Ref<FocusablePanelComponent> focus = focusable ? focusable->Focus() : nullptr)
        focus->ReturnFocus();
}
