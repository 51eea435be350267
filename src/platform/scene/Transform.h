#pragma once

#include "platform/scene/Component.h"

#include <glm/mat3x3.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

#include <memory>

// Where an object is: position, rotation and scale relative to its parent. World space is left-handed with Y
// up.
//
// Interface objects carry a RectTransform instead, which is one of these. Rotations are degrees about X, Y
// and Z, applied Z first, then X, then Y.
class Transform : public Component {
public:
    static void Describe(Description<::Transform>& description);

    virtual const glm::vec3& LocalPosition() const { return localPosition; }
    const glm::vec3& LocalRotation() const { return localRotation; }
    const glm::vec3& LocalScale() const { return localScale; }
    virtual void SetLocalPosition(const glm::vec3& position) { localPosition = position; }
    void SetLocalRotation(const glm::vec3& degrees);
    void SetLocalScale(const glm::vec3& scale) { localScale = scale; }
    // What a rotation in degrees does, for what is drawn without an object of its own.
    static glm::mat4 TurnBy(const glm::vec3& degrees);

    glm::vec3 Position() const;
    void SetPosition(const glm::vec3& position);

    // From this object's space to the world's.
    glm::mat4 WorldMatrix() const;
    glm::vec3 ToWorld(const glm::vec3& localPoint) const;
    glm::vec3 ToLocal(const glm::vec3& worldPoint) const;
    glm::vec3 Right() const;
    glm::vec3 Up() const;
    glm::vec3 Forward() const;

protected:
    virtual glm::mat4 LocalMatrix() const;
    // A child came, went or changed its place among the others.
    virtual void OnChildrenChanged() {}
    // What a child gets that was given no transform of its own: below interface objects, another rectangle.
    virtual std::unique_ptr<::Transform> MakeForChild() const { return std::make_unique<::Transform>(); }

private:
    friend class SceneObject;

    ::Transform* AsTransform() final { return this; }

    glm::vec3 localPosition{0.0f};
    glm::vec3 localRotation{0.0f};
    glm::mat3 turn{1.0f}; // the same as a matrix: every frame asks for it, few change it
    glm::vec3 localScale{1.0f};
};
