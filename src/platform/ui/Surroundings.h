#pragma once

#include "platform/graphics/Renderer.h"

class RectTransform;

// What an interface object inherits from all that are above it: its place on the screen, the masks, and the
// settings of the groups. Drawing and hitting walk the tree with it, so both see the same.
struct Surroundings {
    glm::mat3x2 place{1.0f}; // from the parent's space to the screen
    Rectangle clip = Brush::everywhere;
    float opacity = 1.0f;
    bool catchesPointer = true;

    static Surroundings Of(const RectTransform& rect);
    // For the children of this rectangle, which is itself surrounded by these.
    Surroundings Below(const RectTransform& rect) const;
};

// One flat movement after another.
glm::mat3x2 Combine(const glm::mat3x2& outer, const glm::mat3x2& inner);
// Upright around a rectangle that was moved.
Rectangle Around(const Rectangle& area, const glm::mat3x2& place);
