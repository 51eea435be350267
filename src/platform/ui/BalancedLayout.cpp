#include "platform/ui/BalancedLayout.h"

#include "platform/scene/Description.h"
#include "platform/ui/Layout.h"
#include "platform/ui/RectTransform.h"

#include <algorithm>

static const ComponentClass<BalancedLayout> registration;

void BalancedLayout::Describe(Description<BalancedLayout>& description) {
    description.Inherits<LayoutGroup>()
        .Fields<&BalancedLayout::columns, &BalancedLayout::narrowest, &BalancedLayout::line>();
}

std::vector<RectTransform*> BalancedLayout::Articles() const {
    std::vector<RectTransform*> articles = Placed();
    std::erase(articles, line.Get());
    return articles;
}

int BalancedLayout::ColumnCount(float width) const {
    const float room = Inside({width, 0.0f}).x + spacing.x;
    int count = columns;
    while (count > 1 && room < (narrowest + spacing.x) * static_cast<float>(count))
        --count;
    return count;
}

float BalancedLayout::ColumnWidth(float width) const {
    const auto count = static_cast<float>(ColumnCount(width));
    return std::max((Inside({width, 0.0f}).x - spacing.x * (count - 1.0f)) / count, 0.0f);
}

float BalancedLayout::PreferredWidth() const {
    float widest = 0.0f;
    for (const RectTransform* child : Articles())
        widest = std::max(widest, Layout::PreferredWidth(*child));
    return PaddingSize().x + (widest + spacing.x) * static_cast<float>(columns) - spacing.x;
}

std::pair<std::vector<glm::vec2>, float> BalancedLayout::Spread(const std::vector<RectTransform*>& children,
                                                                float width) const {
    const float columnWidth = ColumnWidth(width);
    std::vector<float> depths(static_cast<std::size_t>(ColumnCount(width)), 0.0f);
    std::vector<glm::vec2> places;
    for (const RectTransform* child : children) {
        const auto shortest = std::min_element(depths.begin(), depths.end());
        if (*shortest > 0.0f)
            *shortest += spacing.y;
        places.emplace_back(static_cast<float>(shortest - depths.begin()), *shortest);
        *shortest += Layout::HeightFor(*child, columnWidth);
    }
    return {places, *std::max_element(depths.begin(), depths.end())};
}

float BalancedLayout::HeightFor(float width) const {
    return Spread(Articles(), width).second + PaddingSize().y;
}

void BalancedLayout::PlaceChildren(glm::vec2 size) const {
    const std::vector<RectTransform*> children = Articles();
    const float width = ColumnWidth(size.x);
    const std::vector<glm::vec2> places = Spread(children, size.x).first;
    for (std::size_t i = 0; i < children.size(); ++i) {
        const glm::vec2 corner(places[i].x * (width + spacing.x), places[i].y);
        Layout::Place(*children[i], glm::vec2(padding.x, padding.y) + corner,
                      {width, Layout::HeightFor(*children[i], width)});
    }
    if (line)
        Layout::Place(*line, {padding.x + width + spacing.x * 0.5f, padding.y},
                      {line->SizeDelta().x, ColumnCount(size.x) > 1 ? size.y - PaddingSize().y : 0.0f});
}
