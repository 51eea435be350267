#include "platform/scene/Transform.h"

#include "platform/scene/Description.h"

#include <glm/ext/matrix_transform.hpp>
#include <glm/matrix.hpp>
#include <glm/trigonometric.hpp>

static const ComponentClass<Transform> registration;

void Transform::Describe(Description<::Transform>& description) {
    using Self = ::Transform;
    description.Property("position", &Self::LocalPosition, &Self::SetLocalPosition)
        .Property("rotation", &Self::LocalRotation, &Self::SetLocalRotation)
        .Property("scale", &Self::LocalScale, &Self::SetLocalScale);
}

void Transform::SetLocalRotation(const glm::vec3& degrees) {
    if (degrees == localRotation)
        return;
    localRotation = degrees;
    turn = TurnBy(degrees);
}

glm::mat4 Transform::TurnBy(const glm::vec3& degrees) {
    glm::mat4 matrix = glm::rotate(glm::mat4(1.0f), glm::radians(degrees.y), glm::vec3(0.0f, 1.0f, 0.0f));
    matrix = glm::rotate(matrix, glm::radians(degrees.x), glm::vec3(1.0f, 0.0f, 0.0f));
    return glm::rotate(matrix, glm::radians(degrees.z), glm::vec3(0.0f, 0.0f, 1.0f));
}

glm::vec3 Transform::Position() const {
    return ToWorld(glm::vec3(0.0f));
}

void Transform::SetPosition(const glm::vec3& position) {
    const SceneObject* parent = Object().Parent();
    SetLocalPosition(parent ? const_cast<SceneObject*>(parent)->Transform().ToLocal(position) : position);
}

glm::mat4 Transform::LocalMatrix() const {
    return {glm::vec4(turn[0] * localScale.x, 0.0f), glm::vec4(turn[1] * localScale.y, 0.0f),
            glm::vec4(turn[2] * localScale.z, 0.0f), glm::vec4(LocalPosition(), 1.0f)};
}

glm::mat4 Transform::WorldMatrix() const {
    glm::mat4 matrix = LocalMatrix();
    for (SceneObject* above = Object().Parent(); above; above = above->Parent())
        if (const auto* transform = above->Get<::Transform>())
            matrix = transform->LocalMatrix() * matrix;
    return matrix;
}

glm::vec3 Transform::ToWorld(const glm::vec3& localPoint) const {
    return glm::vec3(WorldMatrix() * glm::vec4(localPoint, 1.0f));
}

glm::vec3 Transform::ToLocal(const glm::vec3& worldPoint) const {
    return glm::vec3(glm::inverse(WorldMatrix()) * glm::vec4(worldPoint, 1.0f));
}

glm::vec3 Transform::Right() const {
    return glm::normalize(glm::vec3(WorldMatrix()[0]));
}
glm::vec3 Transform::Up() const {
    return glm::normalize(glm::vec3(WorldMatrix()[1]));
}
glm::vec3 Transform::Forward() const {
    return glm::normalize(glm::vec3(WorldMatrix()[2]));
}
