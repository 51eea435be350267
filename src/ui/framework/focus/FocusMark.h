#pragma once

#include "platform/scene/Component.h"

class RectTransform;

// Frames what keyboard and gamepad speak to, on whatever colour it stands. With a mouse or a finger there is
// nothing to frame.
class FocusMark : public Component {
public:
    static void Describe(Description<FocusMark>& description);

protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    Ref<RectTransform> frame; // on a canvas of its own that counts in pixels
    float distance = 5.0f;    // from the control
    int lowestOrder = 0;
};
