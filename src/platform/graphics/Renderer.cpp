#include "platform/graphics/Renderer.h"

#include "platform/graphics/Texture.h"

#include <utility>

namespace {

class NullRenderer : public Renderer {
public:
    bool CanDraw() const override { return false; }
    void BeginPass(glm::ivec2, std::optional<Color>, const RenderTarget*) override {}
    void EndPass() override {}
    void Draw(std::span<const Vertex>, std::span<const std::uint16_t>, const Brush&) override {}
    void SetView(const View&) override {}
    void DrawMesh(const Mesh&, const Material&, const glm::mat4&) override {}
    Ref<Texture> ReadScreen(glm::ivec2) override { return nullptr; }
};

std::unique_ptr<Renderer>& InUse() {
    static std::unique_ptr<Renderer> renderer = std::make_unique<NullRenderer>();
    return renderer;
}

} // namespace

Renderer& Renderer::Current() {
    return *InUse();
}

void Renderer::Use(std::unique_ptr<Renderer> renderer) {
    InUse() = renderer ? std::move(renderer) : std::make_unique<NullRenderer>();
}

void Renderer::DrawRectangle(const Rectangle& rectangle, const Brush& brush, const Rectangle& coordinates) {
    const Vertex corners[] = {
        {rectangle.low, coordinates.low},
        {{rectangle.high.x, rectangle.low.y}, {coordinates.high.x, coordinates.low.y}},
        {rectangle.high, coordinates.high},
        {{rectangle.low.x, rectangle.high.y}, {coordinates.low.x, coordinates.high.y}},
    };
    constexpr std::uint16_t triangles[] = {0, 1, 2, 0, 2, 3};
    Draw(corners, triangles, brush);
}
