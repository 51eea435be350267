#pragma once

#include <glm/common.hpp>
#include <glm/vec2.hpp>

// An upright rectangle with Y up, as clip areas and the places of words are given.
struct Rectangle {
    glm::vec2 low{0.0f};
    glm::vec2 high{0.0f};

    float Width() const { return high.x - low.x; }
    float Height() const { return high.y - low.y; }
    glm::vec2 Center() const { return (low + high) * 0.5f; }
    bool IsEmpty() const { return high.x <= low.x || high.y <= low.y; }
    bool Contains(const glm::vec2& point) const {
        return point.x >= low.x && point.x < high.x && point.y >= low.y && point.y < high.y;
    }
    Rectangle Common(const Rectangle& other) const {
        return {glm::max(low, other.low), glm::min(high, other.high)};
    }

    bool operator==(const Rectangle&) const = default;
};
