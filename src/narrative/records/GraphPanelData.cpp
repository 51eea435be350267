#include "narrative/records/GraphPanelData.h"

#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/Texts.h"

#include <algorithm>
#include <cstddef>
#include <string_view>

const FieldTable GraphPanelProperties::table = {
    Text<&GraphPanelProperties::panelCondition>("PanelCondition"),
    Text<&GraphPanelProperties::title>("PanelTitle"),
    Text<&GraphPanelProperties::subtitle>("PanelSubtitle"),
    Text<&GraphPanelProperties::historicalDataVariable>("HistoricalDataVariable"),
    Text<&GraphPanelProperties::mainVariable>("MainVariable"),
    Text<&GraphPanelProperties::dangerThresholdVariable>("DangerThresholdVariable"),
};

const RecordKind GraphPanelData::kind = {
    "IsGraphPanel",
    New<GraphPanelData>,
    {Block<&GraphPanelData::graphPanelProperties>(), Block<&GraphPanelData::appBundleProperties>()}};

std::vector<int> GraphPanelData::HistoricalData() const {
    const std::string text =
        DialogueState::ReadVariable(graphPanelProperties.historicalDataVariable).AsText();
    std::vector<int> history;
    for (std::size_t start = 0; start < text.size();) {
        const std::size_t end = std::min(text.find(',', start), text.size());
        if (const auto number = ParseNumber<int>(std::string_view(text).substr(start, end - start)))
            history.push_back(*number);
        start = end + 1;
    }
    return history;
}

void GraphPanelData::UpdateHistoricalData() {
    const std::string& variable = graphPanelProperties.historicalDataVariable;
    const int value = DialogueState::ReadVariable(graphPanelProperties.mainVariable).AsInt();
    const std::vector<int> history = HistoricalData();
    if (history.empty())
        return DialogueState::WriteVariable(variable, std::to_string(value));
    if (history.back() != value)
        DialogueState::WriteVariable(variable, DialogueState::ReadVariable(variable).AsText() + "," +
                                                   std::to_string(value));
}
