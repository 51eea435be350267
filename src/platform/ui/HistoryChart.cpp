#include "platform/ui/HistoryChart.h"

#include "platform/graphics/InkShapes.h"
#include "platform/scene/Description.h"
#include "platform/ui/Layout.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<HistoryChart> registration;

namespace {

constexpr float gap = 10.0f;
constexpr float lineWidth = 3.0f;
constexpr float dotRadius = 6.0f;

std::string Written(float number) {
    return std::to_string(std::lround(number));
}

// 1, 2 or 5 with noughts: the shortest that is long enough.
template <typename Test>
float RoundStep(const Test& isEnough) {
    for (float power = 1.0f;; power *= 10.0f)
        for (const float first : {1.0f, 2.0f, 5.0f})
            if (isEnough(first * power))
                return first * power;
}

void PlaceText(const Text& text, glm::vec2 corner) {
    const float width = text.PreferredWidth();
    Layout::Place(text.Rect(), corner, {width, text.HeightFor(width)});
}

// With its middle at that height.
void PlaceBeside(const Text& text, float left, float down) {
    PlaceText(text, {left, down - text.HeightFor(text.PreferredWidth()) * 0.5f});
}

} // namespace

void HistoryChart::Describe(Description<HistoryChart>& description) {
    description.Inherits<Chart>()
        .Fields<&HistoryChart::lastValue, &HistoryChart::limitValue, &HistoryChart::limitColor>();
}

const std::vector<float>& HistoryChart::Points() const {
    static const std::vector<float> none;
    return series.empty() ? none : series.front().points;
}

std::optional<float> HistoryChart::Limit() const {
    if (series.size() < 2 || series[1].points.empty())
        return std::nullopt;
    return series[1].points.front();
}

void HistoryChart::Redraw() {
    FindRules();
    std::vector<std::string> written;
    for (const float number : rules)
        written.push_back(Written(number));
    Write(numbers, label, written);
    Write(names, label, categories);
    lastValue->SetText(Points().empty() ? "" : Written(Points().back()));
    limitValue->SetText(Limit() ? Written(*Limit()) : "");
}

void HistoryChart::FindRules() {
    rules.clear();
    std::vector<float> all = Points();
    if (all.empty())
        return;
    if (Limit())
        all.push_back(*Limit());
    const auto [lowest, highest] = std::minmax_element(all.begin(), all.end());
    const float step = RoundStep([low = *lowest, high = *highest](float length) {
        return std::ceil(high / length) - std::floor(low / length) <= 4.0f;
    });
    float first = std::floor(*lowest / step);
    if (*lowest == *highest && first > 0.0f)
        first -= 1.0f; // a single value stands in the middle
    const float last = std::max(std::ceil(*highest / step), first + 2.0f);
    for (float count = first; count <= last; count += 1.0f)
        rules.push_back(count * step);
}

HistoryChart::Plot HistoryChart::PlotIn(glm::vec2 size) const {
    const float lineHeight = label->HeightFor(size.x);
    const float right = Limit() ? limitValue->PreferredWidth() + gap : 0.0f;
    return {WidestOf(numbers) + gap,   size.x - right, lineHeight * 0.5f,
            size.y - lineHeight - gap, rules.front(),  rules.back()};
}

// The last value stands between the last dot and the rules' end.
float HistoryChart::Across(const Plot& plot, std::size_t point) const {
    const float first = plot.left + 2.0f * gap;
    const float last = plot.right - lastValue->PreferredWidth() - 2.0f * gap;
    const std::size_t count = Points().size();
    return count < 2 ? last
                     : first + (last - first) * static_cast<float>(point) / static_cast<float>(count - 1);
}

void HistoryChart::PlaceChildren(glm::vec2 size) const {
    if (rules.empty())
        return;
    const Plot plot = PlotIn(size);
    for (std::size_t i = 0; i < rules.size(); ++i)
        PlaceBeside(*numbers[i], plot.left - gap - numbers[i]->PreferredWidth(), plot.Down(rules[i]));
    if (Limit())
        PlaceBeside(*limitValue, plot.right + gap, plot.Down(*Limit()));
    PlaceNames(plot);
    PlaceLastValue(plot);
}

// From the last one back, in even steps, so that none touch.
void HistoryChart::PlaceNames(const Plot& plot) const {
    const std::size_t count = std::min(categories.size(), Points().size());
    const float room = Across(plot, 1) - Across(plot, 0);
    const float needed = WidestOf(names) + gap;
    const auto step = static_cast<std::size_t>(RoundStep(
        [&](float length) { return length * room >= needed || length >= static_cast<float>(count); }));
    for (std::size_t i = 0; i < count; ++i) {
        const Text& name = *names[i];
        name.Rect().SetLocalScale(glm::vec3((count - 1 - i) % step == 0 ? 1.0f : 0.0f));
        PlaceText(name, {Across(plot, i) - name.PreferredWidth() * 0.5f, plot.bottom + gap});
    }
}

void HistoryChart::PlaceLastValue(const Plot& plot) const {
    const float height = lastValue->HeightFor(lastValue->PreferredWidth());
    float down = plot.Down(Points().back());
    if (Limit() && std::abs(plot.Down(*Limit()) - down) < height * 0.5f)
        down = plot.Down(*Limit()) + (Points().back() < *Limit() ? height : -height) * 0.6f;
    PlaceBeside(*lastValue, Across(plot, Points().size() - 1) + dotRadius + gap * 0.5f, down);
}

// A rule would cross the last value out.
bool HistoryChart::IsWrittenAt(float down) const {
    const RectTransform& place = lastValue->Rect();
    const float middle = (place.Pivot().y - 0.5f) * place.Height() - place.AnchoredPosition().y;
    return std::abs(middle - down) < place.Height() * 0.4f;
}

void HistoryChart::DrawInk(InkShapes& shapes) const {
    if (rules.empty())
        return;
    const Plot plot = PlotIn(Size());
    for (const float number : rules) {
        const float down = plot.Down(number);
        const float right = IsWrittenAt(down) ? Across(plot, Points().size() - 1) : plot.right;
        shapes.AddLine({plot.left, -down}, {right, -down}, 1.0f, number == rules.front() ? ink : rule);
    }
    if (Limit())
        shapes.AddDashes({plot.left, -plot.Down(*Limit())}, {plot.right, -plot.Down(*Limit())}, 2.0f, 9.0f,
                         limitColor);

    const std::vector<float>& points = Points();
    const auto at = [&](std::size_t point) {
        return glm::vec2(Across(plot, point), -plot.Down(points[point]));
    };
    const bool hasRoomForDots = points.size() < 2 || at(1).x - at(0).x > 3.0f * dotRadius;
    for (std::size_t i = 1; i < points.size(); ++i)
        shapes.AddLine(at(i - 1), at(i), hasRoomForDots ? lineWidth : lineWidth * 0.5f, ink);
    for (std::size_t i = 0; i + 1 < points.size() && hasRoomForDots; ++i) {
        shapes.AddDot(at(i), dotRadius, ink);
        shapes.AddDot(at(i), dotRadius - 2.0f, paper);
    }
    shapes.AddDot(at(points.size() - 1), dotRadius, ink);
}
