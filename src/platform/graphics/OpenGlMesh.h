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

private:
    unsigned arrays = 0;
    unsigned buffers[2] = {};
    int cornerCount;
    bool isClosed;
    int context;
};
