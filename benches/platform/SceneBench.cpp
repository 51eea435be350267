#include "Limits.h"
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

// 10,000 of them.
void FrameOfManyComponents(benchmark::State& state) {
    for (int i = 0; i < 10'000; ++i)
        SceneObject::Create("counter").Add<Counter>();
    FrameLoop::Step();
    for (auto _ : state)
        FrameLoop::Step();
    FrameLoop::ShutDown();
}
BENCHMARK(FrameOfManyComponents)->Unit(benchmark::kMicrosecond);

// 1,000 of them.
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
        description.Fields<&Row::title, &Row::count, &Row::color, &Row::next>();
    }
    std::string title;
    int count = 0;
    Color color;
    Ref<Row> next;
};
const ComponentClass<Row> rowClass("BenchRow");

// 5,000 objects with three fields each; every tenth points at another one.
std::string LargeScene() {
    std::string xml = "<Object name=\"Scene\">\n";
    for (int i = 0; i < 5'000; ++i) {
        const std::string number = std::to_string(i);
        const bool isNamed = i % 10 == 0;
        xml += "    <Object name=\"Row " + number + (isNamed ? "\" id=\"row" + number : "") + "\">\n";
        xml += "        <BenchRow title=\"A row of the scene\" count=\"" + number + "\"";
        xml += isNamed ? " next=\"row0\"/>\n" : " color=\"#7A1F24\"/>\n";
        xml += "    </Object>\n";
    }
    return xml + "</Object>\n";
}

void DestroyBetweenRounds(benchmark::State& state, SceneObject& root) {
    state.PauseTiming();
    root.Destroy();
    FrameLoop::Step();
    state.ResumeTiming();
}

// What BuildLargeScene is measured against: the file is parsed, and the same objects are made without it.
void ParseAndMakeLargeScene(benchmark::State& state) {
    const std::string xml = LargeScene();
    for (auto _ : state) {
        pugi::xml_document document;
        benchmark::DoNotOptimize(document.load_buffer(xml.data(), xml.size()));
        SceneObject& root = SceneObject::CreateAsleep("Scene");
        for (int i = 0; i < 5'000; ++i) {
            Row& row = SceneObject::CreateAsleep("Row " + std::to_string(i), &root).Add<Row>();
            row.title = "A row of the scene";
            row.count = i;
        }
        DestroyBetweenRounds(state, root);
    }
    FrameLoop::ShutDown();
}
BENCHMARK(ParseAndMakeLargeScene)->Unit(benchmark::kMicrosecond);

void BuildLargeScene(benchmark::State& state) {
    const std::string xml = LargeScene();
    for (auto _ : state)
        DestroyBetweenRounds(state, SceneFile::BuildText(xml, "bench"));
    FrameLoop::ShutDown();
}
BENCHMARK(BuildLargeScene)->Unit(benchmark::kMicrosecond);

const Limits limits{
    {"FrameOfManyComponents", Milliseconds(0.5)},
    {"FrameOfWaitingSequences", Milliseconds(0.1)},
    {"BuildLargeScene", Times(2.0, "ParseAndMakeLargeScene")},
};

} // namespace
