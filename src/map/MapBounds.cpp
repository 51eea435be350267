#include "map/MapBounds.h"

#include "platform/scene/Description.h"

#include <glm/common.hpp>

void MapBounds::Describe(Description<MapBounds>& description) {
    description.Field("center", &MapBounds::center).Field("extents", &MapBounds::extents);
}

glm::vec3 MapBounds::Clamp(const glm::vec3& position) const {
    const glm::vec3 inside = glm::clamp(position, center - extents, center + extents);
    return {inside.x, position.y, inside.z};
}
