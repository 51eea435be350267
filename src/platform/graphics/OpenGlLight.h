#pragma once

#include "platform/graphics/MeshQueue.h"
#include "platform/graphics/ShaderProgram.h"

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>

#include <map>
#include <memory>
#include <span>
#include <string>

class Light;
class OpenGlTarget;

// Lays a light over a finished picture: the depth of a pixel tells which place of the world it shows.
class OpenGlLight {
public:
    OpenGlLight();
    ~OpenGlLight();

    // Before the picture: what the lamp sees of the things that stand on the ground.
    void DrawShadows(const Light& light, std::span<const MeshQueue::Item> things);
    // After it. Leaves the picture lighter or darker, and bound.
    void Shine(const Light& light, const View& view, const OpenGlTarget& target, glm::ivec2 size);

private:
    // A picture of nothing but depths.
    struct Depths {
        void Fit(glm::ivec2 wanted);

        unsigned frame = 0;
        unsigned texture = 0;
        glm::ivec2 size{0};
    };

    // That of the effects that are wanted now.
    const ShaderProgram& Program();

    ShaderProgram thing;
    std::map<std::string, std::unique_ptr<ShaderProgram>> programs;
    unsigned arrays = 0;
    Depths seenByCamera;
    Depths seenByLamp;
    glm::mat4 toLamp{1.0f};   // from the world
    glm::vec2 softness{0.0f}; // how wide shadows run out, for each unit of depth; 0 without shadows
};
