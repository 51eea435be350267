#pragma once

#include "platform/scene/Ref.h"
#include "platform/scene/SceneObject.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include <limits>
#include <span>

// Where a ray met an object.
struct RayHit {
    Ref<SceneObject> object{};
    int layer = 0;
    glm::vec3 point{0.0f};
    float distance = 0.0f;
    glm::vec2 coordinates{0.0f}; // in the texture of a plane or mesh
};

// A straight look into the world, which meets the RayTargets that are switched on.
struct Ray {
    static constexpr float endless = std::numeric_limits<float>::infinity();
    static constexpr int allLayers = -1;

    glm::vec3 origin{0.0f};
    glm::vec3 direction{0.0f, 0.0f, 1.0f}; // of length 1

    // Fills in the nearest hits, nearest first, and answers how many there are. The mask has one bit a layer.
    int Cast(std::span<RayHit> hits, float maximumDistance = endless, int layerMask = allLayers) const;
    glm::vec3 At(float distance) const { return origin + direction * distance; }
};
