#pragma once

#include "platform/graphics/Mesh.h"

// A mesh on the graphics card.
class OpenGlMesh : public MeshStorage {
public:
    explicit OpenGlMesh(const Mesh& mesh);
    ~OpenGlMesh() override;

    // Uploads it when it is first asked for.
    static const OpenGlMesh& Of(const Mesh& mesh);

    void Draw() const;
    // Only some of its triangles, by their corners' numbers.
    void Draw(std::size_t first, std::size_t end) const;

private:
    unsigned arrays = 0;
    unsigned buffers[2] = {};
    std::size_t cornerCount;
    bool isClosed;
    int context;
};
