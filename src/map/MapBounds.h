#pragma once

#include <glm/vec3.hpp>

#include <vector>

template <typename T>
class Description;

// How far the view of a map may go: a box of the world, of which only the sides count. Where there are
// places, it also stays near one of them.
struct MapBounds {
    static void Describe(Description<MapBounds>& description);

    glm::vec3 center{0.0f};
    glm::vec3 extents{0.0f}; // half of its size
    float turn = 0.0f;       // of the box, in degrees as a map is turned

    std::vector<glm::vec3> places; // on the ground
    float reach = 0.0f;            // around each

    MapBounds MovedBy(const glm::vec3& way) const;
    // Moved inside by x and z; the height stays.
    glm::vec3 Clamp(const glm::vec3& position) const;
};
