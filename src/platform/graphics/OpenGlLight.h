#pragma once

#include "platform/graphics/MeshQueue.h"
#include "platform/graphics/ShaderProgram.h"
#include "platform/scene/Ref.h"

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include <cstdint>
#include <map>
#include <memory>
#include <span>
#include <string>

class Light;
class OpenGlTarget;
class Texture;

// Lays a light over a finished picture: the depth of a pixel tells which place of the world it shows.
//
// First the lamp looks at the things below it, which is done again only when one of them has moved. Then a
// picture at half the size gathers how much light arrives at each place, and that one makes the finished
// picture lighter or darker.
class OpenGlLight {
public:
    OpenGlLight();
    ~OpenGlLight();

    // Throws a std::runtime_error where the driver refuses something. The picture is as it was then.
    void Shine(const Light& light, const MeshQueue& meshes, const OpenGlTarget& target, glm::ivec2 size);

private:
    // What only the light draws and reads.
    struct Picture {
        // How its pixels are kept, and what they are to whoever draws them.
        struct Form {
            int kept;
            unsigned parts;
            unsigned type;
            unsigned purpose;
        };

        // False if it had that size before.
        bool Fit(glm::ivec2 wanted, const Form& form);

        unsigned frame = 0;
        unsigned texture = 0;
        glm::ivec2 size{0};
    };

    void LookAtThings(const Light& light, std::span<const MeshQueue::Item> things);
    void DrawThings(std::span<const MeshQueue::Item> things);
    void CopyDepths(const OpenGlTarget& target, glm::ivec2 size);
    void GatherLight(const Light& light, const View& view);
    void SetPlace(const ShaderProgram& program, const Light& light, const View& view) const;
    // Made for the effects that are wanted now.
    const ShaderProgram& Program(const std::string& name, const std::string& pixels);

    ShaderProgram thing;
    std::map<std::string, std::unique_ptr<ShaderProgram>> programs;
    unsigned arrays = 0;
    Picture seenByCamera;
    Picture seenByLamp;
    Picture arriving;
    Ref<Texture> nearThings; // a coarse map of what the lamp sees: where things may darken a place at all

    std::uint64_t lampSight = 0; // all that the lamp saw when it last looked
    glm::mat4 toLamp{1.0f};      // from the world
    glm::vec2 softness{0.0f};    // how wide shadows run out, for each unit of depth
};
