#pragma once

#include <glm/vec3.hpp>

template <typename T>
class Description;

// How far the view of a map may go: a box of the world, of which only the sides count.
struct MapBounds {
    static void Describe(Description<MapBounds>& description);

    glm::vec3 center{0.0f};
    glm::vec3 extents{0.0f}; // half of its size

    // Moved inside by x and z; the height stays.
    glm::vec3 Clamp(const glm::vec3& position) const;
};
