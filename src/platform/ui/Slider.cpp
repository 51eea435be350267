#include "platform/ui/Slider.h"

#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"

#include <glm/common.hpp>

#include <algorithm>
#include <cmath>

static const ComponentClass<Slider> registration;

void Slider::Describe(Description<Slider>& description) {
    using Self = Slider;
    description.Inherits<Selectable>()
        .Fields<&Self::minimum, &Self::maximum, &Self::value, &Self::step, &Self::wholeNumbers, &Self::handle,
                &Self::fill>()
        .Operations<&Self::SetValue>()
        .Events<&Self::onValueChanged>();
}

void Slider::OnCreated() {
    Selectable::OnCreated();
    SetValueSilently(value);
}

float Slider::Held(float wanted) const {
    if (std::isnan(wanted))
        return value;
    return std::clamp(wholeNumbers ? std::round(wanted) : wanted, minimum, std::max(minimum, maximum));
}

void Slider::SetValue(float newValue) {
    const float before = value;
    SetValueSilently(newValue);
    if (value != before)
        onValueChanged.Raise(value);
}

void Slider::SetValueSilently(float newValue) {
    value = Held(newValue);
    ShowValue();
}

void Slider::SetRange(float newMinimum, float newMaximum) {
    minimum = newMinimum;
    maximum = newMaximum;
    SetValue(value);
}

void Slider::ShowValue() {
    const float part = maximum > minimum ? (value - minimum) / (maximum - minimum) : 0.0f;
    if (handle)
        handle->SetAnchors({part, handle->AnchorMinimum().y}, {part, handle->AnchorMaximum().y});
    if (fill)
        fill->SetAnchors({0.0f, fill->AnchorMinimum().y}, {part, fill->AnchorMaximum().y});
}

void Slider::FollowPointer(const PointerEvent& event) {
    const RectTransform* track = handle ? handle->ParentRect() : nullptr;
    if (!track)
        track = &RectTransform::Of(Object());
    const Rectangle area = track->Area();
    if (!CanInteract() || area.IsEmpty())
        return;
    const float part = (track->FromScreen(event.position).x - area.low.x) / area.Width();
    SetValue(minimum + std::clamp(part, 0.0f, 1.0f) * (maximum - minimum));
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    if (event.button == PointerButton::Left && !event.isTouch)
        FollowPointer(event);
}

void Slider::OnPointerClick(const PointerEvent& event) {
    if (event.isTouch)
        FollowPointer(event);
}

bool Slider::OnNavigate(Direction direction) {
    if (!CanInteract() || direction == Direction::Up || direction == Direction::Down)
        return false;
    const float usual = wholeNumbers ? 1.0f : (maximum - minimum) * 0.1f;
    const float by = step > 0.0f ? step : usual;
    SetValue(value + (direction == Direction::Right ? by : -by));
    return true;
}
