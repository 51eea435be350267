#include "platform/ui/Scrollbar.h"

#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"

#include <algorithm>

static const ComponentClass<Scrollbar> registration;

namespace {

constexpr float shortestHandle = 0.08f; // of the bar

} // namespace

void Scrollbar::Describe(Description<Scrollbar>& description) {
    description.Inherits<Selectable>()
        .Field("horizontal", &Scrollbar::isHorizontal)
        .Fields<&Scrollbar::handle>()
        .Events<&Scrollbar::onValueChanged>();
}

void Scrollbar::OnCreated() {
    Selectable::OnCreated();
    PlaceHandle();
}

void Scrollbar::SetValue(float newValue) {
    newValue = std::clamp(newValue, 0.0f, 1.0f);
    if (newValue == value)
        return;
    Show(newValue, visiblePart);
    onValueChanged.Raise(value);
}

void Scrollbar::Show(float newValue, float part) {
    value = std::clamp(newValue, 0.0f, 1.0f);
    visiblePart = std::clamp(part, 0.0f, 1.0f);
    PlaceHandle();
}

float Scrollbar::HandleLength() const {
    return std::max(visiblePart, shortestHandle);
}

void Scrollbar::PlaceHandle() {
    if (!handle)
        return;
    const float low = value * (1.0f - HandleLength());
    const float high = low + HandleLength();
    if (isHorizontal)
        handle->SetAnchors({low, 0.0f}, {high, 1.0f});
    else
        handle->SetAnchors({0.0f, low}, {1.0f, high});
}

float Scrollbar::PositionOf(const PointerEvent& event) const {
    const RectTransform& rect = RectTransform::Of(Object());
    const Rectangle area = rect.Area();
    const glm::vec2 part = (rect.FromScreen(event.position) - area.low) /
                           glm::max(glm::vec2(area.Width(), area.Height()), glm::vec2(1.0f));
    return isHorizontal ? part.x : part.y;
}

// A press on the handle holds it where it is; one beside it brings its middle there.
void Scrollbar::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    const float low = value * (1.0f - HandleLength());
    grip = PositionOf(event) - low;
    if (grip < 0.0f || grip > HandleLength())
        grip = HandleLength() * 0.5f;
    OnDrag(event);
}

void Scrollbar::OnDragBegin(const PointerEvent& event) {
    OnDrag(event);
}

void Scrollbar::OnDrag(const PointerEvent& event) {
    const float way = 1.0f - HandleLength();
    if (CanInteract() && way > 0.0f)
        SetValue((PositionOf(event) - grip) / way);
}

void Scrollbar::OnDragEnd(const PointerEvent&) {}
