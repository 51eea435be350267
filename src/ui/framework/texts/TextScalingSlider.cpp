#include "ui/framework/texts/TextScalingSlider.h"

#include "core/settings/LocalPlayerSettings.h"
#include "platform/scene/Description.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Slider.h"

#include <algorithm>

static const ComponentClass<TextScalingSlider> registration;

void TextScalingSlider::Describe(Description<TextScalingSlider>& description) {
    using Self = TextScalingSlider;
    description.Fields<&Self::canvasScaler, &Self::slider, &Self::canvasDefaultScale, &Self::sliderMaxValue>()
        .Operations<&Self::OnValueChange>();
}

void TextScalingSlider::Setup() {
    const float scale =
        std::clamp(LocalPlayerSettings::GetFloat("scaleFactor"), canvasDefaultScale, sliderMaxValue);
    canvasScaler->SetFixedScale(scale);
    // A range that is too small would change the value, and that would be kept.
    slider->SetRange(slider->Minimum(), sliderMaxValue);
    slider->SetValue(scale);
}

void TextScalingSlider::OnValueChange(float value) {
    canvasScaler->SetFixedScale(value);
    LocalPlayerSettings::SetFloat("scaleFactor", value);
}
