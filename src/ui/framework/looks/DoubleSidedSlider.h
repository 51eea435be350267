#pragma once

#include "platform/scene/Component.h"

class RectTransform;
class Slider;

// Fills the slider beside it from a point in its middle to the handle, to either side.
class DoubleSidedSlider : public Component {
public:
    static void Describe(Description<DoubleSidedSlider>& description);

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    void UpdateSlider();

    Ref<Slider> slider;
    Ref<RectTransform> handle;
    Ref<RectTransform> fill; // not the slider's own
    float centerAnchorX = 0.5f;
};
