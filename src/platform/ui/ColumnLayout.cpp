#include "platform/ui/ColumnLayout.h"

#include "platform/scene/Description.h"
#include "platform/ui/Layout.h"
#include "platform/ui/RectTransform.h"

#include <algorithm>

static const ComponentClass<ColumnLayout> registration;

namespace {

float WidthOf(const RectTransform& child, float room) {
    return child.HasOwnWidth() ? Layout::PreferredWidth(child) : room;
}

} // namespace

void ColumnLayout::Describe(Description<ColumnLayout>& description) {
    description.Inherits<LayoutGroup>();
}

float ColumnLayout::MinimumWidth() const {
    float width = 0.0f;
    for (const RectTransform* child : Placed())
        width = std::max(width, Layout::MinimumWidth(*child));
    return width + PaddingSize().x;
}

float ColumnLayout::PreferredWidth() const {
    float width = 0.0f;
    for (const RectTransform* child : Placed())
        width = std::max(width, Layout::PreferredWidth(*child));
    return width + PaddingSize().x;
}

float ColumnLayout::HeightFor(float width) const {
    const float room = Inside({width, 0.0f}).x;
    const std::vector<RectTransform*> children = Placed();
    float height = PaddingSize().y + spacing.y * std::max(static_cast<float>(children.size()) - 1.0f, 0.0f);
    for (const RectTransform* child : children)
        height += Layout::HeightFor(*child, WidthOf(*child, room));
    return height;
}

void ColumnLayout::PlaceChildren(glm::vec2 size) const {
    const std::vector<RectTransform*> children = Placed();
    if (children.empty())
        return;
    const glm::vec2 inside = Inside(size);
    std::vector<Share> heights;
    for (const RectTransform* child : children) {
        const float width = WidthOf(*child, inside.x);
        heights.push_back(
            {Layout::HeightFor(*child, width), Layout::MinimumHeight(*child, width), child->Growth()});
    }
    const float gaps = spacing.y * static_cast<float>(children.size() - 1);
    const float left = ShareRoom(heights, inside.y - gaps);

    float top = padding.y + std::max(left, 0.0f) * Before().y;
    for (std::size_t i = 0; i < children.size(); ++i) {
        const float width = WidthOf(*children[i], inside.x);
        Layout::Place(*children[i], {padding.x + (inside.x - width) * Before().x, top},
                      {width, heights[i].length});
        top += heights[i].length + spacing.y;
    }
}
