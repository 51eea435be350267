#include "ui/hud/StatModifiers.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/hud/HUDPeriodicStatModifierData.h"
#include "narrative/records/hud/HUDStatData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"

#include <string>
#include <utility>

std::vector<Ref<HUDPeriodicStatModifierData>> StatModifiers::GetActive(const HUDStatData& stat) {
    std::vector<Ref<HUDPeriodicStatModifierData>> active;
    for (const std::string& name : stat.hudStatProperties.modifiers) {
        const Ref<HUDPeriodicStatModifierData> modifier =
            name.empty() ? nullptr : ArticyDataManager::Find<HUDPeriodicStatModifierData>(name);
        if (!modifier)
            continue;
        const std::string& condition = modifier->hudPeriodicStatModifierProperties.condition;
        if (!condition.empty() && ArticyLuaHelper::IsTrue(condition))
            active.push_back(modifier);
    }
    return active;
}

int StatModifiers::AmountOf(const HUDPeriodicStatModifierData& modifier) {
    return DialogueState::ReadVariable(modifier.hudPeriodicStatModifierProperties.variable).AsInt();
}

int StatModifiers::TotalOf(const HUDStatData& stat) {
    int total = 0;
    for (const Ref<HUDPeriodicStatModifierData>& modifier : GetActive(stat))
        total += AmountOf(*modifier);
    return total;
}

int StatModifiers::ClampedValueOf(const HUDStatData& stat) {
    const HUDStatProperties& properties = stat.hudStatProperties;
    const int value = DialogueState::ReadVariable(properties.statVariable).AsInt();
    if (properties.hasMinValue && value < properties.minValue)
        return properties.minValue;
    if (properties.hasMaxValue && value > properties.maxValue)
        return properties.maxValue;
    return value;
}

void StatModifiers::AddToStats() {
    // All are worked out before the first is written: a condition may ask for another statistic.
    std::vector<std::pair<std::string, int>> values;
    for (const Ref<HUDStatData>& stat : ArticyDataManager::HUDStatData())
        if (const std::string& variable = stat->hudStatProperties.statVariable; !variable.empty())
            values.emplace_back(variable, DialogueState::ReadVariable(variable).AsInt() + TotalOf(*stat));
    for (const auto& [variable, value] : values)
        DialogueState::WriteVariable(variable, value);
}

void StatModifiers::StoreTotals() {
    for (const Ref<HUDStatData>& stat : ArticyDataManager::HUDStatData()) {
        const HUDStatProperties& properties = stat->hudStatProperties;
        if (!properties.statVariable.empty() && !properties.modifiersTotalVariable.empty())
            DialogueState::WriteVariable(properties.modifiersTotalVariable, TotalOf(*stat));
    }
}
