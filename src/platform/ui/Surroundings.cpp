#include "platform/ui/Surroundings.h"

#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"

glm::mat3x2 Combine(const glm::mat3x2& outer, const glm::mat3x2& inner) {
    const glm::mat2 turn(outer[0], outer[1]);
    return {turn * inner[0], turn * inner[1], turn * inner[2] + outer[2]};
}

Rectangle Around(const Rectangle& area, const glm::mat3x2& place) {
    const glm::vec2 center = place * glm::vec3(area.Center(), 1.0f);
    const glm::vec2 half =
        glm::abs(place[0]) * (area.Width() * 0.5f) + glm::abs(place[1]) * (area.Height() * 0.5f);
    return {center - half, center + half};
}

Surroundings Surroundings::Of(const RectTransform& rect) {
    const RectTransform* parent = rect.ParentRect();
    return parent ? Of(*parent).Below(*parent) : Surroundings();
}

Surroundings Surroundings::Below(const RectTransform& rect) const {
    Surroundings below = *this;
    below.place = Combine(place, rect.FlatMatrix());
    const RectTransform::Parts& parts = rect.SwitchedOn();
    if (parts.group) {
        below.opacity *= parts.group->Opacity();
        below.catchesPointer = catchesPointer && parts.group->BlocksRaycasts();
    }
    if (parts.mask)
        below.clip = clip.Common(Around(rect.LaidOutArea(), below.place));
    return below;
}
