#include "ui/story/details/GraphPanel.h"

#include "narrative/records/hud/GraphPanelData.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/ui/Chart.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/CarouselComponent.h"

#include <algorithm>
#include <limits>

static const ComponentClass<GraphPanel> registration;
static const PanelClass<GraphPanel> slot;

namespace {

struct Filter {
    const char* name;
    std::size_t changes;
};
constexpr Filter filters[] = {{"Last 5 Changes", 5},
                              {"Last 10 Changes", 10},
                              {"Last 15 Changes", 15},
                              {"All Time", std::numeric_limits<std::size_t>::max()}};

std::vector<int> LastChanges(std::vector<int> history, std::size_t count) {
    history.erase(std::unique(history.begin(), history.end()), history.end());
    if (history.size() > count)
        history.erase(history.begin(), history.end() - static_cast<std::ptrdiff_t>(count));
    return history;
}

} // namespace

void GraphPanel::Describe(Description<GraphPanel>& description) {
    using Self = GraphPanel;
    description.Inherits<CenterPanel>()
        .Fields<&Self::title, &Self::subtitle, &Self::chart, &Self::filterCarousel>();
}

void GraphPanel::OnFirstFrame() {
    filterCarousel->RegisterToOnCarouselChanged(this, &GraphPanel::OnFilterCarouselChanged);
}

const RecordKind& GraphPanel::KindOfRecords() const {
    return GraphPanelData::kind;
}

void GraphPanel::ShowRecord(const Ref<NarrativeRecord>& record) {
    Setup(RefCast<GraphPanelData>(record));
}

Ref<NarrativeRecord> GraphPanel::ShownRecord() const {
    return IsShowing() ? currentGraphPanelData : nullptr;
}

void GraphPanel::Setup(const Ref<GraphPanelData>& graphPanelData) {
    if (!graphPanelData)
        return;
    Hide(); // the toggle of the one shown before goes off with it
    currentGraphPanelData = graphPanelData;
    title->SetText(graphPanelData->graphPanelProperties.title);
    subtitle->SetText(graphPanelData->graphPanelProperties.subtitle);
    std::vector<std::string> names;
    for (const Filter& filter : filters)
        names.emplace_back(filter.name);
    filterCarousel->Setup(names);
    OnFilterCarouselChanged(0);
    Show();
}

void GraphPanel::OnFilterCarouselChanged(int filterIndex) {
    const std::vector<int> shown = LastChanges(currentGraphPanelData->HistoricalData(),
                                               filters[static_cast<std::size_t>(filterIndex)].changes);
    chart->categories.clear();
    for (std::size_t ago = shown.size(); ago-- > 0;)
        chart->categories.push_back(ago == 0 ? "t" : "t-" + std::to_string(ago));
    chart->series = {{"", {shown.begin(), shown.end()}}};
    const std::string& threshold = currentGraphPanelData->graphPanelProperties.dangerThresholdVariable;
    if (!threshold.empty()) {
        const auto limit = static_cast<float>(DialogueState::ReadVariable(threshold).AsInt());
        chart->series.push_back({"", std::vector<float>(shown.size(), limit)});
    }
    chart->Redraw();
}
