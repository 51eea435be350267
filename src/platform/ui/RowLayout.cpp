#include "platform/ui/RowLayout.h"

#include "platform/scene/Description.h"
#include "platform/ui/Layout.h"
#include "platform/ui/RectTransform.h"

#include <algorithm>

static const ComponentClass<RowLayout> registration("RowLayout");

void RowLayout::Describe(Description<RowLayout>& description) {
    description.Inherits<LayoutGroup>()
        .Field("fillsHeight", &RowLayout::fillsHeight)
        .Field("equalWidths", &RowLayout::hasEqualWidths);
}

float RowLayout::MinimumWidth() const {
    float width = PaddingSize().x;
    for (const RectTransform* child : Placed())
        width += Layout::MinimumWidth(*child) + spacing.x;
    return width - (Placed().empty() ? 0.0f : spacing.x);
}

float RowLayout::PreferredWidth() const {
    const std::vector<RectTransform*> children = Placed();
    float sum = 0.0f;
    float widest = 0.0f;
    for (const RectTransform* child : children) {
        const float width = Layout::PreferredWidth(*child);
        sum += width;
        widest = std::max(widest, width);
    }
    const auto count = static_cast<float>(children.size());
    return PaddingSize().x + (hasEqualWidths ? widest * count : sum) +
           spacing.x * std::max(count - 1.0f, 0.0f);
}

float RowLayout::FindWidths(const std::vector<RectTransform*>& children, float room,
                            std::vector<Share>& widths) const {
    room -= spacing.x * std::max(static_cast<float>(children.size()) - 1.0f, 0.0f);
    for (const RectTransform* child : children) {
        if (hasEqualWidths)
            widths.push_back({room / static_cast<float>(children.size()), 0.0f, 0.0f});
        else
            widths.push_back({Layout::PreferredWidth(*child), Layout::MinimumWidth(*child), child->Growth()});
    }
    return ShareRoom(widths, room);
}

float RowLayout::HeightFor(float width) const {
    const std::vector<RectTransform*> children = Placed();
    std::vector<Share> widths;
    FindWidths(children, Inside({width, 0.0f}).x, widths);
    float height = 0.0f;
    for (std::size_t i = 0; i < children.size(); ++i)
        height = std::max(height, Layout::HeightFor(*children[i], widths[i].length));
    return height + PaddingSize().y;
}

void RowLayout::PlaceChildren(glm::vec2 size) const {
    const std::vector<RectTransform*> children = Placed();
    const glm::vec2 inside = Inside(size);
    std::vector<Share> widths;
    const float left = FindWidths(children, inside.x, widths);

    float x = padding.x + std::max(left, 0.0f) * Before().x;
    for (std::size_t i = 0; i < children.size(); ++i) {
        const float width = widths[i].length;
        // What asks for no height at all, a line or a plain area, takes that of the row.
        float height = Layout::HeightFor(*children[i], width);
        if ((fillsHeight && !children[i]->HasOwnHeight()) || height <= 0.0f)
            height = inside.y;
        Layout::Place(*children[i], {x, padding.y + (inside.y - height) * Before().y}, {width, height});
        x += width + spacing.x;
    }
}
