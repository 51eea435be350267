#pragma once

#include "platform/graphics/Renderer.h"

#include <vector>

// Lines, dots and hatched areas with soft edges, as a pen leaves them on paper.
class InkShapes {
public:
    // The length of one pixel of the screen, in the shapes' own units.
    explicit InkShapes(float pixel) : pixel(pixel) {}

    void AddLine(glm::vec2 from, glm::vec2 to, float width, const Color& color);
    void AddDashes(glm::vec2 from, glm::vec2 to, float width, float dash, const Color& color);
    void AddDot(glm::vec2 center, float radius, const Color& color);
    // Slanted strokes in a frame.
    void AddHatching(const Rectangle& area, float distance, float width, const Color& color);

    void Draw(Renderer& renderer, const Brush& brush) const;

private:
    std::uint16_t AddCorner(glm::vec2 position, const Color& color, float strength);

    float pixel;
    std::vector<Vertex> corners;
    std::vector<std::uint16_t> triangles;
};
