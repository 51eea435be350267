#include "ui/story/closing/CompassGrid.h"

#include "platform/graphics/InkShapes.h"
#include "platform/scene/Description.h"

#include <glm/trigonometric.hpp>

static const ComponentClass<CompassGrid> registration;

void CompassGrid::Describe(Description<CompassGrid>& description) {
    description.Inherits<Chart>().Fields<&CompassGrid::gridElementCount, &CompassGrid::overhang>();
}

void CompassGrid::DrawInk(InkShapes& shapes) const {
    const glm::vec2 size = Size();
    for (int i = 0; i <= gridElementCount; ++i) {
        const glm::vec2 at = size * (static_cast<float>(i) / static_cast<float>(gridElementCount));
        shapes.AddLine({at.x, 0.0f}, {at.x, -size.y}, 1.0f, rule);
        shapes.AddLine({0.0f, -at.y}, {size.x, -at.y}, 1.0f, rule);
    }

    const glm::vec2 middle(size.x * 0.5f, -size.y * 0.5f);
    constexpr int degreesApart = 5;
    for (int degrees = 0; degrees < 360; degrees += degreesApart) {
        const float angle = glm::radians(static_cast<float>(degrees));
        const glm::vec2 direction(glm::cos(angle), glm::sin(angle));
        const float length = degrees % 45 == 0 ? 0.05f : 0.02f;
        shapes.AddLine(middle + direction * size.x * 0.24f, middle + direction * size.x * (0.24f + length),
                       1.5f, ink.WithAlpha(0.35f));
    }

    shapes.AddLine({middle.x, overhang}, {middle.x, -size.y - overhang}, 2.0f, ink);
    shapes.AddLine({-overhang, middle.y}, {size.x + overhang, middle.y}, 2.0f, ink);
    shapes.AddDot(middle, 5.0f, ink);
}
