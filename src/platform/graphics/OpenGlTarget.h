#pragma once

#include "platform/graphics/Color.h"
#include "platform/graphics/TriangleBatches.h"

#include <glm/vec2.hpp>

#include <optional>

class RenderTarget;

// The frame buffers of a render target: where it is drawn, and where smoothed edges are put together.
class OpenGlTarget : public TextureStorage {
public:
    OpenGlTarget(const RenderTarget& target, unsigned pictureName);
    ~OpenGlTarget() override;

    bool IsUsable() const;
    void Bind() const;
    // Meshes need them; a flat picture does without.
    void AddDepths();
    // Leaves the finished drawing in the target's picture.
    void Finish() const;
    // Into another frame buffer, stretched to its size; 0 is the window's.
    void CopyTo(unsigned frame, glm::ivec2 frameSize) const;
    unsigned Drawn() const { return drawn; }
    // What is drawn into it now lies over the finished drawing.
    void BindFinished() const;
    void CopyDepthsTo(unsigned frame) const;

    // What lies below a pass: a colour, what another target shows, or what was there.
    struct Ground {
        std::optional<Color> color;
        const RenderTarget* target = nullptr;
        long long content = 0; // of that target's picture

        bool IsKnown() const { return color || target; }
        bool operator==(const Ground&) const = default;
    };
    // The last pass, for the next one to compare with. Without a ground nothing is known of it.
    Ground ground;
    TriangleBatches triangles;

private:
    void Keep(unsigned buffer, unsigned form) const;

    glm::ivec2 size;
    unsigned drawn = 0;
    unsigned finished = 0; // the same as drawn without extra samples
    unsigned colors = 0;
    unsigned depths = 0;
    int samples = 1;
    int context;
    int drawings;
};
