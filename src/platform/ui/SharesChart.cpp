#include "platform/ui/SharesChart.h"

#include "platform/graphics/InkShapes.h"
#include "platform/scene/Description.h"
#include "platform/ui/Layout.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"

#include <algorithm>
#include <cstdio>

static const ComponentClass<SharesChart> registration;

namespace {

constexpr float widestName = 0.46f; // of the whole width; longer names are wrapped
constexpr float barHeight = 16.0f;
constexpr float gap = 12.0f;
constexpr float lineWidth = 1.5f;

} // namespace

void SharesChart::Describe(Description<SharesChart>& description) {
    description.Inherits<Chart>();
}

float SharesChart::ShareOf(std::size_t row) const {
    return row < series.size() && !series[row].points.empty() ? series[row].points.front() : 0.0f;
}

void SharesChart::Redraw() {
    std::vector<std::string> numbers;
    for (std::size_t row = 0; row < categories.size(); ++row) {
        char number[32];
        std::snprintf(number, sizeof number, "%.1f %%", static_cast<double>(ShareOf(row)));
        numbers.emplace_back(number);
    }
    Write(names, label, categories);
    Write(shares, value, numbers);
}

float SharesChart::NameWidth(float width) const {
    return std::min(WidestOf(names) + 1.0f, width * widestName);
}

float SharesChart::RowHeight(std::size_t row, float nameWidth) const {
    return std::max(names[row]->HeightFor(nameWidth), barHeight) + spacing.y;
}

float SharesChart::BarLength(std::size_t row, float width) const {
    float greatest = 0.0f;
    for (std::size_t other = 0; other < categories.size(); ++other)
        greatest = std::max(greatest, ShareOf(other));
    const float room = width - NameWidth(width) - WidestOf(shares) - 2.0f * gap;
    return greatest > 0.0f ? std::max(ShareOf(row) / greatest * room, 0.0f) : 0.0f;
}

float SharesChart::HeightFor(float width) const {
    float height = 0.0f;
    for (std::size_t row = 0; row < categories.size() && row < names.size(); ++row)
        height += RowHeight(row, NameWidth(width));
    return height;
}

void SharesChart::PlaceChildren(glm::vec2 size) const {
    const float nameWidth = NameWidth(size.x);
    float top = 0.0f;
    for (std::size_t row = 0; row < categories.size() && row < names.size(); ++row) {
        const float height = RowHeight(row, nameWidth);
        const auto place = [&](const Text& text, float left, float width) {
            const float ownHeight = text.HeightFor(width);
            Layout::Place(text.Rect(), {left, top + (height - ownHeight) * 0.5f}, {width, ownHeight});
        };
        place(*names[row], 0.0f, nameWidth);
        place(*shares[row], nameWidth + 2.0f * gap + BarLength(row, size.x), shares[row]->PreferredWidth());
        top += height;
    }
}

void SharesChart::DrawInk(InkShapes& shapes) const {
    if (categories.empty() || names.size() < categories.size())
        return;
    const float width = Size().x;
    const float axis = NameWidth(width) + gap;
    float top = 0.0f;
    for (std::size_t row = 0; row < categories.size(); ++row) {
        const float height = RowHeight(row, NameWidth(width));
        const float middle = top + height * 0.5f;
        shapes.AddHatching(
            {{axis, -middle - barHeight * 0.5f}, {axis + BarLength(row, width), -middle + barHeight * 0.5f}},
            6.0f, lineWidth, ink);
        top += height;
    }
    shapes.AddLine({axis, 0.0f}, {axis, -top}, lineWidth, ink);
}
