#include "ui/framework/looks/DoubleSidedSlider.h"

#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Slider.h"

#include <algorithm>

static const ComponentClass<DoubleSidedSlider> registration;

void DoubleSidedSlider::Describe(Description<DoubleSidedSlider>& description) {
    description
        .Fields<&DoubleSidedSlider::handle, &DoubleSidedSlider::fill, &DoubleSidedSlider::centerAnchorX>();
}

void DoubleSidedSlider::OnSwitchedOn() {
    slider = Object().Get<Slider>();
    if (!slider)
        return;
    slider->onValueChanged.Add(this, &DoubleSidedSlider::UpdateSlider);
    UpdateSlider();
}

void DoubleSidedSlider::OnSwitchedOff() {
    if (slider)
        slider->onValueChanged.Remove(this, &DoubleSidedSlider::UpdateSlider);
}

void DoubleSidedSlider::UpdateSlider() {
    const float at = handle->AnchorMinimum().x;
    fill->SetAnchors({std::clamp(at, 0.0f, centerAnchorX), 0.0f},
                     {std::clamp(at, centerAnchorX, 1.0f), 1.0f});
}
