#include "platform/graphics/OpenGlRenderer.h"

#include "platform/device/Parallel.h"
#include "platform/graphics/MeshQueue.h"
#include "platform/graphics/OpenGlLight.h"
#include "platform/graphics/OpenGlTarget.h"
#include "platform/graphics/OpenGlTexture.h"
#include "platform/graphics/RenderTarget.h"
#include "platform/scene/Console.h"

#include <SDL_thread.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstddef>
#include <future>
#include <stdexcept>
#include <stop_token>
#include <string>
#include <string_view>
#include <utility>

// What is made of a picture beside the game; nothing for a damaged one.
struct PreparedPicture {
    explicit PreparedPicture(std::future<OpenGlTexture::Levels> levels, std::stop_source unneeded = {})
        : levels(std::move(levels)), unneeded(std::move(unneeded)) {}
    bool IsReady() const { return levels.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }
    std::future<OpenGlTexture::Levels> levels;
    std::stop_source unneeded; // tells who unpacks it that nobody will draw it
};

// One after the other. A single picture of the screen waits for all that it shows.
static bool showsFrames = false;

namespace {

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

const char* const texturedPixels = R"(
in vec2 place;
in vec4 tint;
uniform sampler2D picture;
out vec4 result;

void main() {
    // Of two smaller copies of a picture the larger one is taken: icons stay crisp.
    vec4 texel = texture(picture, place, -0.5);
    result = place.x < -5.0 ? tint : texel * tint;
}
)";

const char* const plainPixels = R"(
in vec4 tint;
out vec4 result;

void main() { result = tint; }
)";

void SetScissor(const Rectangle& area, const Rectangle& whole) {
    if (area.Common(whole) == whole) {
        glDisable(GL_SCISSOR_TEST);
        return;
    }
    const glm::ivec2 low(glm::round(area.low));
    const glm::ivec2 high(glm::round(area.high));
    glEnable(GL_SCISSOR_TEST);
    glScissor(low.x, low.y, std::max(0, high.x - low.x), std::max(0, high.y - low.y));
}

} // namespace

OpenGlRenderer::OpenGlRenderer()
    : textured("textured", flatCorners, texturedPixels), plain("plain", flatCorners, plainPixels) {
    const std::string_view card = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    isSoftware = card.starts_with("llvmpipe") || card.starts_with("softpipe");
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
}

OpenGlTexture& OpenGlRenderer::StorageOf(const Texture& texture) {
    auto* storage = static_cast<OpenGlTexture*>(texture.storage.get());
    if (storage && storage->IsUsable(texture.unneededLevels))
        return *storage;
    const bool hasLevels =
        texture.isSmooth && texture.format == Texture::Format::Color && !texture.isDrawnOnCard;
    auto made = std::make_unique<OpenGlTexture>(texture.size, texture.format, texture.isSmooth, hasLevels,
                                                texture.unneededLevels);
    storage = made.get();
    texture.storage = std::move(made);
    texture.changedFrom = 0;
    texture.changedTo = texture.size.y;
    return *storage;
}

const OpenGlTexture* OpenGlRenderer::CoarserCopyOf(const Texture& texture) {
    const auto* storage = static_cast<const OpenGlTexture*>(texture.storage.get());
    const bool isCoarser =
        texture.prepared && storage && storage->IsThere() && !storage->IsUsable(texture.unneededLevels);
    return isCoarser ? storage : nullptr;
}

unsigned OpenGlRenderer::NameOf(const Texture* texture) {
    static const Ref<Texture> white = Texture::FromPixels({1, 1}, {255, 255, 255, 255});
    if (!texture)
        texture = white.Get();
    if (const OpenGlTexture* coarser = CoarserCopyOf(*texture)) {
        if (showsFrames && !texture->prepared->IsReady())
            return coarser->Name();
        texture->content = ContentNumber::Next(); // where it stands on the screen it is drawn again
    }
    OpenGlTexture& storage = StorageOf(*texture);
    const std::shared_ptr<PreparedPicture> prepared = std::move(texture->prepared);
    if (prepared && !texture->file.IsEmpty()) {
        const OpenGlTexture::Levels levels = prepared->levels.get();
        storage.Upload(levels);
        if (!levels.empty())
            texture->changedTo = 0;
    }
    if (texture->changedTo > texture->changedFrom && !texture->isDrawnOnCard)
        storage.Upload(texture->Pixels(), texture->changedFrom, texture->changedTo);
    texture->Uploaded();
    return storage.Name();
}

// A large picture takes two frames: making room for it costs as much as all else. None comes while another is
// being unpacked, which needs the processor, too.
void OpenGlRenderer::BeginFrame() {
    showsFrames = true;
    ForgetUnneeded();
    if (coming.empty() ||
        !std::ranges::all_of(coming, [](const auto& texture) { return texture->prepared->IsReady(); }))
        return;
    const Texture& next = *coming.front();
    if (next.storage)
        NameOf(&next);
    else
        StorageOf(next);
}

// What was drawn already, and what nobody else keeps any more: its map has gone. Letting go of one that is
// still being unpacked would hold the game up until that is done.
void OpenGlRenderer::ForgetUnneeded() {
    std::erase_if(coming, [](const auto& texture) {
        if (!texture->prepared)
            return true;
        if (texture->GetLife()->references > 1)
            return false;
        texture->prepared->unneeded.request_stop();
        return texture->prepared->IsReady();
    });
}

OpenGlTexture::Levels OpenGlRenderer::LevelsOf(const PictureFile& file, glm::ivec2 size,
                                               const std::stop_token& unneeded) {
    if (unneeded.stop_requested())
        return {};
    std::vector<std::uint8_t> pixels = Texture::PixelsOf(file, size);
    return pixels.empty() || unneeded.stop_requested() ? OpenGlTexture::Levels()
                                                       : OpenGlTexture::MakeLevels(std::move(pixels), size);
}

void OpenGlRenderer::Prepare(const Texture& texture) {
    if (!IsPacked(texture))
        return;
    ForgetUnneeded(); // a hidden window draws no frames
    const std::stop_source unneeded;
    auto unpack = [file = texture.file, size = texture.size, token = unneeded.get_token()] {
        OpenGlTexture::Levels levels = LevelsOf(file, size, token);
        SDL_TLSCleanup(); // the thread's last error
        return levels;
    };
    texture.prepared =
        std::make_shared<PreparedPicture>(std::async(std::launch::async, std::move(unpack)), unneeded);
    coming.push_back(&texture);
}

// The compiler keeps the functions that programs may call; it makes them again for the next program.
void OpenGlRenderer::Rest() {
    if (!epoxy_is_desktop_gl() || epoxy_has_gl_extension("GL_ARB_ES2_compatibility"))
        glReleaseShaderCompiler();
}

bool OpenGlRenderer::IsPacked(const Texture& texture) {
    const auto* storage = static_cast<const OpenGlTexture*>(texture.storage.get());
    return !texture.file.IsEmpty() && !(storage && storage->IsUsable(texture.unneededLevels)) &&
           !texture.prepared;
}

// A panel brings many pictures at once: they are unpacked on all cores.
void OpenGlRenderer::UnpackPictures() const {
    std::vector<const Texture*> packed;
    for (const TriangleBatches::Batch& batch : flat.Batches())
        if (batch.texture && IsPacked(*batch.texture) &&
            std::ranges::find(packed, batch.texture.Get()) == packed.end())
            packed.push_back(batch.texture.Get());
    std::vector<std::promise<OpenGlTexture::Levels>> unpacked(packed.size());
    for (std::size_t i = 0; i < packed.size(); ++i)
        packed[i]->prepared = std::make_shared<PreparedPicture>(unpacked[i].get_future());
    InParallel(packed.size(),
               [&](std::size_t i) { unpacked[i].set_value(LevelsOf(packed[i]->file, packed[i]->size)); });
}

void OpenGlRenderer::BeginPass(const RenderTarget& target, std::optional<Color> background) {
    Begin(target);
    ground = {.color = background};
}

void OpenGlRenderer::BeginPass(const RenderTarget& target, const RenderTarget& below) {
    Begin(target);
    ground = {std::nullopt, &below, below.Picture()->Content()};
}

void OpenGlRenderer::Begin(const RenderTarget& target) {
    // What was gathered for the last pass may be gone.
    meshes->Clear();
    light = nullptr;
    flat.Clear();
    passTarget = &target;
    if (!target.buffers || !static_cast<OpenGlTarget*>(target.buffers.get())->IsUsable())
        target.buffers = std::make_unique<OpenGlTarget>(target, NameOf(target.picture.Get()));
}

void OpenGlRenderer::EndPass() {
    auto& target = static_cast<OpenGlTarget&>(*passTarget->buffers);
    const glm::ivec2 size = passTarget->Size();
    const Rectangle whole{glm::vec2(0.0f), glm::vec2(size)};
    const Rectangle area = ChangedArea(target).Common(whole);
    if (area.IsEmpty()) {
        flat.Clear();
        return;
    }
    target.ground = {}; // an error would leave half a picture
    const bool hasMeshes = !meshes->IsEmpty();
    if (hasMeshes)
        target.AddDepths();
    target.Bind();
    glViewport(0, 0, size.x, size.y);
    SetScissor(area, whole);
    DrawGround(target);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    meshes->Draw(size);
    // What is solid stays so: rounding would wear it off.
    const bool isSolid = ground.target || (ground.color && ground.color->a >= 1.0f);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, !isSolid);
    DrawTriangles(area);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glDisable(GL_SCISSOR_TEST);
    target.Finish();
    if (hasMeshes && light)
        Shine(target);
    passTarget->picture->pixels.clear();
    passTarget->picture->content = ContentNumber::Next();

    if (!hasMeshes)
        target.ground = ground;
    std::swap(target.triangles, flat);
    target.triangles.ReleaseTextures();
}

// Whatever the driver refuses costs the light, and never the picture.
void OpenGlRenderer::Shine(const OpenGlTarget& target) {
    try {
        if (!shine)
            shine = std::make_unique<OpenGlLight>();
        shine->Shine(*light, *meshes, target, passTarget->Size());
    } catch (const std::runtime_error& error) {
        Console::Error(std::string("The world is drawn without light: ") + error.what());
        isLightRefused = true;
        shine.reset();
    }
}

// Whole pixels. Meshes aren't compared.
Rectangle OpenGlRenderer::ChangedArea(const OpenGlTarget& target) const {
    if (!meshes->IsEmpty() || !ground.IsKnown() || ground != target.ground)
        return Brush::everywhere;
    const Rectangle changed = flat.DifferenceTo(target.triangles);
    return {glm::floor(changed.low), glm::ceil(changed.high)};
}

void OpenGlRenderer::DrawGround(const OpenGlTarget& target) const {
    glDisable(GL_STENCIL_TEST);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glDepthMask(GL_TRUE);
    unsigned cleared = GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT;
    if (const std::optional<Color>& color = ground.color) {
        glClearColor(color->r * color->a, color->g * color->a, color->b * color->a, color->a);
        cleared |= GL_COLOR_BUFFER_BIT;
    }
    glClear(cleared);
    if (ground.target)
        static_cast<OpenGlTarget&>(*ground.target->buffers).CopyTo(target.Drawn(), passTarget->Size());
}

void OpenGlRenderer::Show(const RenderTarget& target, glm::ivec2 windowSize) {
    static_cast<OpenGlTarget&>(*target.buffers).CopyTo(0, windowSize);
}

void OpenGlRenderer::Draw(std::span<const Vertex> corners, std::span<const std::uint16_t> triangles,
                          const Brush& brush) {
    flat.Add(corners, triangles, brush);
}

void OpenGlRenderer::DrawTriangles(const Rectangle& area) {
    const std::vector<TriangleBatches::Batch>& batches = flat.Arrange();
    if (batches.empty())
        return;
    UnpackPictures();
    const glm::vec2 size(passTarget->Size());
    const Rectangle whole{glm::vec2(0.0f), size};
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    for (const ShaderProgram* program : {&textured, &plain}) {
        program->Use();
        glUniform2f(program->Uniform("pixels"), size.x, size.y);
    }
    glActiveTexture(GL_TEXTURE0);
    glBindVertexArray(arrays);
    glBindBuffer(GL_ARRAY_BUFFER, cornerBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(flat.Corners().size() * sizeof(Vertex)),
                 flat.Corners().data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER,
                 static_cast<GLsizeiptr>(flat.Triangles().size() * sizeof(std::uint32_t)),
                 flat.Triangles().data(), GL_STREAM_DRAW);

    for (const TriangleBatches::Batch& batch : batches) {
        if (batch.bounds.Common(area).IsEmpty())
            continue;
        if (batch.texture) {
            textured.Use();
            glBindTexture(GL_TEXTURE_2D, NameOf(batch.texture.Get()));
        } else {
            plain.Use();
        }
        SetScissor(batch.clip.Common(area), whole);
        glDrawElements(GL_TRIANGLES, static_cast<int>(batch.count), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(batch.first * sizeof(std::uint32_t)));
    }
}

void OpenGlRenderer::SetView(const View& view) {
    meshes->SetView(view);
}

void OpenGlRenderer::DrawMesh(const Mesh& mesh, const Material& material, const glm::mat4& world) {
    meshes->Add(mesh, material, world);
}
