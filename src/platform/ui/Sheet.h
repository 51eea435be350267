#pragma once

#include "platform/graphics/Renderer.h"
#include "platform/ui/Graphic.h"

#include <cstdint>
#include <vector>

// A sheet of paper: a plain area with ruled edges and a soft shadow, as the whole interface is made of.
//
// Lines are whole pixels at every screen size.
class Sheet : public Graphic {
public:
    static void Describe(Description<Sheet>& description);

    Rectangle DrawnArea() const override;
    void Draw(Renderer& renderer, const Brush& brush) const override;

private:
    void DrawShadow(Renderer& renderer, const Brush& brush) const;
    void BuildShadow() const;

    Color border{0.122f, 0.106f, 0.086f};
    glm::vec4 edges{0.0f};      // widths of the border: left, top, right, bottom
    Color innerLine;            // a thin second line
    float innerDistance = 0.0f; // from the edge; 0: no second line
    float shadow = 0.0f;        // how far it reaches

    // The shadow as it was last drawn: few sheets change their size.
    mutable Rectangle shadowArea;
    mutable std::vector<Vertex> shadowCorners;
    mutable std::vector<std::uint16_t> shadowTriangles;
};
