#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/Tween.h"

// A picture of the map that was left, over the one that isn't drawn yet and over its names and marks.
//
// It fades as soon as the other map can be seen. Until it is gone a press on it does nothing: what was meant
// has left.
class LastView : public Component {
public:
    static void Describe(Description<LastView>& description);

    // Called before anything of the map changes.
    void Keep();

private:
    Sequence GiveWay();

    AnimationSettings hideSettings;
    Tween fading;
    Sequence givingWay;
};
