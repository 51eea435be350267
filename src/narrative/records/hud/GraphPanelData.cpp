#include "narrative/records/hud/GraphPanelData.h"

#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Texts.h"

const FieldTable GraphPanelProperties::table = {
    Text<&GraphPanelProperties::panelCondition>("PanelCondition", Means::Condition),
    Text<&GraphPanelProperties::title>("PanelTitle"),
    Text<&GraphPanelProperties::subtitle>("PanelSubtitle"),
    Required(Text<&GraphPanelProperties::historicalDataVariable>("HistoricalDataVariable", Means::Variable)),
    Required(Text<&GraphPanelProperties::mainVariable>("MainVariable", Means::Variable)),
    Text<&GraphPanelProperties::dangerThresholdVariable>("DangerThresholdVariable", Means::Variable),
};

const RecordKind GraphPanelData::kind = {
    "IsGraphPanel",
    New<GraphPanelData>,
    {Block<&GraphPanelData::graphPanelProperties>(), Block<&GraphPanelData::appBundleProperties>()}};

std::vector<int> GraphPanelData::HistoricalData() const {
    const std::string text =
        DialogueState::ReadVariable(graphPanelProperties.historicalDataVariable).AsText();
    std::vector<int> history;
    for (const std::string_view part : Split(text, ','))
        if (const std::optional<int> number = ParseNumber<int>(part))
            history.push_back(*number);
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
