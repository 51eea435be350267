#include "Limits.h"
#include "game/PlayedGame.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/DecreeData.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/CanvasGroup.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/collections/InspectRoom.h"
#include "ui/screens/EscapeMenuPanel.h"
#include "ui/story/CountryDetailsPanel.h"
#include "ui/story/choices/DecreeListPage.h"
#include "ui/story/choices/ReusableDecreesPanel.h"
#include "ui/story/closing/SummaryPanel.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <stdexcept>
#include <vector>

// What the president's papers cost while they open, and a keepsake while it is turned.

namespace {

constexpr glm::ivec2 size(1920, 1080);

using Panel = Ref<IUIPanel>;

Panel OpenSummary() {
    const Ref<SummaryPanel> summary = Panels::Instance()->SummaryPanel();
    summary->Setup();
    return summary;
}

Panel OpenCharts() {
    const Ref<CountryDetailsPanel> country = Panels::Instance()->CountryDetailsPanel();
    country->Setup();
    country->Show();
    return country;
}

// The story has fewer: some lie there more than once.
Panel OpenThirtyDecrees() {
    const std::vector<Ref<DecreeData>>& known = ArticyDataManager::DecreesData();
    std::vector<Ref<DecreeData>> decrees;
    for (std::size_t i = 0; i < 30; ++i)
        decrees.push_back(known[i % known.size()]);
    const Ref<ReusableDecreesPanel> folder = Panels::Instance()->ReusableDecreesPanel();
    folder->Show();
    folder->Object().GetInChildren<DecreeListPage>().front()->Setup(decrees);
    return folder;
}

void LongestFrameAsPapersOpen(benchmark::State& state, Panel (*open)()) {
    PlayedGame game(PlayedGame::Place::Map, size);
    for (auto _ : state) {
        Panel opened;
        state.SetIterationTime(game.FindLongestFrame([&] { opened = open(); }));
        if (!opened->IsShowing())
            throw std::runtime_error("nothing opened");
        opened->Hide();
        game.Step(60);
    }
}
BENCHMARK_CAPTURE(LongestFrameAsPapersOpen, summary, &OpenSummary)->Apply(&PlayedGame::MeasureLongestFrame);
BENCHMARK_CAPTURE(LongestFrameAsPapersOpen, charts, &OpenCharts)->Apply(&PlayedGame::MeasureLongestFrame);
BENCHMARK_CAPTURE(LongestFrameAsPapersOpen, decrees, &OpenThirtyDecrees)
    ->Apply(&PlayedGame::MeasureLongestFrame);

// At rest a page isn't drawn at all: the measure is the whole page, drawn anew.
void FrameOfTheKeepsakes(benchmark::State& state) {
    PlayedGame game(PlayedGame::Place::Map, size);
    const Ref<EscapeMenuPanel> menu = Panels::Instance()->EscapeMenuPanel();
    menu->Show();
    game.Step(60);
    menu->OpenPage("Collections");
    game.Step(60);
    const std::vector<InspectRoom*> hands = menu->Object().GetInChildren<InspectRoom>();
    if (hands.empty() || !hands.front()->IsOn())
        throw std::runtime_error("there is no keepsake");
    auto* page = menu->Object().Get<CanvasGroup>();
    bool isOdd = false;
    for (auto _ : state) {
        isOdd = !isOdd;
        if (state.range(0))
            hands.front()->OnDrag({.movement = {5.0f, 1.0f}});
        else
            page->SetOpacity(isOdd ? 0.99f : 1.0f);
        game.Step();
        glFinish();
    }
}
BENCHMARK(FrameOfTheKeepsakes)->ArgName("turning")->Arg(0)->Arg(1)->Apply(&PlayedGame::MeasureFrames);

const Limits limits{
    {"LongestFrameAsPapersOpen/summary", Times(2.0, "LongestFrameAsABillOpens")},
    {"LongestFrameAsPapersOpen/charts", Times(2.0, "LongestFrameAsABillOpens")},
    {"LongestFrameAsPapersOpen/decrees", Times(2.0, "LongestFrameAsABillOpens")},
    {"FrameOfTheKeepsakes/turning:1", Times(1.3, "FrameOfTheKeepsakes/turning:0")},
};

} // namespace
