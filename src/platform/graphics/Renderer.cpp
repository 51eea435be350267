#include "platform/graphics/Renderer.h"

#include "platform/graphics/Texture.h"

#include <glm/geometric.hpp>

#include <algorithm>
#include <array>
#include <utility>

namespace {

class NullRenderer : public Renderer {
public:
    bool CanDraw() const override { return false; }
    void Prepare(const Texture&) override {}
    void BeginPass(const RenderTarget&, std::optional<Color>) override {}
    void BeginPass(const RenderTarget&, const RenderTarget&) override {}
    void EndPass() override {}
    void Show(const RenderTarget&, glm::ivec2) override {}
    void Draw(std::span<const Vertex>, std::span<const std::uint16_t>, const Brush&) override {}
    void SetView(const View&) override {}
    void DrawMesh(const Mesh&, const Material&, const glm::mat4&) override {}
};

std::unique_ptr<Renderer>& InUse() {
    static std::unique_ptr<Renderer> renderer = std::make_unique<NullRenderer>();
    return renderer;
}

} // namespace

bool Renderer::isAlwaysFine = false;

Renderer& Renderer::Current() {
    return *InUse();
}

void Renderer::Use(std::unique_ptr<Renderer> renderer) {
    InUse() = renderer ? std::move(renderer) : std::make_unique<NullRenderer>();
}

void Renderer::DrawRectangle(const Rectangle& rectangle, const Brush& brush, const Rectangle& coordinates) {
    const auto cornersOf = [&coordinates](const Rectangle& place, std::uint32_t color) {
        return std::array<Vertex, 4>{{
            {place.low, coordinates.low, color},
            {{place.high.x, place.low.y}, {coordinates.high.x, coordinates.low.y}, color},
            {place.high, coordinates.high, color},
            {{place.low.x, place.high.y}, {coordinates.low.x, coordinates.high.y}, color},
        }};
    };
    constexpr std::uint16_t triangles[] = {0, 1, 2, 0, 2, 3};
    if (brush.place[0].y == 0.0f && brush.place[1].x == 0.0f) {
        Draw(cornersOf(rectangle, 0xFFFFFFFF), triangles, brush);
        return;
    }

    // The slanted edges of a turned one run out over a pixel, since they would look like stairs.
    const glm::vec2 half = 0.5f / glm::vec2(glm::length(brush.place[0]), glm::length(brush.place[1]));
    const auto inner = cornersOf({rectangle.low + half, rectangle.high - half}, 0xFFFFFFFF);
    const auto outer = cornersOf({rectangle.low - half, rectangle.high + half}, 0x00FFFFFF);
    std::array<Vertex, 8> corners;
    std::copy(outer.begin(), outer.end(), std::copy(inner.begin(), inner.end(), corners.begin()));
    constexpr std::uint16_t withEdges[] = {0, 1, 2, 0, 2, 3, 0, 4, 5, 0, 5, 1, 1, 5, 6,
                                           1, 6, 2, 2, 6, 7, 2, 7, 3, 3, 7, 4, 3, 4, 0};
    Draw(corners, withEdges, brush);
}
