#pragma once

#include "platform/graphics/Rectangle.h"
#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <functional>
#include <string>

class CanvasGroup;
class RectTransform;
class Text;

// The button that stands for the part of the story that was put aside, and brings it back: "Return to Bill".
class ContinueCenterPanel : public Component, public IUIPanel, public IHUDPart {
public:
    static void Describe(Description<ContinueCenterPanel>& description);

    void Setup(std::function<void()> action, const std::string& text);
    // There is nothing to return to any more.
    void Forget();
    bool IsSetup() const { return static_cast<bool>(currentAction); }
    void Continue();

    void Show() override;
    void Hide() override;
    bool IsShowing() const override { return isShowing; }
    // Of the screen; empty while it doesn't show.
    Rectangle CoveredArea() const;

    HUDPlace PlaceInHUD() const override { return HUDPlace::Continue; }
    bool ShowsWithHUD() const override { return IsSetup(); }
    void RefreshButtonState() override;

protected:
    void OnCreated() override;

private:
    void OnUnminimize();
    Sequence ShowAfterLookAt();
    void Animate(bool isIn);

    Ref<Text> buttonText;
    Ref<RectTransform> container;
    Ref<CanvasGroup> canvasGroup;
    AnimationSettings animationSettings;
    std::function<void()> currentAction;
    bool isShowing = false;
    PanelButtons buttons;
};
