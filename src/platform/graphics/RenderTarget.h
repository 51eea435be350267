#pragma once

#include "platform/graphics/Texture.h"

// A picture that is drawn into, with a depth buffer of its own.
class RenderTarget {
public:
    // More samples smooth the edges of meshes.
    explicit RenderTarget(glm::ivec2 size, int samples = 1);
    ~RenderTarget();

    glm::ivec2 Size() const { return size; }
    int Samples() const { return samples; }
    // Shows what the last finished pass has drawn; stays usable after the target is gone.
    const Ref<Texture>& Picture() const { return picture; }

private:
    friend class OpenGlRenderer;

    glm::ivec2 size;
    int samples;
    Ref<Texture> picture;
    mutable std::unique_ptr<TextureStorage> buffers;
};
