#include "platform/graphics/InkShapes.h"

#include <glm/geometric.hpp>

#include <algorithm>
#include <cmath>
#include <numbers>

std::uint16_t InkShapes::AddCorner(glm::vec2 position, const Color& color, float strength) {
    corners.push_back({position, glm::vec2(0.0f), color.WithAlpha(color.a * strength).ToBytes()});
    return static_cast<std::uint16_t>(corners.size() - 1);
}

// Four lanes of corners along the line: nothing, ink, ink, nothing.
void InkShapes::AddLine(glm::vec2 from, glm::vec2 to, float width, const Color& color) {
    const glm::vec2 way = to - from;
    if (glm::dot(way, way) <= 0.0f)
        return;
    const glm::vec2 across = glm::normalize(glm::vec2(-way.y, way.x));
    const float solid = std::max(width - pixel, 0.0f) * 0.5f;
    const float strength = std::min(width / pixel, 1.0f);
    const float lanes[] = {-solid - pixel, -solid, solid, solid + pixel};
    std::uint16_t before[2] = {};
    for (int lane = 0; lane < 4; ++lane) {
        const float ink = lane == 1 || lane == 2 ? strength : 0.0f;
        const std::uint16_t here[] = {AddCorner(from + across * lanes[lane], color, ink),
                                      AddCorner(to + across * lanes[lane], color, ink)};
        if (lane > 0)
            triangles.insert(triangles.end(), {before[0], before[1], here[1], before[0], here[1], here[0]});
        std::copy(std::begin(here), std::end(here), before);
    }
}

void InkShapes::AddDashes(glm::vec2 from, glm::vec2 to, float width, float dash, const Color& color) {
    const float length = glm::distance(from, to);
    const glm::vec2 way = length > 0.0f ? (to - from) / length : glm::vec2(0.0f);
    for (float at = 0.0f; at < length; at += dash * 1.7f)
        AddLine(from + way * at, from + way * std::min(at + dash, length), width, color);
}

void InkShapes::AddDot(glm::vec2 center, float radius, const Color& color) {
    constexpr int steps = 20;
    const std::uint16_t middle = AddCorner(center, color, 1.0f);
    const auto first = static_cast<std::uint16_t>(middle + 1);
    for (int step = 0; step < steps; ++step) {
        const float angle = 2.0f * std::numbers::pi_v<float> * static_cast<float>(step) / steps;
        const glm::vec2 outward(std::cos(angle), std::sin(angle));
        AddCorner(center + outward * (radius - pixel * 0.5f), color, 1.0f);
        AddCorner(center + outward * (radius + pixel * 0.5f), color, 0.0f);
        const auto inner = static_cast<std::uint16_t>(first + 2 * step);
        const auto next = static_cast<std::uint16_t>(first + 2 * ((step + 1) % steps));
        const auto outer = static_cast<std::uint16_t>(inner + 1);
        const auto nextOuter = static_cast<std::uint16_t>(next + 1);
        triangles.insert(triangles.end(),
                         {middle, inner, next, inner, outer, nextOuter, inner, nextOuter, next});
    }
}

void InkShapes::AddHatching(const Rectangle& area, float distance, float width, const Color& color) {
    if (area.IsEmpty())
        return;
    const float height = area.Height();
    for (float start = area.low.x - height + distance * 0.5f; start < area.high.x; start += distance) {
        const float left = std::max(start, area.low.x);
        const float right = std::min(start + height, area.high.x);
        AddLine({left, area.low.y + left - start}, {right, area.low.y + right - start}, width, color);
    }
    const glm::vec2 round[] = {
        area.low, {area.high.x, area.low.y}, area.high, {area.low.x, area.high.y}, area.low};
    for (int side = 0; side < 4; ++side)
        AddLine(round[side], round[side + 1], width, color);
}

void InkShapes::Draw(Renderer& renderer, const Brush& brush) const {
    if (!triangles.empty())
        renderer.Draw(corners, triangles, brush);
}
