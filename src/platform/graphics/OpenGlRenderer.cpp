#include "platform/graphics/OpenGlRenderer.h"

#include "platform/graphics/MeshQueue.h"
#include "platform/graphics/OpenGlContext.h"
#include "platform/graphics/OpenGlTarget.h"
#include "platform/graphics/OpenGlTexture.h"
#include "platform/graphics/RenderTarget.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cmath>
#include <cstddef>

namespace {

// Corners without a texture lie far outside of it, so that plain and textured triangles share a call.
constexpr glm::vec2 untextured(-9.0f, -9.0f);

const char* const flatCorners = R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 coordinates;
layout(location = 2) in vec4 color;
uniform vec2 pixels;
out vec2 place;
out vec4 tint;

void main() {
    place = coordinates;
    tint = vec4(color.rgb * color.a, color.a);
    gl_Position = vec4(position / pixels * 2.0 - 1.0, 0.0, 1.0);
}
)";

const char* const flatPixels = R"(
in vec2 place;
in vec4 tint;
uniform sampler2D picture;
out vec4 result;

void main() {
    vec4 texel = texture(picture, place);
    result = place.x < -5.0 ? tint : texel * tint;
}
)";

bool IsInside(std::span<const Vertex> corners, const Rectangle& clip) {
    return std::all_of(corners.begin(), corners.end(), [&clip](const Vertex& corner) {
        return corner.position.x >= clip.low.x && corner.position.x <= clip.high.x &&
               corner.position.y >= clip.low.y && corner.position.y <= clip.high.y;
    });
}

std::uint32_t Multiply(std::uint32_t color, std::uint32_t tint) {
    std::uint32_t product = 0;
    for (int shift = 0; shift < 32; shift += 8)
        product |= ((color >> shift & 0xFF) * (tint >> shift & 0xFF) + 127) / 255 << shift;
    return product;
}

} // namespace

OpenGlRenderer::OpenGlRenderer() : flat("flat", flatCorners, flatPixels) {
    OpenGlContext::Begin();
    glGenVertexArrays(1, &arrays);
    glGenBuffers(1, &cornerBuffer);
    glGenBuffers(1, &triangleBuffer);
    glBindVertexArray(arrays);
    glBindBuffer(GL_ARRAY_BUFFER, cornerBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, triangleBuffer);
    const auto attribute = [](unsigned place, int parts, unsigned type, bool isShare, std::size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, parts, type, isShare, sizeof(Vertex),
                              reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, false, offsetof(Vertex, position));
    attribute(1, 2, GL_FLOAT, false, offsetof(Vertex, coordinates));
    attribute(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
    meshes = std::make_unique<MeshQueue>();
}

OpenGlRenderer::~OpenGlRenderer() {
    glDeleteBuffers(1, &cornerBuffer);
    glDeleteBuffers(1, &triangleBuffer);
    glDeleteVertexArrays(1, &arrays);
    meshes.reset();
    OpenGlContext::End();
}

unsigned OpenGlRenderer::NameOf(const Texture* texture) {
    static const Ref<Texture> white = Texture::FromPixels({1, 1}, {255, 255, 255, 255});
    if (!texture)
        texture = white.Get();
    auto* storage = static_cast<OpenGlTexture*>(texture->storage.get());
    if (!storage || !storage->IsUsable()) {
        const bool hasLevels =
            texture->isSmooth && texture->format == Texture::Format::Color && !texture->isDrawnOnCard;
        auto made =
            std::make_unique<OpenGlTexture>(texture->size, texture->format, texture->isSmooth, hasLevels);
        storage = made.get();
        texture->storage = std::move(made);
        texture->changedFrom = 0;
        texture->changedTo = texture->size.y;
    }
    if (texture->changedTo > texture->changedFrom && !texture->isDrawnOnCard)
        storage->Upload(texture->pixels, texture->changedFrom, texture->changedTo);
    texture->changedFrom = texture->changedTo = 0;
    return storage->Name();
}

void OpenGlRenderer::BeginPass(glm::ivec2 size, std::optional<Color> background, const RenderTarget* target) {
    passSize = size;
    passTarget = target;
    if (target) {
        if (!target->buffers || !static_cast<OpenGlTarget*>(target->buffers.get())->IsUsable())
            target->buffers = std::make_unique<OpenGlTarget>(*target, NameOf(target->picture.Get()));
        static_cast<OpenGlTarget*>(target->buffers.get())->Bind();
    } else {
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
    }
    glViewport(0, 0, size.x, size.y);
    glDisable(GL_SCISSOR_TEST);
    glDepthMask(GL_TRUE);
    glStencilMask(0xFF);
    unsigned cleared = GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT;
    if (background) {
        glClearColor(background->r * background->a, background->g * background->a,
                     background->b * background->a, background->a);
        cleared |= GL_COLOR_BUFFER_BIT;
    }
    glClear(cleared);
}

void OpenGlRenderer::EndPass() {
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    meshes->Draw(passSize);
    DrawBatches();
    if (!passTarget)
        return;
    static_cast<OpenGlTarget*>(passTarget->buffers.get())->Finish();
    passTarget->picture->pixels.clear();
    passTarget = nullptr;
}

void OpenGlRenderer::Draw(std::span<const Vertex> given, std::span<const std::uint16_t> givenTriangles,
                          const Brush& brush) {
    const std::size_t firstCorner = corners.size();
    const std::uint32_t tint = brush.tint.ToBytes();
    corners.resize(firstCorner + given.size());
    Vertex* corner = &corners[firstCorner];
    for (const Vertex& from : given) {
        corner->position = brush.place * glm::vec3(from.position, 1.0f);
        corner->coordinates = brush.texture ? from.coordinates : untextured;
        corner->color = from.color == 0xFFFFFFFF ? tint : Multiply(from.color, tint);
        ++corner;
    }

    Rectangle clip = brush.clip;
    if (clip != Brush::everywhere && IsInside(std::span(corners).subspan(firstCorner), clip))
        clip = Brush::everywhere;

    const bool canJoin =
        !batches.empty() && batches.back().order == brush.order && batches.back().clip == clip &&
        (!brush.texture || !batches.back().texture || batches.back().texture.Get() == brush.texture);
    if (!canJoin)
        batches.push_back({brush.texture, clip, brush.order, triangles.size(), 0});
    Batch& batch = batches.back();
    if (!batch.texture)
        batch.texture = brush.texture;
    batch.count += givenTriangles.size();
    for (std::uint16_t number : givenTriangles)
        triangles.push_back(static_cast<std::uint32_t>(firstCorner + number));
}

void OpenGlRenderer::SortBatches() {
    const auto isBelow = [](const Batch& one, const Batch& other) { return one.order < other.order; };
    if (!std::is_sorted(batches.begin(), batches.end(), isBelow))
        std::stable_sort(batches.begin(), batches.end(), isBelow);
}

void OpenGlRenderer::DrawBatches() {
    if (batches.empty())
        return;
    SortBatches();
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    flat.Use();
    glUniform2f(flat.Place("pixels"), static_cast<float>(passSize.x), static_cast<float>(passSize.y));
    glActiveTexture(GL_TEXTURE0);
    glBindVertexArray(arrays);
    glBindBuffer(GL_ARRAY_BUFFER, cornerBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size() * sizeof(Vertex)), corners.data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(triangles.size() * sizeof(std::uint32_t)),
                 triangles.data(), GL_STREAM_DRAW);

    for (const Batch& batch : batches) {
        glBindTexture(GL_TEXTURE_2D, NameOf(batch.texture.Get()));
        if (batch.clip == Brush::everywhere) {
            glDisable(GL_SCISSOR_TEST);
        } else {
            const glm::ivec2 low(glm::round(batch.clip.low));
            const glm::ivec2 high(glm::round(batch.clip.high));
            glEnable(GL_SCISSOR_TEST);
            glScissor(low.x, low.y, std::max(0, high.x - low.x), std::max(0, high.y - low.y));
        }
        glDrawElements(GL_TRIANGLES, static_cast<int>(batch.count), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(batch.first * sizeof(std::uint32_t)));
    }
    glDisable(GL_SCISSOR_TEST);
    corners.clear();
    triangles.clear();
    batches.clear();
}

void OpenGlRenderer::SetView(const View& view) {
    meshes->SetView(view);
}

void OpenGlRenderer::DrawMesh(const Mesh& mesh, const Material& material, const glm::mat4& world) {
    meshes->Add(mesh, material, world);
}

Ref<Texture> OpenGlRenderer::ReadScreen(glm::ivec2 size) {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    std::vector<std::uint8_t> pixels(static_cast<std::size_t>(size.x) * size.y * 4);
    glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    Unpremultiply(pixels);
    for (std::size_t i = 3; i < pixels.size(); i += 4)
        pixels[i] = 255;
    return Texture::FromPixels(size, std::move(pixels));
}
