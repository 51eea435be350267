#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/tween/AnimationSettings.h"
#include "ui/framework/PanelInterfaces.h"

class CanvasGroup;
class RectTransform;

// What the pieces around the map do alike: they come and go with the HUD, slide over the edge of the screen,
// and can take the gamepad's focus without being panels that are opened.
class EdgePanel : public Component, public IUIPanel, public IHUDPart {
public:
    static void Describe(Description<EdgePanel>& description);

    void Show() override;
    void Hide() override;
    bool IsShowing() const override { return isShowing; }

    void OnPanelFocus(bool isFocused);
    bool IsInFocus() const { return isInFocus; }
    void SetScrollingForScrollRect();
    void SetNavigationModeForPanel(bool isOn);

    Event<Ref<IUIPanel>> onPanelFocused;

protected:
    void OnCreated() override;

    // To its place, or past the edge where it can't be seen.
    virtual void Slide(bool isIn, const AnimationSettings& settings) = 0;
    RectTransform& Rect() const;
    CanvasGroup& Group() const;

private:
    AnimationSettings showSettings;
    AnimationSettings hideSettings;
    bool isShowing = false;
    bool isInFocus = false;
};
