#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/tween/AnimationSettings.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/PanelInterfaces.h"

class CanvasGroup;

// What prompts, menus and pages as large as the screen do alike: they cover all that is drawn under them, and
// give back what they took.
//
// A panel derives from it, fills its texts and calls Show. It only says that it shows: while it does, nothing
// under it has the focus or hears a button. Its object also has a CanvasGroup and a FocusablePanelComponent.
class PopupPanel : public Component,
                   public IUIPanel,
                   public IFocusablePanel,
                   public IPopupPanel,
                   public ICameraBlocker,
                   public IRenderPauser {
public:
    static void Describe(Description<PopupPanel>& description);

    // Nothing happens when it already shows, or is already hidden.
    void Show() override;
    void Hide() override;
    bool IsShowing() const override { return isShowing; }

    // Also what the gamepad's Cancel does.
    virtual void OnCloseButtonClick() { Hide(); }

    Event<> onShow;
    Event<> onHide;

protected:
    // A panel with work of its own here calls this first.
    void OnCreated() override;

    // Fades, unless the panel has another way to come and go.
    virtual void Move(bool isIn);
    // The last of Show and Hide.
    virtual void OnShown() {}
    virtual void OnHidden() {}

    Ref<CanvasGroup> canvasGroup; // the one beside the panel, unless its file names another
    AnimationSettings animationSettings;

private:
    void OnEscape();

    PanelButtons escapeButton;
    bool closesWithEscape = false; // where the key opens no pause menu
    bool isShowing = false;
};
