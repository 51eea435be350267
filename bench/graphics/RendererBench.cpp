#include "platform/graphics/FontLibrary.h"
#include "platform/graphics/RenderTarget.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/TextLayout.h"
#include "platform/graphics/Window.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <cstdlib>
#include <vector>

namespace {

constexpr glm::ivec2 size(1920, 1080);

bool OpenWindow(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    if (Window::Open("Benchmark", size))
        return true;
    state.SkipWithError("there is no OpenGL");
    return false;
}

// A full screen: 300 rectangles, and 2,500 letters in 50 texts.
class FullScreen {
public:
    FullScreen() {
        const std::string words = "The Treasury has answered: no railway, this year.. ";
        for (int i = 0; i < 50; ++i) {
            TextStyle style;
            style.font = FontLibrary::Find(i % 2 ? "Rubik" : "Lora");
            style.size = 18.0f;
            texts[i].SetStyle(style);
            texts[i].SetWidth(900.0f);
            texts[i].SetMarkup(words);
        }
    }

    void Draw(Renderer& renderer) const {
        for (int i = 0; i < 300; ++i) {
            const glm::vec2 low(static_cast<float>(i % 20) * 96.0f, static_cast<float>(i / 20) * 72.0f);
            Brush brush;
            brush.tint = i % 2 ? *Color::FromHex("F7F1E3") : *Color::FromHex("EFE6D2");
            renderer.DrawRectangle({low, low + glm::vec2(94.0f, 70.0f)}, brush);
            if (i % 6 != 0)
                continue;
            Brush ink;
            ink.place = glm::mat3x2(1.0f, 0.0f, 0.0f, 1.0f, low.x, low.y + 40.0f);
            texts[i / 6].Draw(renderer, ink);
        }
    }

private:
    TextLayout texts[50];
};

void DrawFullScreen(benchmark::State& state) {
    if (!OpenWindow(state))
        return;
    const FullScreen screen;
    Renderer& renderer = Renderer::Current();
    for (auto _ : state) {
        renderer.BeginPass(size, Color(0.0f, 0.0f, 0.0f));
        screen.Draw(renderer);
        renderer.EndPass();
        glFinish();
    }
}
BENCHMARK(DrawFullScreen)->Unit(benchmark::kMicrosecond)->UseRealTime();

// The same triangles from buffers that are ready, in one call with the same program: the measure for the
// above.
void DrawBare(benchmark::State& state) {
    if (!OpenWindow(state))
        return;
    const FullScreen screen;
    Renderer& renderer = Renderer::Current();
    renderer.BeginPass(size, Color(0.0f, 0.0f, 0.0f));
    screen.Draw(renderer);
    renderer.EndPass();
    // The renderer's program, buffers and texture are still bound.
    int bytes = 0;
    glGetBufferParameteriv(GL_ELEMENT_ARRAY_BUFFER, GL_BUFFER_SIZE, &bytes);
    for (auto _ : state) {
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
        glDrawElements(GL_TRIANGLES, bytes / 4, GL_UNSIGNED_INT, nullptr);
        glFinish();
    }
    state.counters["triangles"] = bytes / 12.0;
}
BENCHMARK(DrawBare)->Unit(benchmark::kMicrosecond)->UseRealTime();

} // namespace
