#pragma once

#include "platform/scene/Ref.h"

class CanvasGroup;
class RectTransform;
struct AnimationSettings;

// How panels come and go. One answers the player from the moment at which it comes, and no more from the
// moment at which it goes.
//
// Where it slides to is its own business.
class PanelMotion {
public:
    // At once.
    static void SetVisible(const Ref<CanvasGroup>& group, bool isVisible);
    static void Fade(const Ref<CanvasGroup>& group, bool isIn, const AnimationSettings& settings);
    // For the small sheets that open over others.
    static void FadeAndGrow(const Ref<RectTransform>& sheet, const Ref<CanvasGroup>& group, bool isIn,
                            const AnimationSettings& settings);
};
