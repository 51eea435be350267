#include "platform/scene/Description.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Sequence.h"

#include <benchmark/benchmark.h>
#include <pugixml.hpp>

#include <string>

namespace {

class Counter : public Component {
public:
    void OnFrame() override { ++count; }
    Sequence WaitLong() { co_await Seconds(1e9); }
    long count = 0;
};

// 10,000 of them should cost less than half a millisecond.
void FrameOfManyComponents(benchmark::State& state) {
    for (int i = 0; i < 10'000; ++i)
        SceneObject::Create("counter").Add<Counter>();
    FrameLoop::Step();
    for (auto _ : state)
        FrameLoop::Step();
    FrameLoop::ShutDown();
}
BENCHMARK(FrameOfManyComponents)->Unit(benchmark::kMicrosecond);

// 1,000 of them should cost less than a tenth of a millisecond.
void FrameOfWaitingSequences(benchmark::State& state) {
    auto& counter = SceneObject::Create("counter").Add<Counter>();
    for (int i = 0; i < 1'000; ++i)
        counter.WaitLong();
    FrameLoop::Step();
    for (auto _ : state)
        FrameLoop::Step();
    FrameLoop::ShutDown();
}
BENCHMARK(FrameOfWaitingSequences)->Unit(benchmark::kMicrosecond);

class Row : public Component {
public:
    static void Describe(Description<Row>& description) {
        description.Field("title", &Row::title).Field("count", &Row::count).Field("next", &Row::next);
    }
    std::string title;
    int count = 0;
    Ref<Row> next;
};
const ComponentClass<Row> rowClass("BenchRow");

// 5,000 objects with three fields each.
std::string LargeScene() {
    std::string xml = "<Object name=\"Scene\">\n";
    for (int i = 0; i < 5'000; ++i) {
        const std::string number = std::to_string(i);
        xml += "    <Object name=\"Row " + number + "\" id=\"row" + number +
               "\">\n        <BenchRow title=\"A row of the scene\" count=\"" + number + "\" next=\"row" +
               std::to_string((i + 1) % 5'000) + "\"/>\n    </Object>\n";
    }
    return xml + "</Object>\n";
}

void ParseLargeScene(benchmark::State& state) {
    const std::string xml = LargeScene();
    for (auto _ : state) {
        pugi::xml_document document;
        benchmark::DoNotOptimize(document.load_buffer(xml.data(), xml.size()));
    }
}
BENCHMARK(ParseLargeScene)->Unit(benchmark::kMicrosecond);

// At most three times what parsing the same file costs.
void BuildLargeScene(benchmark::State& state) {
    const std::string xml = LargeScene();
    for (auto _ : state) {
        SceneObject& root = SceneFile::BuildText(xml, "bench");
        state.PauseTiming();
        root.Destroy();
        FrameLoop::Step();
        state.ResumeTiming();
    }
    FrameLoop::ShutDown();
}
BENCHMARK(BuildLargeScene)->Unit(benchmark::kMicrosecond);

} // namespace
