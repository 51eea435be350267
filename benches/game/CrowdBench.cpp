#include "Limits.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Window.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Time.h"
#include "platform/scene/Transform.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/PanelPositionHelper.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <cstdlib>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

namespace {

constexpr int tokenCount = 500;
constexpr int panelCount = 60; // one of them is open
constexpr int rowCount = 100;
constexpr int labelCount = 200;

std::string Repeat(int count, const std::string& xml) {
    std::string repeated;
    for (int i = 0; i < count; ++i)
        repeated += xml;
    return repeated;
}

std::string Panel(bool isOpen) {
    return std::string(R"(<Object name="Panel"><RectTransform anchor="fillRight" size="600 0"/>
        <CanvasGroup opacity=")") +
           (isOpen ? "1" : "0") + R"("/><Sheet color="paper"/><ColumnLayout/>)" +
           Repeat(rowCount, R"(<Object name="Row"><RowLayout/>
               <Object name="Title"><RectTransform grow="1"/><Text size="18" text="The Treasury has answered"/></Object>
               <Object name="Sum"><Text size="18" text="1,250"/></Object></Object>)") +
           "</Object>";
}

// A country at war: tokens on a map, their names over them, and the panels that lie ready.
class Crowd {
public:
    Crowd() {
        auto made = std::make_unique<ManualClock>();
        clock = made.get();
        Time::SetClock(std::move(made));
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        if (!Window::Open("Benchmark", {1280, 720}))
            throw std::runtime_error("there is no OpenGL");
        SceneObject& world = SceneFile::BuildText(
            R"(<Object name="World"><Object name="Eye"><Transform position="0 10 0" rotation="90 0 0"/>
                <Camera orthographicSize="8"/></Object>)" +
                Repeat(
                    tokenCount,
                    R"(<Object name="Token"><Transform/><MeshRenderer mesh="map/medallion.mesh" color="accent" outlineColor="ink" outlineWidth="2.5"/></Object>)") +
                "</Object>",
            "crowd");
        SceneObject& interface = SceneFile::BuildText(
            R"(<Object name="Interface"><Canvas/><Object name="Names"><RectTransform anchor="fill"/>)" +
                Repeat(
                    labelCount,
                    R"(<Object name="Name"><RectTransform size="200 30"/><Text size="16" text="Merrowick"/></Object>)") +
                "</Object>" + Panel(true) + Repeat(panelCount - 1, Panel(false)) + "</Object>",
            "crowd");
        eye = world.Find("Eye");
        for (SceneObject* object : world.Children())
            if (object != eye)
                tokens.push_back(&object->Transform());
        for (std::size_t i = 0; i < tokens.size(); ++i)
            tokens[i]->SetLocalPosition(
                {static_cast<float>(i % 25) - 12.0f, 0.0f, static_cast<float>(i / 25) - 10.0f});
        names = interface.Find("Names")->Children();
        world.Awaken();
        interface.Awaken();
        Camera::OnUpdated().Add(Ref<Referable>(&interface), [this] { PlaceNames(); });
        Step(5);
    }
    ~Crowd() {
        FrameLoop::ShutDown();
        Time::SetClock(std::make_unique<SystemClock>()); // whoever waits after this one waits for it
    }

    void Step(int frames = 1) {
        for (int i = 0; i < frames; ++i) {
            clock->Advance(1.0 / 60.0);
            FrameLoop::Step();
            glFinish(); // nobody sees the frames: they would never be drawn
        }
    }
    void MoveEye(float way) { eye->Transform().SetLocalPosition({way, 10.0f, 0.0f}); }

private:
    void PlaceNames() {
        for (std::size_t i = 0; i < names.size(); ++i)
            PanelPositionHelper::ShowOnTransform(RectTransform::Of(*names[i]), *tokens[i], {0.0f, 0.5f});
    }

    ManualClock* clock;
    SceneObject* eye;
    std::vector<Transform*> tokens;
    std::vector<SceneObject*> names;
};

void CrowdedFrame(benchmark::State& state) {
    Crowd crowd;
    float way = 0.0f;
    for (auto _ : state) {
        if (state.range(0))
            crowd.MoveEye(way = way > 1.0f ? 0.0f : way + 0.01f);
        crowd.Step();
    }
}
BENCHMARK(CrowdedFrame)
    ->ArgName("moving")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime();

// Without a graphics card, 500 tokens alone take longer to draw than a frame lasts.
const Limits limits{
    {"CrowdedFrame/moving:0", Milliseconds(0.5)},
    {"CrowdedFrame/moving:1", Times(2.5, "MovingFrameOfTheStoryScene/lit:0")},
};

} // namespace
