#pragma once

#include "platform/graphics/Ray.h"
#include "platform/scene/Component.h"
#include "platform/scene/Description.h"

#include <optional>
#include <vector>

class Mesh;

// The shape by which rays find an object.
class RayTarget : public Component {
public:
    enum class Shape {
        Box,
        Sphere, // as wide as the size's x
        Plane,  // flat in x and z; its texture coordinates run from 0 to 1 along both
        Mesh    // that of the MeshRenderer on the same object
    };

    static void Describe(Description<RayTarget>& description);

    void SetShape(Shape newShape) { shape = newShape; }
    void SetSize(const glm::vec3& newSize) { size = newSize; }

    // Where the ray first meets it; its object and layer are left to the caller.
    std::optional<RayHit> Meet(const Ray& ray) const;

    static const std::vector<RayTarget*>& All();

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    std::optional<RayHit> MeetMesh(const Ray& local, const Mesh& mesh) const;
    std::optional<float> MeetBox(const Ray& local, const glm::vec3& low, const glm::vec3& high) const;
    std::optional<float> MeetSphere(const Ray& local) const;

    Shape shape = Shape::Box;
    glm::vec3 center{0.0f};
    glm::vec3 size{1.0f};
};
