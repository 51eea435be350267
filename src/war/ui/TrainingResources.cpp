#include "war/ui/TrainingResources.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/hud/HUDStatData.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/SceneObject.h"
#include "ui/hud/TemplateHUDStat.h"
#include "war/ui/WarNumber.h"
#include "war/units/WarUnitTypeData.h"

#include <algorithm>

namespace {

// In the order in which they are shown.
constexpr int WarUnitTypeData::*costs[] = {
    &WarUnitTypeData::trainingManpowerCost,     &WarUnitTypeData::trainingEquipmentCost,
    &WarUnitTypeData::trainingTanksCost,        &WarUnitTypeData::trainingTrucksCost,
    &WarUnitTypeData::trainingShipsCost,        &WarUnitTypeData::trainingSubmarinesCost,
    &WarUnitTypeData::trainingBomberPlanesCost, &WarUnitTypeData::trainingFighterPlanesCost};

Ref<HUDStatData> FindStat(const std::string& variable) {
    for (const Ref<HUDStatData>& stat : ArticyDataManager::HUDStatData())
        if (stat->hudStatProperties.statVariable == variable)
            return stat;
    return nullptr;
}

// "population" of "Icons/population", as texts name it.
std::string IconOf(const HUDStatData& stat) {
    const std::string& path = stat.hudStatProperties.imagePath;
    return path.substr(path.rfind('/') + 1);
}

} // namespace

int TrainingResources::Resource::Available() const {
    return stat->GetCurrentValue() - setAside;
}

void TrainingResources::Setup(const std::vector<std::string>& variables,
                              const std::vector<Ref<TemplateHUDStat>>& stats) {
    resources.clear();
    for (std::size_t i = 0; i < std::min({std::size(costs), variables.size(), stats.size()}); ++i) {
        const Ref<HUDStatData> stat = FindStat(variables[i]);
        stats[i]->Object().SetActive(static_cast<bool>(stat));
        if (!stat)
            continue;
        stats[i]->Setup(stat);
        resources.push_back({costs[i], variables[i], IconOf(*stat), stats[i]});
    }
}

void TrainingResources::Refresh() {
    for (const Resource& resource : resources) {
        resource.stat->Setup();
        resource.stat->SetupStatText(resource.Available());
    }
}

void TrainingResources::SetAsideFor(const std::vector<Ref<WarUnitTypeData>>& units) {
    for (Resource& resource : resources) {
        resource.setAside = 0;
        for (const Ref<WarUnitTypeData>& unitType : units)
            resource.setAside += (*unitType).*resource.cost;
        resource.stat->SetupStatText(resource.Available());
    }
}

void TrainingResources::Spend() {
    for (Resource& resource : resources) {
        DialogueState::WriteVariable(resource.variable, resource.Available());
        resource.setAside = 0;
    }
    Refresh();
}

bool TrainingResources::IsOverdrawn() const {
    return std::ranges::any_of(resources, [](const Resource& resource) { return resource.Available() < 0; });
}

bool TrainingResources::IsEnoughFor(const WarUnitTypeData& unitType) const {
    return std::ranges::all_of(resources, [&unitType](const Resource& resource) {
        return resource.Available() >= unitType.*resource.cost;
    });
}

std::string TrainingResources::CostsOf(const WarUnitTypeData& unitType) const {
    std::string text;
    for (const Resource& resource : resources)
        if (const int cost = unitType.*resource.cost; cost > 0)
            text += (text.empty() ? "" : "   ") + ("<sprite name=\"" + resource.icon + "\"> ") +
                    WarNumber::Colored(cost, resource.Available() >= cost ? 0 : -1);
    return text;
}
