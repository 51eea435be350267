#include "platform/graphics/CameraPlace.h"

#include "platform/scene/SceneObject.h"
#include "platform/scene/Transform.h"

#include <glm/common.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/mat3x3.hpp>
#include <glm/trigonometric.hpp>

#include <cmath>

namespace {

glm::quat RotationOf(const Transform& transform) {
    return glm::quat_cast(glm::mat3(transform.Right(), transform.Up(), transform.Forward()));
}

} // namespace

CameraPlace CameraPlace::Of(const Transform& transform, const Lens& lens) {
    return {transform.Position(), RotationOf(transform), lens};
}

void CameraPlace::ApplyTo(Transform& transform) const {
    transform.SetPosition(position);
    const SceneObject* parent = transform.Object().Parent();
    const glm::quat above = parent ? RotationOf(const_cast<SceneObject*>(parent)->Transform())
                                   : glm::quat(1.0f, 0.0f, 0.0f, 0.0f);
    const glm::mat3 axes = glm::mat3_cast(glm::inverse(above) * rotation);
    // Transforms turn about Z first, then X, then Y.
    transform.SetLocalRotation(
        glm::degrees(glm::vec3(-std::asin(glm::clamp(axes[2].y, -1.0f, 1.0f)),
                               std::atan2(axes[2].x, axes[2].z), std::atan2(axes[0].y, axes[1].y))));
}

CameraPlace CameraPlace::Toward(const CameraPlace& other, float share) const {
    return {glm::mix(position, other.position, share),
            glm::slerp(rotation, other.rotation, share),
            {glm::mix(lens.orthographicSize, other.lens.orthographicSize, share),
             glm::mix(lens.fieldOfView, other.lens.fieldOfView, share)}};
}
