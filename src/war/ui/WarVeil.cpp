#include "war/ui/WarVeil.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"

static const ComponentClass<WarVeil> registration;

static constexpr float fullOpacity = 0.35f;

void WarVeil::Show() {
    isShowing = true;
    Fade(true);
}

void WarVeil::Hide() {
    isShowing = false;
    Fade(false);
}

void WarVeil::Fade(bool isIn) {
    const Ref<CanvasGroup> group = Object().Get<CanvasGroup>();
    group->SetBlocksRaycasts(isIn);
    Tween::Fade(group, isIn ? fullOpacity : 0.0f, {});
}
