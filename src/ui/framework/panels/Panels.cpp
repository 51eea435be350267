#include "ui/framework/panels/Panels.h"

#include "narrative/scripting/FunctionRegistry.h"
#include "platform/dialogue/DialogueRuntimeController.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/ui/Layout.h"
#include "ui/framework/looks/ScalableCanvas.h"
#include "ui/framework/panels/InputBlockerPanel.h"
#include "ui/framework/panels/RefreshStep.h"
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
    HearButtons();
    FunctionRegistry::Register(this, "UpdatePanels", &Panels::UpdatePanels);
}

void Panels::Initialize() {
    AcquireReferences();
    FollowFocus();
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
