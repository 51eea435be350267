#pragma once

#include "platform/graphics/ContentNumber.h"
#include "platform/scene/Ref.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// What a renderer keeps of a mesh.
class MeshStorage {
public:
    virtual ~MeshStorage() = default;
};

// A solid or flat shape of triangles.
//
// It is written as text, one statement a line:
//   point x y z [u v]        numbered from 0
//   face a b c …             the points of a flat face, counter-clockwise as seen from outside
//   smooth                   the faces that follow share their normals, until `flat`
//   turn 24 x0 y0 x1 y1 …    an outline, from the bottom up, turned about the Y axis in so many steps
//   closed                   nobody sees the backs of its faces: they aren't drawn
//   # a remark
class Mesh : public Referable {
public:
    struct Corner {
        glm::vec3 position;
        glm::vec3 normal;
        glm::vec2 coordinates; // in the texture
        glm::vec3 outward;     // where an outline lies: the same for all corners that meet in one place
    };

    // Both throw a std::runtime_error that names the line.
    static Ref<Mesh> FromText(std::string_view text, const std::string& name);
    static Ref<Mesh> FromFile(std::span<const std::byte> file, const std::string& name);
    // Shapes made while running. Triangles hold three corners each; outward directions are worked out here.
    Mesh(std::vector<Corner> corners, std::vector<std::uint32_t> triangles, bool isClosed = false);

    const std::vector<Corner>& Corners() const { return corners; }
    const std::vector<std::uint32_t>& Triangles() const { return triangles; }
    bool IsClosed() const { return isClosed; }
    long long Content() const { return content; }
    // The corners of the box around it.
    const glm::vec3& Low() const { return low; }
    const glm::vec3& High() const { return high; }

private:
    friend class OpenGlMesh;

    std::vector<Corner> corners;
    std::vector<std::uint32_t> triangles;
    bool isClosed;
    long long content = ContentNumber::Next();
    glm::vec3 low{0.0f};
    glm::vec3 high{0.0f};
    mutable std::unique_ptr<MeshStorage> storage;
};
