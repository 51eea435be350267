#include "war/units/TrainingStock.h"

#include "platform/dialogue/DialogueState.h"
#include "war/units/WarUnitTypeData.h"

#include <algorithm>

static constexpr int WarUnitTypeData::*costs[] = {
    &WarUnitTypeData::trainingManpowerCost,     &WarUnitTypeData::trainingEquipmentCost,
    &WarUnitTypeData::trainingTanksCost,        &WarUnitTypeData::trainingTrucksCost,
    &WarUnitTypeData::trainingShipsCost,        &WarUnitTypeData::trainingSubmarinesCost,
    &WarUnitTypeData::trainingBomberPlanesCost, &WarUnitTypeData::trainingFighterPlanesCost};

int TrainingStock::Kind::Available() const {
    return DialogueState::ReadVariable(variable).AsInt() - setAside;
}

void TrainingStock::Setup(const std::vector<std::string>& variables) {
    kinds.clear();
    for (std::size_t i = 0; i < std::min(std::size(costs), variables.size()); ++i)
        if (!variables[i].empty())
            kinds.push_back({costs[i], variables[i]});
}

void TrainingStock::SetAsideFor(const std::vector<Ref<WarUnitTypeData>>& units) {
    for (Kind& kind : kinds) {
        kind.setAside = 0;
        for (const Ref<WarUnitTypeData>& unitType : units)
            kind.setAside += (*unitType).*kind.cost;
    }
}

void TrainingStock::Spend() {
    for (Kind& kind : kinds) {
        DialogueState::WriteVariable(kind.variable, kind.Available());
        kind.setAside = 0;
    }
}

bool TrainingStock::IsEnoughFor(const WarUnitTypeData& unitType) const {
    return std::ranges::all_of(
        kinds, [&unitType](const Kind& kind) { return kind.Available() >= unitType.*kind.cost; });
}
