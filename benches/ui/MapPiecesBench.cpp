#include "Limits.h"
#include "platform/graphics/Camera.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Layout.h"
#include "war/ui/MapPiece.h"

#include <benchmark/benchmark.h>

#include <string>

namespace {

class Pin : public MapPiece {
public:
    std::optional<glm::vec3> PlaceOnMap() const override { return place; }

    glm::vec3 place{0.0f};
};

// Plates over units while the player drags the map: each gets a new place in every frame, and the layout
// follows.
void MovePlatesWithMap(benchmark::State& state) {
    const auto count = static_cast<int>(state.range(0));
    std::string xml = R"(<Object name="War"> <Object name="Eye"><Transform/><Camera/></Object>
        <Object name="Canvas"><Canvas/> <Object name="Plates"> <RectTransform anchor="fill"/> <MapPieces/>)";
    for (int i = 0; i < count; ++i)
        xml +=
            R"(<Include file="panels/parts/War Stat.xml" icon="attack"> <RectTransform size="140 66"/> </Include>)";
    SceneObject& war = SceneFile::BuildText(xml + "</Object></Object></Object>", "benchmark");
    for (SceneObject* plate : war.Find("Canvas/Plates")->Children())
        plate->Add<Pin>().place = {0.01f * static_cast<float>(plate->SiblingIndex()), 0.0f, 1.0f};
    war.Awaken();
    Transform& eye = war.Find("Eye")->Transform();
    float step = 0.001f;
    for (auto _ : state) {
        step = -step;
        eye.SetPosition({step, 0.0f, 0.0f});
        Camera::UpdateAll();
        Layout::Update();
    }
    FrameLoop::ShutDown();
}
BENCHMARK(MovePlatesWithMap)->Arg(100)->Arg(200)->Unit(benchmark::kMicrosecond);

const Limits limits{
    {"MovePlatesWithMap/200", Times(2.5, "MovePlatesWithMap/100")},
};

} // namespace
