#include "platform/tween/AnimationSettings.h"

#include "platform/scene/Description.h"

void AnimationSettings::Describe(Description<AnimationSettings>& description) {
    description
        .Fields<&AnimationSettings::duration, &AnimationSettings::delay, &AnimationSettings::easeType>();
}
