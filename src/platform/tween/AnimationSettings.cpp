#include "platform/tween/AnimationSettings.h"

#include "platform/scene/Description.h"

void AnimationSettings::Describe(Description<AnimationSettings>& description) {
    description.Field("duration", &AnimationSettings::duration)
        .Field("delay", &AnimationSettings::delay)
        .Field("easeType", &AnimationSettings::easeType);
}
