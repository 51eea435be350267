#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/scene/Sequence.h"
#include "ui/framework/panels/PanelInterfaces.h"

class CanvasGroup;

// What the panels at the right do alike: they lie on each other in the frame RightPanel, one of them visible,
// and go on beside what stands in the middle of the screen.
//
// A panel derives from it, fills its list and is opened by Show, which brings the frame along, hides the
// others and takes the gamepad's focus. Its object lies in the frame of "Right Panel.xml" and also has a
// CanvasGroup and a FocusablePanelComponent.
class SidePanel : public Component, public IUIPanel, public IFocusablePanel, public IRightPanel {
public:
    static void Describe(Description<SidePanel>& description);

    void Show() override;
    // At once and untold, for another one that takes its place. Who wants it closed calls OnCloseButtonClick.
    void Hide() override;
    bool IsShowing() const override { return isShowing; }
    void SwitchOff() override;

    // Also what the gamepad's Cancel does. It is still seen while the frame slides out.
    virtual void OnCloseButtonClick();

    Event<> onShow;
    Event<> onHide;

protected:
    // A panel with work of its own here calls this first.
    void OnCreated() override;

    // The last of Show.
    virtual void OnShown() {}

private:
    void SetVisible(bool isVisible);
    Sequence LeaveFrame();

    bool isShowing = false;
};
