#include "map/MapBounds.h"

#include "platform/scene/Description.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>

#include <algorithm>

void MapBounds::Describe(Description<MapBounds>& description) {
    description.Fields<&MapBounds::center, &MapBounds::extents, &MapBounds::turn>();
}

MapBounds MapBounds::MovedBy(const glm::vec3& way) const {
    MapBounds moved = *this;
    moved.center += way;
    for (glm::vec3& place : moved.places)
        place += way;
    return moved;
}

glm::vec3 MapBounds::Clamp(const glm::vec3& position) const {
    const glm::quat turned = glm::angleAxis(glm::radians(turn), glm::vec3(0.0f, 1.0f, 0.0f));
    const glm::vec3 inside =
        center + turned * glm::clamp(glm::inverse(turned) * (position - center), -extents, extents);
    glm::vec3 ground(inside.x, 0.0f, inside.z);
    if (!places.empty()) {
        const glm::vec3 nearest = std::ranges::min(
            places, {}, [&](const glm::vec3& place) { return glm::distance(place, ground); });
        const float distance = glm::distance(nearest, ground);
        if (distance > reach)
            ground = glm::mix(nearest, ground, reach / distance);
    }
    return {ground.x, position.y, ground.z};
}
