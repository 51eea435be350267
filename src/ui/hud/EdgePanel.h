#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/tween/AnimationSettings.h"
#include "ui/framework/panels/PanelInterfaces.h"

class CanvasGroup;
class RectTransform;

// What the pieces around the map do alike: they come and go with the HUD, slide over the edge of the screen,
// and can take the gamepad's focus, by the FocusablePanelComponent beside them, without being panels that are
// opened.
class EdgePanel : public Component, public IUIPanel, public IHUDPart {
public:
    static void Describe(Description<EdgePanel>& description);

    void Show() override;
    void Hide() override;
    bool IsShowing() const override { return isShowing; }

    Event<> onShow;
    Event<> onHide;

protected:
    void OnCreated() override;

    // To its place, or past the edge where it can't be seen.
    virtual void Slide(bool isIn, const AnimationSettings& settings) = 0;
    // The gamepad passes over its controls, which may be others now.
    void LeaveOutOfNavigation() const;
    RectTransform& Rect() const;
    CanvasGroup& Group() const;

private:
    AnimationSettings showSettings;
    AnimationSettings hideSettings;
    bool isShowing = false;
};
