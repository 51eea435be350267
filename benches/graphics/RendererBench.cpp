#include "Limits.h"
#include "platform/graphics/FontLibrary.h"
#include "platform/graphics/OpenGlRenderer.h"
#include "platform/graphics/RenderTarget.h"
#include "platform/graphics/TextLayout.h"
#include "platform/graphics/Window.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <cstdlib>
#include <stdexcept>
#include <vector>

namespace {

constexpr glm::ivec2 size(1920, 1080);

void OpenWindow() {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    if (!Window::Open("Benchmark", size))
        throw std::runtime_error("there is no OpenGL");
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

    // Rows of four controls, each of six rectangles with a text on them.
    void Draw(Renderer& renderer) const {
        for (int i = 0; i < 300; ++i) {
            DrawRectangle(renderer, i);
            if (i % 6 == 5)
                DrawText(renderer, i / 6);
        }
    }

    static glm::vec2 CornerOf(int rectangle) {
        return {static_cast<float>(rectangle % 24) * 80.0f, static_cast<float>(rectangle / 24) * 83.0f};
    }
    static void DrawRectangle(Renderer& renderer, int i) {
        Brush brush;
        brush.tint = i % 2 ? *Color::FromHex("F7F1E3") : *Color::FromHex("EFE6D2");
        renderer.DrawRectangle({CornerOf(i), CornerOf(i) + glm::vec2(79.0f, 82.0f)}, brush);
    }
    void DrawText(Renderer& renderer, int i) const {
        const glm::vec2 low = CornerOf(i * 6);
        Brush ink;
        ink.place = glm::mat3x2(1.0f, 0.0f, 0.0f, 1.0f, low.x + 10.0f, low.y + 50.0f);
        texts[i].Draw(renderer, ink);
    }

private:
    TextLayout texts[50];
};

// All of the screen's pixels, or one: what remains then is the renderer's own work and the calls.
RenderTarget TargetFor(const benchmark::State& state) {
    return RenderTarget(state.range(0) ? size : glm::ivec2(1));
}

void DrawFullScreen(benchmark::State& state) {
    OpenWindow();
    const FullScreen screen;
    const RenderTarget target = TargetFor(state);
    float shade = 0.0f;
    const auto draw = [&] {
        shade = 0.1f - shade; // nothing of the last picture can be used again
        Renderer& renderer = Renderer::Current();
        renderer.BeginPass(target, Color(shade, 0.0f, 0.0f));
        screen.Draw(renderer);
        renderer.EndPass();
        glFinish();
    };
    draw(); // the driver compiles its programs
    for (auto _ : state)
        draw();
}
BENCHMARK(DrawFullScreen)
    ->ArgName("pixels")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kMicrosecond)
    ->MeasureProcessCPUTime();

// What a renderer leaves bound after a pass of one call, so that the call can be made again.
class BareCall {
public:
    BareCall() {
        glGetIntegerv(GL_CURRENT_PROGRAM, &program);
        glGetIntegerv(GL_VERTEX_ARRAY_BINDING, &arrays);
        glGetBufferParameteriv(GL_ELEMENT_ARRAY_BUFFER, GL_BUFFER_SIZE, &bytes);
    }
    void Repeat() const {
        glUseProgram(static_cast<unsigned>(program));
        glBindVertexArray(static_cast<unsigned>(arrays));
        glDrawElements(GL_TRIANGLES, Corners(), GL_UNSIGNED_INT, nullptr);
    }
    int Corners() const { return bytes / 4; }

private:
    int program = 0;
    int arrays = 0;
    int bytes = 0;
};

// The same triangles in two bare calls, from buffers that are ready: the measure for the above.
void DrawBare(benchmark::State& state) {
    OpenWindow();
    const FullScreen screen;
    const RenderTarget target = TargetFor(state);
    OpenGlRenderer forRectangles;
    forRectangles.BeginPass(target, Color(0.0f, 0.0f, 0.0f));
    for (int i = 0; i < 300; ++i)
        FullScreen::DrawRectangle(forRectangles, i);
    forRectangles.EndPass();
    const BareCall rectangles;

    OpenGlRenderer forTexts;
    forTexts.BeginPass(target, Color(0.1f, 0.0f, 0.0f));
    for (int i = 0; i < 50; ++i)
        screen.DrawText(forTexts, i);
    forTexts.EndPass();
    const BareCall texts;

    for (auto _ : state) {
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
        rectangles.Repeat();
        texts.Repeat();
        glFinish();
    }
    state.counters["triangles"] = (rectangles.Corners() + texts.Corners()) / 3;
}
BENCHMARK(DrawBare)
    ->ArgName("pixels")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kMicrosecond)
    ->MeasureProcessCPUTime();

const Limits limits{
    {"DrawFullScreen/pixels:0", Times(2.0, "DrawBare/pixels:0")},
    {"DrawFullScreen/pixels:1", Times(1.5, "DrawBare/pixels:1")},
};

} // namespace
