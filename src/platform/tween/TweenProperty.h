#pragma once

#include "platform/scene/Ref.h"

#include <glm/vec4.hpp>

#include <functional>
#include <string>

// One changing value of a thing, with up to four parts.
//
// Two tweens meet when they move the same part of the same name on the same target: so the x and the y of a
// position count apart, and a colour and its opacity share only the last part.
struct TweenProperty {
    enum Parts { X = 1, Y = 2, Z = 4, W = 8, XY = 3, XYZ = 7, All = 15 };

    Ref<Referable> target;
    std::string name;
    int parts = X;
    std::function<glm::vec4()> read;
    std::function<void(const glm::vec4&)> write; // gets the other parts as they were read
};
