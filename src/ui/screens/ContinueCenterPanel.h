#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"
#include "ui/framework/PanelInterfaces.h"

#include <functional>
#include <memory>
#include <string>

class CanvasGroup;
class RectTransform;
class Text;
class VelmarchControls;

// The button that stands for a story panel that was put aside, and brings it back: "Return to Bill".
class ContinueCenterPanel : public Component, public IUIPanel, public IHUDPart {
public:
    static void Describe(Description<ContinueCenterPanel>& description);
    ContinueCenterPanel();
    ~ContinueCenterPanel() override;

    // Holds one panel: the latest.
    void Setup(std::function<void()> action, const std::string& text, Ref<Component> panel = nullptr);
    // There is nothing to return to any more; another panel that is held stays.
    void Forget(const Ref<Component>& panel);
    bool IsSetup() const { return static_cast<bool>(currentAction); }
    void Continue();

    void Show() override;
    void Hide() override;
    bool IsShowing() const override { return isShowing; }

    HUDPlace PlaceInHUD() const override { return HUDPlace::Continue; }
    bool ShowsWithHUD() const override { return IsSetup(); }
    void RefreshButtonState() override;

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    void OnUnminimize();
    void Restore(const std::function<void()>& action);
    Sequence ShowAfterLookAt();
    void Animate(bool isIn);

    Ref<Text> buttonText;
    Ref<RectTransform> container;
    Ref<CanvasGroup> canvasGroup;
    AnimationSettings animationSettings;
    std::function<void()> currentAction;
    Ref<Component> heldPanel;
    bool isShowing = false;
    std::unique_ptr<VelmarchControls> controls;
};
