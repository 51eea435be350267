#include "platform/ui/LayoutGroup.h"

#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"

#include <algorithm>

void LayoutGroup::Describe(Description<LayoutGroup>& description) {
    using Self = LayoutGroup;
    description.Fields<&Self::spacing, &Self::padding>()
        .Field("align", &Self::placement)
        .Field("reversed", &Self::isReversed);
}

void LayoutGroup::SetSpacing(float value) {
    if (spacing == glm::vec2(value))
        return;
    spacing = glm::vec2(value);
    Changed();
}

void LayoutGroup::SetPlacement(Placement value) {
    if (placement == value)
        return;
    placement = value;
    Changed();
}

void LayoutGroup::OnSwitchedOn() {
    Changed();
}

void LayoutGroup::OnSwitchedOff() {
    Changed();
}

void LayoutGroup::Changed() {
    RectTransform::Of(Object()).ChildrenChanged();
}

std::vector<RectTransform*> LayoutGroup::Placed() const {
    std::vector<RectTransform*> placed;
    for (SceneObject* child : Object().Children()) {
        RectTransform* rect = RectTransform::Find(*child);
        if (child->IsActive() && rect && !rect->IsFree())
            placed.push_back(rect);
    }
    if (isReversed)
        std::reverse(placed.begin(), placed.end());
    return placed;
}

glm::vec2 LayoutGroup::Before() const {
    const int index = static_cast<int>(placement);
    return {static_cast<float>(index % 3) * 0.5f, static_cast<float>(index / 3) * 0.5f};
}

float LayoutGroup::ShareRoom(std::vector<Share>& shares, float room) {
    float growth = 0.0f;
    for (const Share& share : shares) {
        room -= share.length;
        growth += share.growth;
    }
    if (room > 0.0f && growth > 0.0f) {
        for (Share& share : shares)
            share.length += room * share.growth / growth;
        return 0.0f;
    }
    // Those that would grow give way first.
    for (const bool isGrowing : {true, false}) {
        float yielding = 0.0f;
        for (const Share& share : shares)
            if ((share.growth > 0.0f) == isGrowing)
                yielding += share.length - share.minimum;
        if (room >= 0.0f || yielding <= 0.0f)
            continue;
        const float part = std::min(-room / yielding, 1.0f);
        for (Share& share : shares)
            if ((share.growth > 0.0f) == isGrowing)
                share.length -= (share.length - share.minimum) * part;
        room = std::min(room + yielding, 0.0f);
    }
    return room;
}
