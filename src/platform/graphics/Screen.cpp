#include "platform/graphics/Screen.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/OpenGlContext.h"
#include "platform/graphics/OpenGlTexture.h"
#include "platform/graphics/RenderTarget.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/Window.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/Time.h"

#include <glm/common.hpp>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

namespace {

constexpr glm::ivec2 usualSize(1920, 1080);
glm::ivec2 sizeWithoutWindow = usualSize;
void (*paintInterface)(Renderer&) = nullptr;
bool isDrawing = true;
bool isStill = false;

float cameraScale = 1.0f;
int cameraSamples = 1;

// What the player sees. It stays here, so that a frame draws only what has changed.
std::unique_ptr<RenderTarget> screenTarget;
long long presentedContent = 0;

// What the camera saw last. It is drawn anew only when something in it has changed.
std::unique_ptr<RenderTarget> cameraTarget;
std::uint64_t sightNumber = 0;
int sightDrawings = 0;

// Without a graphics card every sample costs time that a moving map doesn't have.
int Samples() {
    return Renderer::Current().IsSoftware() ? 1 : cameraSamples;
}

void DrawCamera(Renderer& renderer, const Camera& camera) {
    const glm::ivec2 size = Screen::CameraSize();
    const bool isFit = cameraTarget && cameraTarget->Size() == size && cameraTarget->Samples() == Samples() &&
                       sightDrawings == OpenGlContext::Drawings();
    if (!isFit) {
        cameraTarget = std::make_unique<RenderTarget>(size, Samples());
        sightDrawings = OpenGlContext::Drawings();
        sightNumber = 0;
    }
    Camera::OnDraw().Raise();
    const std::uint64_t number = camera.SightNumber(size);
    if (number == sightNumber)
        return;
    sightNumber = 0; // an error would leave half a picture
    camera.Render(renderer, *cameraTarget);
    sightNumber = number;
}

void DrawFrame() {
    Renderer& renderer = Renderer::Current();
    if (!screenTarget || screenTarget->Size() != Screen::Size())
        screenTarget = std::make_unique<RenderTarget>(Screen::Size());
    if (const Camera* camera = Camera::Main()) {
        DrawCamera(renderer, *camera);
        renderer.BeginPass(*screenTarget, *cameraTarget);
    } else {
        renderer.BeginPass(*screenTarget, Color(0.0f, 0.0f, 0.0f));
    }
    if (paintInterface)
        paintInterface(renderer);
    renderer.EndPass();
}

// The player's clock has run on without the game's. Where somebody has only set it, all is drawn once more.
bool HasSlept() {
    const double lead =
        std::chrono::duration<double>(Time::Utc().time_since_epoch()).count() - Time::RealSeconds();
    static double lastLead = lead;
    return std::abs(lead - std::exchange(lastLead, lead)) > 1.0;
}

void ShowFrame() {
    isStill = true;
    if (!isDrawing || !Renderer::Current().CanDraw() || !Window::IsVisible())
        return;
    if (HasSlept())
        OpenGlContext::LoseDrawings();
    Renderer::Current().BeginFrame();
    DrawFrame();
    // Not only this frame may have changed it: a capture draws, too.
    const long long content = screenTarget->Picture()->Content();
    if (content == presentedContent && !Window::MustPresent())
        return;
    isStill = false;
    Renderer::Current().Show(*screenTarget, Window::PixelSize());
    Window::Present();
    presentedContent = content;
}

const FrameStep drawing(FramePhase::Draw, "screen", &ShowFrame);

} // namespace

glm::ivec2 Screen::Size() {
    return Window::IsOpen() ? Window::PixelSize() : sizeWithoutWindow;
}

void Screen::SetSize(glm::ivec2 size) {
    sizeWithoutWindow = size;
}

void Screen::Reset() {
    SetSize(usualSize);
    SetCameraQuality(1.0f, 1);
}

void Screen::SetInterfacePainter(void (*paint)(Renderer& renderer)) {
    paintInterface = paint;
}

void Screen::SetCameraQuality(float scale, int samples) {
    cameraScale = scale;
    cameraSamples = samples;
    cameraTarget.reset();
}

void Screen::SetTextureDetail(int steps) {
    if (!OpenGlTexture::LeaveOut(steps))
        return;
    // Nothing else tells that the same pictures look different now.
    cameraTarget.reset();
    screenTarget.reset();
}

glm::ivec2 Screen::CameraSize() {
    const float scale = Renderer::Current().IsSoftware() ? std::min(cameraScale, 1.0f) : cameraScale;
    return glm::max(glm::ivec2(glm::vec2(Size()) * scale), glm::ivec2(1));
}

Ref<Texture> Screen::CameraPicture() {
    if (const Camera* camera = Camera::Main(); camera && Renderer::Current().CanDraw())
        DrawCamera(Renderer::Current(), *camera); // the last frame may be old, or not have been drawn
    return cameraTarget ? cameraTarget->Picture() : nullptr;
}

Ref<Texture> Screen::TakeCameraPicture() {
    const Ref<Texture> picture = CameraPicture();
    cameraTarget.reset();
    return picture;
}

bool Screen::IsStill() {
    return isStill;
}

void Screen::SetDrawing(bool isOn) {
    isDrawing = isOn;
}

Ref<Texture> Screen::Capture() {
    if (!Renderer::Current().CanDraw())
        return nullptr;
    DrawFrame();
    std::vector<std::uint8_t> pixels = screenTarget->Picture()->Pixels();
    for (std::size_t i = 3; i < pixels.size(); i += 4)
        pixels[i] = 255;
    return Texture::FromPixels(screenTarget->Size(), std::move(pixels));
}
