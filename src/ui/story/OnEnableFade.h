#pragma once

#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"

class CanvasGroup;

// Fades its object in whenever that is switched on.
class OnEnableFade : public Component {
public:
    static void Describe(Description<OnEnableFade>& description);

protected:
    void OnSwitchedOn() override;

private:
    Ref<CanvasGroup> canvasGroup;
    AnimationSettings animationSettings;
};
