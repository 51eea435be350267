#include "platform/graphics/Screen.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/RenderTarget.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/Window.h"
#include "platform/scene/FrameLoop.h"

#include <glm/common.hpp>

#include <limits>
#include <memory>
#include <optional>

namespace {

glm::ivec2 sizeWithoutWindow(1920, 1080);
void (*paintInterface)(Renderer&) = nullptr;
bool isDrawing = true;

float cameraScale = 1.0f;
int cameraSamples = 1;
std::unique_ptr<RenderTarget> cameraTarget; // only while its quality differs from the screen's

void DrawCameraApart(Renderer& renderer, const Camera& camera) {
    const glm::ivec2 size = Screen::CameraSize();
    if (!cameraTarget || cameraTarget->Size() != size || cameraTarget->Samples() != cameraSamples)
        cameraTarget = std::make_unique<RenderTarget>(size, cameraSamples);
    camera.Render(renderer, size, cameraTarget.get());
    renderer.BeginPass(Screen::Size(), Color(0.0f, 0.0f, 0.0f));
    Brush brush;
    brush.texture = cameraTarget->Picture().Get();
    brush.order = std::numeric_limits<int>::min();
    renderer.DrawRectangle({{0.0f, 0.0f}, glm::vec2(Screen::Size())}, brush);
}

void DrawFrame() {
    Renderer& renderer = Renderer::Current();
    const Camera* camera = Camera::Main();
    if (!camera) {
        renderer.BeginPass(Screen::Size(), Color(0.0f, 0.0f, 0.0f));
    } else if (cameraScale != 1.0f || cameraSamples > 1) {
        DrawCameraApart(renderer, *camera);
    } else {
        camera->Render(renderer, Screen::Size());
        renderer.BeginPass(Screen::Size(), std::nullopt);
    }
    if (paintInterface)
        paintInterface(renderer);
    renderer.EndPass();
}

void ShowFrame() {
    if (!isDrawing || !Renderer::Current().CanDraw())
        return;
    DrawFrame();
    Window::Present();
}

const FrameStep drawing(FramePhase::Draw, "screen", &ShowFrame);

} // namespace

glm::ivec2 Screen::Size() {
    return Window::IsOpen() ? Window::PixelSize() : sizeWithoutWindow;
}

void Screen::SetSize(glm::ivec2 size) {
    sizeWithoutWindow = size;
}

void Screen::SetInterfacePainter(void (*paint)(Renderer& renderer)) {
    paintInterface = paint;
}

void Screen::SetCameraQuality(float scale, int samples) {
    cameraScale = scale;
    cameraSamples = samples;
    cameraTarget.reset();
}

glm::ivec2 Screen::CameraSize() {
    return glm::max(glm::ivec2(glm::vec2(Size()) * cameraScale), glm::ivec2(1));
}

void Screen::SetDrawing(bool isOn) {
    isDrawing = isOn;
}

Ref<Texture> Screen::Capture() {
    Renderer& renderer = Renderer::Current();
    if (!renderer.CanDraw())
        return nullptr;
    DrawFrame();
    return renderer.ReadScreen(Size());
}
