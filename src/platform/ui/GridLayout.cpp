#include "platform/ui/GridLayout.h"

#include "platform/scene/Description.h"
#include "platform/ui/Layout.h"
#include "platform/ui/RectTransform.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<GridLayout> registration;

// A hair more than there is, so that a size asked for by the grid itself is enough.
static int CountIn(float room, float cell, float spacing) {
    const float step = std::max(cell + spacing, 1.0f);
    return std::max(static_cast<int>(std::floor((room + spacing + 0.01f) / step)), 1);
}

void GridLayout::Describe(Description<GridLayout>& description) {
    using Self = GridLayout;
    description.Inherits<LayoutGroup>().Fields<&Self::cell, &Self::growsCells, &Self::columns>().Field(
        "downwards", &Self::isDownwards);
}

float GridLayout::MinimumWidth() const {
    return PaddingSize().x + cell.x;
}

float GridLayout::PreferredWidth() const {
    const int count = columns > 0 ? columns : static_cast<int>(Placed().size());
    return PaddingSize().x + static_cast<float>(count) * (cell.x + spacing.x) -
           (count > 0 ? spacing.x : 0.0f);
}

glm::vec2 GridLayout::Cell() const {
    float height = cell.y;
    if (growsCells)
        for (const RectTransform* child : Placed())
            height = std::max(height, Layout::HeightFor(*child, cell.x));
    return {cell.x, height};
}

int GridLayout::ColumnsIn(float width) const {
    return columns > 0 ? columns : CountIn(Inside({width, 0.0f}).x, cell.x, spacing.x);
}

int GridLayout::RowsIn(float height) const {
    return CountIn(Inside({0.0f, height}).y, cell.y, spacing.y);
}

float GridLayout::HeightFor(float width) const {
    const int count = static_cast<int>(Placed().size());
    const int perLine = ColumnsIn(width);
    const int lines = (count + perLine - 1) / perLine;
    return PaddingSize().y + static_cast<float>(lines) * (Cell().y + spacing.y) -
           (lines > 0 ? spacing.y : 0.0f);
}

void GridLayout::PlaceChildren(glm::vec2 size) const {
    const std::vector<RectTransform*> children = Placed();
    if (isDownwards) {
        const int perColumn = RowsIn(size.y);
        for (int i = 0; i < static_cast<int>(children.size()); ++i)
            Layout::Place(*children[i],
                          glm::vec2(padding) + glm::vec2(i / perColumn, i % perColumn) * (cell + spacing),
                          cell);
        return;
    }
    const int perLine = std::min(ColumnsIn(size.x), std::max(static_cast<int>(children.size()), 1));
    const float width = static_cast<float>(perLine) * (cell.x + spacing.x) - spacing.x;
    const float free = std::max(Inside(size).x - width, 0.0f);
    const float freeBelow = std::max(size.y - HeightFor(size.x), 0.0f);
    const glm::vec2 each = Cell();
    const glm::vec2 corner(padding.x + free * Before().x, padding.y + freeBelow * Before().y);
    for (std::size_t i = 0; i < children.size(); ++i) {
        const int index = static_cast<int>(i);
        const glm::vec2 place(index % perLine, index / perLine);
        Layout::Place(*children[i], corner + place * (each + spacing), each);
    }
}
