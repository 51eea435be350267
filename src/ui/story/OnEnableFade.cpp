#include "ui/story/OnEnableFade.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"

static const ComponentClass<OnEnableFade> registration;

void OnEnableFade::Describe(Description<OnEnableFade>& description) {
    description.Fields<&OnEnableFade::canvasGroup, &OnEnableFade::animationSettings>();
}

void OnEnableFade::OnSwitchedOn() {
    canvasGroup->SetOpacity(0.0f);
    Tween::Fade(canvasGroup, 1.0f, animationSettings);
}
