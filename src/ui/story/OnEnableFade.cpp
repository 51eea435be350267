#include "ui/story/OnEnableFade.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"

static const ComponentClass<OnEnableFade> registration("OnEnableFade");

void OnEnableFade::Describe(Description<OnEnableFade>& description) {
    description.Field("canvasGroup", &OnEnableFade::canvasGroup)
        .Field("animationSettings", &OnEnableFade::animationSettings);
}

void OnEnableFade::OnSwitchedOn() {
    canvasGroup->SetOpacity(0.0f);
    Tween::Fade(canvasGroup, 1.0f, animationSettings);
}
