#pragma once

#include "platform/graphics/Texture.h"

class RenderTarget;

// The frame buffers of a render target: where it is drawn, and where smoothed edges are put together.
class OpenGlTarget : public TextureStorage {
public:
    OpenGlTarget(const RenderTarget& target, unsigned pictureName);
    ~OpenGlTarget() override;

    bool IsUsable() const;
    void Bind() const;
    // Leaves the finished drawing in the target's picture.
    void Finish() const;
    // Onto the screen, stretched to its size.
    void Show(glm::ivec2 screenSize) const;

private:
    glm::ivec2 size;
    unsigned drawn = 0;
    unsigned finished = 0; // the same as drawn without extra samples
    unsigned colors = 0;
    unsigned depths = 0;
    int context;
};
