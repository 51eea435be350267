#include "Limits.h"
#include "platform/graphics/RenderTarget.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/Window.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/SceneFile.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Text.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <cstdlib>
#include <stdexcept>
#include <string>

namespace {

// The screen of the drawing benchmarks as a panel would hold it: 300 areas, and 2,500 letters in 50 texts.
SceneObject& BuildScreen() {
    std::string xml = R"(<Object name="Screen"><Canvas/><Object name="Grid"><RectTransform anchor="fill"/>
        <GridLayout cell="94 70" spacing="2"/>)";
    for (int i = 0; i < 300; ++i) {
        xml += R"(<Object name="Cell"><Image color=")" + std::string(i % 2 ? "light" : "paper") + R"("/>)";
        if (i % 6 == 0)
            xml += R"(<Object name="Text"><RectTransform anchor="topLeft" size="900 40"/>
                <Text size="18" text="The Treasury has answered: no railway, this year.. "/></Object>)";
        xml += "</Object>";
    }
    SceneObject& screen = SceneFile::BuildText(xml + "</Object></Object>", "benchmark");
    screen.Awaken();
    return screen;
}

// Beside DrawBare: what the tree and the controls cost on top of the triangles. Unchanged, the screen is only
// compared with its last picture.
void DrawInterface(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    if (!Window::Open("Benchmark", {1920, 1080}))
        throw std::runtime_error("there is no OpenGL");
    BuildScreen();
    const RenderTarget target({1920, 1080});
    const float change = state.range(0) ? 0.1f : 0.0f;
    float shade = 0.0f;
    const auto draw = [&] {
        shade = change - shade;
        Renderer& renderer = Renderer::Current();
        renderer.BeginPass(target, Color(shade, 0.0f, 0.0f));
        Canvas::DrawAll(renderer);
        renderer.EndPass();
        glFinish();
    };
    draw(); // the driver compiles its programs
    for (auto _ : state)
        draw();
    FrameLoop::ShutDown();
}
BENCHMARK(DrawInterface)
    ->ArgName("changed")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kMicrosecond)
    ->MeasureProcessCPUTime();

void LayOutUnchangedScreen(benchmark::State& state) {
    BuildScreen();
    Layout::Update();
    const long long before = Layout::ArrangementCount();
    for (auto _ : state)
        Layout::Update();
    state.counters["arranged"] = static_cast<double>(Layout::ArrangementCount() - before);
    FrameLoop::ShutDown();
}
BENCHMARK(LayOutUnchangedScreen);

void LayOutWholeScreen(benchmark::State& state) {
    SceneObject& screen = BuildScreen();
    auto* canvas = screen.Get<Canvas>();
    float scale = 1.0f;
    for (auto _ : state) {
        scale = scale == 1.0f ? 0.9f : 1.0f;
        canvas->SetFixedScale(scale);
        Layout::Update();
    }
    FrameLoop::ShutDown();
}
BENCHMARK(LayOutWholeScreen)->Unit(benchmark::kMicrosecond);

const Limits limits{
    {"DrawInterface/changed:0", Milliseconds(0.3)},
    {"LayOutUnchangedScreen", Count("arranged", 0)},
};

} // namespace
