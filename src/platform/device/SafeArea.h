#pragma once

#include "platform/graphics/Rectangle.h"

#include <optional>

// The part of the screen that no notch or rounded corner covers.
class SafeArea {
public:
    struct Margins {
        glm::vec2 leftBottom{0.0f};
        glm::vec2 rightTop{0.0f};
    };

    static Rectangle Get(); // pixels from the bottom left
    // For tests: margins as a phone has them; the device's own again with no value.
    static void OverrideMargins(std::optional<Margins> margins);
};
