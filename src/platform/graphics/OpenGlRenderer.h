#pragma once

#include "platform/graphics/OpenGlTarget.h"
#include "platform/graphics/OpenGlTexture.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/ShaderProgram.h"
#include "platform/graphics/TriangleBatches.h"

#include <memory>
#include <stop_token>
#include <vector>

class MeshQueue;
class OpenGlLight;

// The renderer for OpenGL 3.3 and OpenGL ES 3.0. It needs a context and lives no longer than that.
class OpenGlRenderer : public Renderer {
public:
    OpenGlRenderer();
    ~OpenGlRenderer() override;

    bool CanDraw() const override { return true; }
    bool IsSoftware() const override { return isSoftware && !isAlwaysFine; }
    bool CanShine() const override { return !IsSoftware() && !isLightRefused; }
    void Prepare(const Texture& texture) override;
    void BeginFrame() override;
    void Rest() override;
    void BeginPass(const RenderTarget& target, std::optional<Color> background) override;
    void BeginPass(const RenderTarget& target, const RenderTarget& ground) override;
    void EndPass() override;
    void Show(const RenderTarget& target, glm::ivec2 windowSize) override;
    void Draw(std::span<const Vertex> corners, std::span<const std::uint16_t> triangles,
              const Brush& brush) override;
    void SetView(const View& view) override;
    void SetLight(const Light* newLight) override { light = newLight; }
    void DrawMesh(const Mesh& mesh, const Material& material, const glm::mat4& world) override;

    // Uploads what has changed. A plain white one stands for none.
    static unsigned NameOf(const Texture* texture);

private:
    static OpenGlTexture& StorageOf(const Texture& texture);
    // What the card has while the picture is unpacked for a finer one, or none.
    static const OpenGlTexture* CoarserCopyOf(const Texture& texture);
    static OpenGlTexture::Levels LevelsOf(const PictureFile& file, glm::ivec2 size,
                                          const std::stop_token& unneeded = {});
    static bool IsPacked(const Texture& texture);
    void ForgetUnneeded();
    void UnpackPictures() const;
    void Begin(const RenderTarget& target);
    Rectangle ChangedArea(const OpenGlTarget& target) const;
    void DrawGround(const OpenGlTarget& target) const;
    void DrawTriangles(const Rectangle& area);
    void Shine(const OpenGlTarget& target);

    ShaderProgram textured;
    ShaderProgram plain;
    unsigned arrays = 0;
    unsigned cornerBuffer = 0;
    unsigned triangleBuffer = 0;
    TriangleBatches flat;
    std::unique_ptr<MeshQueue> meshes;
    std::unique_ptr<OpenGlLight> shine;     // made when it is first needed
    std::vector<Ref<const Texture>> coming; // were prepared, and the card doesn't have them yet

    bool isSoftware = false;
    bool isLightRefused = false;
    const RenderTarget* passTarget = nullptr;
    const Light* light = nullptr;
    OpenGlTarget::Ground ground;
};
