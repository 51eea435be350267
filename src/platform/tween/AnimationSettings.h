#pragma once

#include "platform/tween/Ease.h"

template <typename T>
class Description;

// The timing of one show, hide or move animation, as scene files give it:
//   <BillPanel> <showSettings duration="0.3" easeType="outSine"/> </BillPanel>
struct AnimationSettings {
    static void Describe(Description<AnimationSettings>& description);

    float duration = 0.5f; // seconds
    float delay = 0.0f;
    Ease easeType = Ease::OutQuad;
};
