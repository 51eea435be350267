#include "war/units/NationsArmy.h"

#include "platform/dialogue/DialogueState.h"
#include "war/WarConfiguration.h"

#include <string>
#include <utility>

void NationsArmy::SetGrandTotals() {
    const Ref<WarConfiguration>& configuration = WarConfiguration::Instance();
    if (!configuration)
        return;
    const std::pair<const std::string&, int (WarUnitTypeData::*)() const> totals[] = {
        {configuration->grandTotalTotalVariable, &WarUnitTypeData::UnitTotalCount},
        {configuration->grandTotalDeadVariable, &WarUnitTypeData::UnitDeadCount},
        {configuration->grandTotalDeployedVariable, &WarUnitTypeData::UnitDeployedCount},
        {configuration->grandTotalInTrainingVariable, &WarUnitTypeData::UnitInTrainingCount}};
    for (const auto& [variable, count] : totals) {
        int total = 0;
        for (const Ref<WarUnitTypeData>& unitType : configuration->allWarUnitTypeDatas)
            total += ((*unitType).*count)();
        if (!variable.empty())
            DialogueState::WriteVariable(variable, total);
    }
}

void NationsArmy::AddInTrainingUnitToTotalUnitOnTurnEnd() {
    if (!WarConfiguration::Instance())
        return;
    for (const Ref<WarUnitTypeData>& unitType : WarConfiguration::Instance()->allWarUnitTypeDatas) {
        const int count = unitType->UnitInTrainingCount();
        if (count == 0)
            continue;
        unitType->SetUnitTotalCount(unitType->UnitTotalCount() + count);
        unitType->SetUnitInTrainingCount(0);
    }
}
