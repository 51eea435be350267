#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/scene/Sequence.h"
#include "ui/framework/panels/PanelInterfaces.h"

class CanvasGroup;
class CenterPanelAnimation;
class InputBlockerPanel;

// What all panels in the middle of the screen do alike: they slide in over an input blocker, make room for
// each other, take the gamepad's focus and stand where the others stand.
//
// A panel derives from it, or from FragmentPanel when it plays a part of the story, fills its texts and calls
// Show. What stands around the map for good is an EdgePanel. Its object also has a CenterPanelAnimation, a
// CanvasGroup and a FocusablePanelComponent. What else it is, it says by its interfaces:
// INonOverlappablePanel, IMinimizableUIPanel, IPanelWithHyperlinks and so on; nothing needs to be written for
// them here.
class CenterPanel : public Component,
                    public IUIPanel,
                    public IFocusablePanel,
                    public ICenteredUIPanel,
                    public ICameraBlocker,
                    public IRenderPauser {
public:
    static void Describe(Description<CenterPanel>& description);

    // Nothing happens when it already shows, or is already hidden.
    void Show() override;
    void Hide() override;
    bool IsShowing() const override;
    void AlignToCenter() override;
    void AlignToRightPanel() override;
    void AlignToNavigationPanel() override;

    // Also what the gamepad's Cancel does. Panels that can be put aside do that instead.
    virtual void OnCloseButtonClick() { Hide(); }

    Event<> onShow;
    Event<> onHide;

protected:
    // A panel with work of its own here calls this first.
    void OnCreated() override;

    // The last of Show.
    virtual void OnShown() {}
    // The portraits of a conversation would stand over this panel; only the conversation's own keeps them.
    virtual bool HidesConversants() const { return true; }

    // Hides it, but keeps the input blocked for work that follows.
    void SlideOut();

    CenterPanelAnimation& Animation() const;
    CanvasGroup& Group() const;

    Ref<InputBlockerPanel> inputBlockerPanel; // may be left out

private:
    Sequence HandOnFocus();

    mutable Ref<CenterPanelAnimation> animation; // once it was asked for
};
