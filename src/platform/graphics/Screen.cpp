#include "platform/graphics/Screen.h"

#include "platform/graphics/Renderer.h"
#include "platform/graphics/Window.h"
#include "platform/scene/FrameLoop.h"

namespace {

glm::ivec2 sizeWithoutWindow(1920, 1080);
void (*paintInterface)(Renderer&) = nullptr;

void DrawFrame() {
    Renderer& renderer = Renderer::Current();
    renderer.BeginPass(Screen::Size(), Color(0.0f, 0.0f, 0.0f));
    if (paintInterface)
        paintInterface(renderer);
    renderer.EndPass();
}

void ShowFrame() {
    if (!Renderer::Current().CanDraw())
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

Ref<Texture> Screen::Capture() {
    Renderer& renderer = Renderer::Current();
    if (!renderer.CanDraw())
        return nullptr;
    DrawFrame();
    return renderer.ReadScreen(Size());
}
