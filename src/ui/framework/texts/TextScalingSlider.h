#pragma once

#include "platform/scene/Component.h"

class Canvas;
class Slider;

// Lets the player choose the scale of a canvas, and remembers it.
class TextScalingSlider : public Component {
public:
    static void Describe(Description<TextScalingSlider>& description);

    void Setup();

protected:
    void OnFirstFrame() override { Setup(); }

private:
    void OnValueChange(float value);

    Ref<Canvas> canvasScaler;
    Ref<Slider> slider;
    float canvasDefaultScale = 1.0f;
    float sliderMaxValue = 1.5f;
};
