#include "ui/framework/focus/FocusablePanelComponent.h"

#include "core/GameManager.h"
#include "platform/scene/Description.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Selectable.h"
#include "platform/ui/Selection.h"
#include "ui/framework/focus/GamepadScrollable.h"
#include "ui/framework/focus/NavigationHelper.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/HyperlinksPanel.h"

#include <utility>

static const ComponentClass<FocusablePanelComponent> registration;

void FocusablePanelComponent::Describe(Description<FocusablePanelComponent>& description) {
    description.Fields<&FocusablePanelComponent::onFocus>();
}

void FocusablePanelComponent::Setup(std::function<void(bool)> onPanelFocus,
                                    std::function<void(bool)> setNavigationMode,
                                    std::function<void()> setScrolling,
                                    std::function<void()> onCloseButtonClick) {
    onPanelFocusCallback = std::move(onPanelFocus);
    setNavigationModeForPanelCallback = std::move(setNavigationMode);
    setScrollingForScrollRectCallback = std::move(setScrolling);
    onCloseButtonClickCallback = std::move(onCloseButtonClick);
}

Ref<IUIPanel> FocusablePanelComponent::Panel() const {
    for (Component* beside : Object().Components())
        if (const Ref<IUIPanel> panel = RefCast<IUIPanel>(Ref<Component>(beside)))
            return panel;
    return nullptr;
}

// The list to look things up in belongs to the panel that had the focus, and makes way for this one.
bool FocusablePanelComponent::IsCovered() const {
    const Ref<Panels> panels = Panels::Instance();
    const Ref<HyperlinksPanel> links = panels->HyperlinksPanel();
    if (links && panels->IsCovered(*this))
        links->Hide();
    return panels->IsCovered(*this);
}

void FocusablePanelComponent::OnPanelFocus(bool isFocused) {
    if (!isFocused)
        return LoseFocus();
    TakeFocusAt(nullptr);
}

void FocusablePanelComponent::TakeFocusAt(const Ref<Selectable>& control) {
    lastSelected = control;
    TakeFocus(true);
}

void FocusablePanelComponent::LoseFocus() {
    if (std::exchange(isInFocus, false))
        SetScrollingForScrollRect(); // also when nobody takes it: the stick then moves the map alone
    if (onFocus)
        onFocus->SetActive(false);
}

void FocusablePanelComponent::ReturnFocus() {
    TakeFocus(false);
}

void FocusablePanelComponent::TakeFocus(bool scrollsToSelected) {
    const Ref<IUIPanel> panel = Panel();
    if (!panel || !panel->IsShowing() || IsCovered())
        return;
    isInFocus = true;
    if (onFocus)
        onFocus->SetActive(GameManager::IsCurrentInputGamepad());
    if (const SceneObject* selected = Selection::Current(); selected && !selected->IsBelow(Object()))
        Selection::Clear(); // Enter would press it again, from behind this panel
    if (onPanelFocusCallback)
        onPanelFocusCallback(true);
    if (!SelectAgain(scrollsToSelected))
        NavigationHelper::SelectFirstBelow(*this, Object());
    onPanelFocused.Raise(panel); // all panels, this one too, set what the gamepad reaches and scrolls
}

bool FocusablePanelComponent::SelectAgain(bool scrollsThere) {
    if (!lastSelected || !lastSelected->CanBeReached() || !GameManager::IsCurrentInputGamepad())
        return false;
    if (ScrollView* view = lastSelected->Object().GetInParents<ScrollView>(); view && !scrollsThere)
        view->StayFor(lastSelected->Object());
    lastSelected->Select();
    return true;
}

void FocusablePanelComponent::OnLateFrame() {
    if (lastSelected && !lastSelected->IsOn()) // its row may come back as another
        ForgetSelected();
    const SceneObject* selected =
        isInFocus && GameManager::IsCurrentInputGamepad() ? Selection::Current() : nullptr;
    if (selected && selected->IsBelow(Object()))
        lastSelected = selected->Get<Selectable>();
}

void FocusablePanelComponent::SetNavigationModeForPanel(bool isOn) {
    if (setNavigationModeForPanelCallback)
        setNavigationModeForPanelCallback(isOn);
    NavigationHelper::SetNavigationBelow(isOn, Object());
}

void FocusablePanelComponent::SetScrollingForScrollRect() {
    if (setScrollingForScrollRectCallback)
        setScrollingForScrollRectCallback();
    const std::vector<GamepadScrollable*> scrollables = Object().GetInChildren<GamepadScrollable>();
    if (isInFocus) {
        NavigationHelper::SetScrollingForActiveScrollRect(scrollables);
        return;
    }
    for (GamepadScrollable* scrollable : scrollables)
        scrollable->SetIsScrollingEnabled(false);
}

void FocusablePanelComponent::OnCloseButtonClick() {
    if (onCloseButtonClickCallback)
        onCloseButtonClickCallback();
}

void FocusablePanelComponent::OnScroll(const PointerEvent& event) {
    const auto isInColumn = [&event](const ScrollView& view) {
        const Rectangle area = view.Rect().WorldArea();
        return area.low.x <= event.position.x && event.position.x < area.high.x;
    };
    for (ScrollView* view : Object().GetInChildren<ScrollView>())
        if (view->IsOn() && view->TakesScroll() && isInColumn(*view))
            return view->OnScroll(event);
}
