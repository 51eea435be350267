#include "ui/story/Signature.h"

#include "platform/assets/Assets.h"
#include "platform/graphics/Renderer.h"
#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"

#include <glm/geometric.hpp>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <unordered_map>

static const ComponentClass<Signature> registration;

namespace {

using Stroke = std::vector<glm::vec2>;

constexpr int stepsBetweenPoints = 12;

// A smooth curve through all points.
Stroke Smooth(const Stroke& points) {
    Stroke line;
    const auto at = [&points](std::size_t index) { return points[std::min(index, points.size() - 1)]; };
    for (std::size_t i = 0; i + 1 < points.size(); ++i)
        for (int step = 0; step < stepsBetweenPoints; ++step) {
            const float t = static_cast<float>(step) / stepsBetweenPoints;
            const glm::vec2 before = i > 0 ? at(i - 1) : at(0);
            const glm::vec2 slope = (at(i + 1) - before) * 0.5f;
            const glm::vec2 nextSlope = (at(i + 2) - at(i)) * 0.5f;
            const float t2 = t * t;
            const float t3 = t2 * t;
            line.push_back((2.0f * t3 - 3.0f * t2 + 1.0f) * at(i) + (t3 - 2.0f * t2 + t) * slope +
                           (3.0f * t2 - 2.0f * t3) * at(i + 1) + (t3 - t2) * nextSlope);
        }
    line.push_back(points.back());
    return line;
}

// Points that the pen goes through, in heights of the signature from its lower left.
std::vector<Stroke> ReadLines(const std::string& hand) {
    const auto strokes = nlohmann::json::parse(Assets::ReadText(hand).value());
    std::vector<Stroke> smooth;
    for (const auto& points : strokes) {
        Stroke stroke;
        for (const auto& point : points)
            stroke.emplace_back(point[0].get<float>(), point[1].get<float>());
        smooth.push_back(Smooth(stroke));
    }
    return smooth;
}

} // namespace

void Signature::Describe(Description<Signature>& description) {
    description.Inherits<Graphic>().Fields<&Signature::nib>().Property("fillAmount", &Signature::FillAmount,
                                                                       &Signature::SetFillAmount);
}

const std::vector<Stroke>& Signature::Lines() const {
    static std::unordered_map<std::string, std::vector<Stroke>> hands;
    const auto known = hands.find(hand.path);
    return known != hands.end() ? known->second : hands[hand.path] = ReadLines(hand.path);
}

std::size_t Signature::WrittenPoints() const {
    std::size_t points = 0;
    for (const Stroke& line : Lines())
        points += line.size();
    return static_cast<std::size_t>(std::lround(static_cast<float>(points) * fillAmount));
}

glm::vec2 Signature::PenPoint() const {
    std::size_t written = WrittenPoints();
    for (const Stroke& line : Lines()) {
        if (written < line.size())
            return line[written] * Rect().Height();
        written -= line.size();
    }
    return Lines().back().back() * Rect().Height();
}

void Signature::Draw(Renderer& renderer, const Brush& given) const {
    std::size_t written = WrittenPoints();
    Brush brush = given;
    brush.tint = Color(glm::vec4(given.tint) * GetColor() * Tint());
    const Rectangle area = Rect().LaidOutArea();
    for (const Stroke& line : Lines()) {
        const std::size_t count = std::min(written, line.size());
        written -= count;
        Stroke placed;
        for (std::size_t i = 0; i < count; ++i)
            placed.push_back(area.low + line[i] * area.Height());
        DrawStroke(renderer, brush, placed);
    }
}

// Four corners for each point: the ink, and beside it where it ends softly.
void Signature::DrawStroke(Renderer& renderer, const Brush& brush, const Stroke& line) const {
    if (line.size() < 2)
        return;
    constexpr float softness = 0.9f;
    const std::uint32_t ink = Color().ToBytes();
    const std::uint32_t nothing = Color().WithAlpha(0.0f).ToBytes();
    std::vector<Vertex> corners;
    std::vector<std::uint16_t> triangles;
    for (std::size_t i = 0; i < line.size(); ++i) {
        const glm::vec2 along = line[std::min(i + 1, line.size() - 1)] - line[i > 0 ? i - 1 : 0];
        const glm::vec2 direction = along / std::max(glm::length(along), 0.001f);
        const glm::vec2 across(-direction.y, direction.x);
        const float ends =
            std::min({1.0f, static_cast<float>(i + 1) / 8.0f, static_cast<float>(line.size() - i) / 8.0f});
        const float half = nib * 0.5f * ends * (0.3f + 0.7f * std::max(0.0f, std::abs(direction.y)));
        for (const auto& [distance, color] : {std::pair(-half - softness, nothing), std::pair(-half, ink),
                                              std::pair(half, ink), std::pair(half + softness, nothing)})
            corners.push_back({line[i] + across * distance, glm::vec2(0.0f), color});
        if (i == 0)
            continue;
        for (int side = 0; side < 3; ++side) {
            const auto here = static_cast<std::uint16_t>(4 * i + static_cast<std::size_t>(side));
            const auto before = static_cast<std::uint16_t>(here - 4);
            triangles.insert(triangles.end(),
                             {before, here, static_cast<std::uint16_t>(here + 1), before,
                              static_cast<std::uint16_t>(here + 1), static_cast<std::uint16_t>(before + 1)});
        }
    }
    renderer.Draw(corners, triangles, brush);
}
