#pragma once

#include "platform/graphics/Color.h"
#include "platform/graphics/Rectangle.h"
#include "platform/scene/Ref.h"

#include <glm/mat3x2.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>

#include <cstdint>
#include <memory>
#include <optional>
#include <span>

class Light;
class Material;
class Mesh;
class RenderTarget;
class Texture;

// A corner of a flat triangle.
struct Vertex {
    glm::vec2 position;
    glm::vec2 coordinates{0.0f};      // in the texture, from the bottom left
    std::uint32_t color = 0xFFFFFFFF; // Color::ToBytes
};

// What triangles are drawn with.
struct Brush {
    static constexpr Rectangle everywhere{{-1e9f, -1e9f}, {1e9f, 1e9f}};

    const Texture* texture = nullptr; // none: plain colour
    Color tint;                       // multiplied with the colour of every corner
    glm::mat3x2 place{1.0f};          // from the triangles' own space to pixels of the screen
    Rectangle clip = everywhere;      // pixels of the screen
    int order = 0;                    // higher ones lie on top, equal ones in the order of the calls
};

// How a camera sees the world.
struct View {
    glm::mat4 view{1.0f};
    glm::mat4 projection{1.0f};
};

// Draws triangles and meshes, gathered into as few calls to the graphics card as their order allows.
//
// Drawing happens in passes into render targets, one after the other. Meshes come first in a pass, flat
// triangles over them. What looks as it did after the last pass into the same target isn't drawn again.
// Pixels count from the bottom left.
class Renderer {
public:
    virtual ~Renderer() = default;

    // The one in use. Until a window has opened it is one that draws nothing, which is all that tests
    // of the scene tree need.
    static Renderer& Current();
    static void Use(std::unique_ptr<Renderer> renderer);

    virtual bool CanDraw() const = 0;
    // There is no graphics card: the processor does its work.
    virtual bool IsSoftware() const { return false; }
    // A light can be laid over the world.
    virtual bool CanShine() const { return false; }
    // For pictures and tests: it is to draw as if there were one.
    static bool isAlwaysFine;

    // Unpacks a large picture beside the game, for a frame to come: the first to show it waits for the rest.
    virtual void Prepare(const Texture& texture) = 0;
    // Before the passes of each frame: the graphics card gets what was prepared.
    virtual void BeginFrame() {}
    // For a while nothing has changed: gives memory back that only something new will need.
    virtual void Rest() {}

    // Without a background the pass draws over what is there.
    virtual void BeginPass(const RenderTarget& target, std::optional<Color> background) = 0;
    // Begins with what another target shows, which must live until the pass ends.
    virtual void BeginPass(const RenderTarget& target, const RenderTarget& ground) = 0;
    // The target's picture has another content then, or everything looks as it did.
    virtual void EndPass() = 0;

    // Fills the window with what a target shows.
    virtual void Show(const RenderTarget& target, glm::ivec2 windowSize) = 0;

    virtual void Draw(std::span<const Vertex> corners, std::span<const std::uint16_t> triangles,
                      const Brush& brush) = 0;
    void DrawRectangle(const Rectangle& rectangle, const Brush& brush,
                       const Rectangle& coordinates = {{0.0f, 0.0f}, {1.0f, 1.0f}});

    // The pass's meshes are seen this way.
    virtual void SetView(const View& view) = 0;
    // And lit this way, or as their materials are. It must live until the pass ends.
    virtual void SetLight(const Light*) {}
    // Mesh and material must live until the pass ends.
    virtual void DrawMesh(const Mesh& mesh, const Material& material, const glm::mat4& world) = 0;
};
