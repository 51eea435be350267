#pragma once

#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"
#include "ui/framework/panels/PanelInterfaces.h"

class CanvasGroup;
class RectTransform;

// The frame at the screen's right edge, in which the side panels lie on each other, one of them visible.
//
// It only slides in and out and lets the centre panels make room. Which panel is seen, and that it gets the
// gamepad's focus, is the panels' own business.
class RightPanel : public Component, public IUIPanel {
public:
    static void Describe(Description<RightPanel>& description);

    // Nothing happens when it already shows, or is already hidden.
    void Show() override;
    void Hide() override;
    bool IsShowing() const override { return isShowing; }
    const Ref<RectTransform>& GetPanelRect() const { return panelRect; }
    // Up to where the map is free of it once it has moved in, in pixels from the left.
    float FreeWidth() const;

protected:
    void OnCreated() override;

private:
    Ref<RectTransform> panelRect;
    Ref<CanvasGroup> canvasGroup;
    AnimationSettings showSettings;
    AnimationSettings hideSettings;
    bool isShowing = false;
};
