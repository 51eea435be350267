#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/ui/PointerHandlers.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <functional>

class Selectable;

// The gamepad's focus on the panel beside it: which of its controls is selected, which view scrolls, and what
// Cancel does.
class FocusablePanelComponent : public Component, public ScrollHandler {
public:
    static void Describe(Description<FocusablePanelComponent>& description);

    // What the panel does besides, or instead; each may be left out. Most give only their close button's
    // work.
    void Setup(std::function<void(bool)> onPanelFocus, std::function<void(bool)> setNavigationMode,
               std::function<void()> setScrolling, std::function<void()> onCloseButtonClick);

    // Only a showing panel takes focus. It begins at its first control: it has opened, or shows something
    // else.
    void OnPanelFocus(bool isFocused);
    // The same at a control of the caller's choice; at the first one without it.
    void TakeFocusAt(const Ref<Selectable>& control);
    // What lay over the panel has gone, and the player goes on where he was.
    void ReturnFocus();
    // What it offers is new: it begins at its first control, also when it gets the focus back.
    void ForgetSelected() { lastSelected = nullptr; }
    bool IsInFocus() const { return isInFocus; }
    void SetNavigationModeForPanel(bool isOn);
    void SetScrollingForScrollRect();
    void OnCloseButtonClick();
    // Over what stands above or below a list, such as buttons, the wheel moves that list.
    void OnScroll(const PointerEvent& event) override;

    Event<Ref<IUIPanel>> onPanelFocused;

protected:
    void OnLateFrame() override;

private:
    void LoseFocus();
    void TakeFocus(bool scrollsToSelected);
    bool SelectAgain(bool scrollsThere);
    Ref<IUIPanel> Panel() const;
    bool IsCovered() const;

    Ref<SceneObject> onFocus; // the marker
    bool isInFocus = false;
    Ref<Selectable> lastSelected; // by the gamepad
    std::function<void(bool)> onPanelFocusCallback;
    std::function<void(bool)> setNavigationModeForPanelCallback;
    std::function<void()> setScrollingForScrollRectCallback;
    std::function<void()> onCloseButtonClickCallback;
};
