#include "platform/ui/RowLayout.h"

#include "platform/scene/Description.h"
#include "platform/ui/Layout.h"
#include "platform/ui/RectTransform.h"

#include <algorithm>

static const ComponentClass<RowLayout> registration;

void RowLayout::Describe(Description<RowLayout>& description) {
    description.Inherits<LayoutGroup>()
        .Fields<&RowLayout::fillsHeight>()
        .Field("equalWidths", &RowLayout::hasEqualWidths)
        .Fields<&RowLayout::wraps>();
}

float RowLayout::MinimumWidth() const {
    if (wraps)
        return 0.0f;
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

std::vector<RowLayout::Line> RowLayout::LinesIn(float room) const {
    if (!wraps)
        return {Placed()};
    std::vector<Line> lines(1);
    float taken = 0.0f;
    for (RectTransform* child : Placed()) {
        const float width = Layout::PreferredWidth(*child);
        if (taken + width > room && !lines.back().empty()) {
            lines.emplace_back();
            taken = 0.0f;
        }
        lines.back().push_back(child);
        taken += width + spacing.x;
    }
    return lines;
}

float RowLayout::LineHeight(const Line& line, float room) const {
    std::vector<Share> widths;
    FindWidths(line, room, widths);
    float height = 0.0f;
    for (std::size_t i = 0; i < line.size(); ++i)
        height = std::max(height, Layout::HeightFor(*line[i], widths[i].length));
    return height;
}

float RowLayout::HeightFor(float width) const {
    const float room = Inside({width, 0.0f}).x;
    float height = PaddingSize().y - spacing.y;
    for (const Line& line : LinesIn(room))
        height += LineHeight(line, room) + spacing.y;
    return height;
}

void RowLayout::PlaceChildren(glm::vec2 size) const {
    const glm::vec2 inside = Inside(size);
    const std::vector<Line> lines = LinesIn(inside.x);
    float top = padding.y;
    for (const Line& line : lines) {
        const float height = lines.size() == 1 ? inside.y : LineHeight(line, inside.x);
        PlaceLine(line, top, {inside.x, height});
        top += height + spacing.y;
    }
}

void RowLayout::PlaceLine(const Line& line, float top, glm::vec2 inside) const {
    std::vector<Share> widths;
    const float left = FindWidths(line, inside.x, widths);

    float x = padding.x + std::max(left, 0.0f) * Before().x;
    for (std::size_t i = 0; i < line.size(); ++i) {
        const float width = widths[i].length;
        // What asks for no height at all, a line or a plain area, takes that of the row.
        float height = Layout::HeightFor(*line[i], width);
        if ((fillsHeight && !line[i]->HasOwnHeight()) || height <= 0.0f)
            height = inside.y;
        Layout::Place(*line[i], {x, top + (inside.y - height) * Before().y}, {width, height});
        x += width + spacing.x;
    }
}
