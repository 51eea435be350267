#pragma once

#include <glm/ext/quaternion_float.hpp>
#include <glm/vec3.hpp>

class Transform;

// How wide a camera sees.
struct Lens {
    float orthographicSize = 0.0f; // half of the height that is seen; 0 for a view in perspective
    float fieldOfView = 40.0f;     // degrees from bottom to top, in perspective
};

// Where a camera stands, where it looks and how wide.
struct CameraPlace {
    glm::vec3 position{0.0f};
    glm::quat rotation{1.0f, 0.0f, 0.0f, 0.0f};
    Lens lens;

    static CameraPlace Of(const Transform& transform, const Lens& lens);
    void ApplyTo(Transform& transform) const;
    CameraPlace Toward(const CameraPlace& other, float share) const;
};
