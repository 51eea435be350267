#include "war/ui/TrainingResources.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/hud/HUDStatData.h"
#include "platform/scene/SceneObject.h"
#include "ui/hud/TemplateHUDStat.h"
#include "war/ui/WarNumber.h"
#include "war/units/WarUnitTypeData.h"

#include <algorithm>

namespace {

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

void TrainingResources::Setup(const std::vector<std::string>& variables,
                              const std::vector<Ref<TemplateHUDStat>>& stats) {
    std::vector<std::string> counted(variables.size());
    rows.clear();
    for (std::size_t i = 0; i < std::min(variables.size(), stats.size()); ++i) {
        const Ref<HUDStatData> stat = FindStat(variables[i]);
        stats[i]->Object().SetActive(static_cast<bool>(stat));
        if (!stat)
            continue;
        stats[i]->Setup(stat);
        counted[i] = variables[i];
        rows.push_back({IconOf(*stat), stats[i]});
    }
    stock.Setup(counted);
}

void TrainingResources::Refresh() {
    for (const Row& row : rows)
        row.stat->Setup();
    ShowAvailable();
}

void TrainingResources::ShowAvailable() {
    for (std::size_t i = 0; i < rows.size(); ++i)
        rows[i].stat->SetupStatText(stock.Kinds()[i].Available());
}

void TrainingResources::SetAsideFor(const std::vector<Ref<WarUnitTypeData>>& units) {
    stock.SetAsideFor(units);
    ShowAvailable();
}

void TrainingResources::Spend() {
    stock.Spend();
    Refresh();
}

std::string TrainingResources::CostsOf(const WarUnitTypeData& unitType) const {
    std::string text;
    for (std::size_t i = 0; i < rows.size(); ++i) {
        const TrainingStock::Kind& kind = stock.Kinds()[i];
        if (const int cost = unitType.*kind.cost; cost > 0)
            text += (text.empty() ? "" : "   ") + ("<sprite name=\"" + rows[i].icon + "\"> ") +
                    WarNumber::Colored(cost, kind.Available() >= cost ? 0 : -1);
    }
    return text;
}
