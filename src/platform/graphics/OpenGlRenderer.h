#pragma once

#include "platform/graphics/Renderer.h"
#include "platform/graphics/ShaderProgram.h"
#include "platform/graphics/TriangleBatches.h"

#include <memory>

class MeshQueue;

// The renderer for OpenGL 3.3 and OpenGL ES 3.0. It needs a context and lives no longer than that.
class OpenGlRenderer : public Renderer {
public:
    OpenGlRenderer();
    ~OpenGlRenderer() override;

    bool CanDraw() const override { return true; }
    bool IsSoftware() const override { return isSoftware; }
    void Prepare(const Texture& texture) override;
    void BeginPass(glm::ivec2 size, std::optional<Color> background, const RenderTarget* target) override;
    void EndPass() override;
    void Show(const RenderTarget& target) override;
    void Draw(std::span<const Vertex> corners, std::span<const std::uint16_t> triangles,
              const Brush& brush) override;
    void SetView(const View& view) override;
    void DrawMesh(const Mesh& mesh, const Material& material, const glm::mat4& world) override;
    Ref<Texture> ReadScreen(glm::ivec2 size) override;

    // Uploads what has changed. A plain white one stands for none.
    static unsigned NameOf(const Texture* texture);

private:
    void DrawTriangles();

    ShaderProgram textured;
    ShaderProgram plain;
    unsigned arrays = 0;
    unsigned cornerBuffer = 0;
    unsigned triangleBuffer = 0;
    TriangleBatches flat;
    std::unique_ptr<MeshQueue> meshes;

    bool isSoftware = false;
    glm::ivec2 passSize{0};
    const RenderTarget* passTarget = nullptr;
};
