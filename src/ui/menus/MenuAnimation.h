#pragma once

#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"

class CanvasGroup;
class RectTransform;

// Shows and hides a menu that fills the whole screen: a hidden one lies above it.
class MenuAnimation : public Component {
public:
    static void Describe(Description<MenuAnimation>& description);

    void Show() { Move(true); }
    void Hide() { Move(false); }
    bool IsShowing() const { return isShowing; }

protected:
    void OnCreated() override;

private:
    void Move(bool isWanted);

    AnimationSettings animationSettings;
    Ref<RectTransform> panelRect;
    Ref<CanvasGroup> canvasGroup;
    bool isShowing = false;
};
