#include "war/ui/WarTokenCityStatsPanel.h"

#include "core/startup/Managers.h"
#include "core/util/SContentCreator.h"
#include "platform/scene/Description.h"
#include "ui/framework/Panels.h"
#include "war/WarTokenManager.h"
#include "war/ui/TemplateWarTokenCityStats.h"

#include <algorithm>

static const ComponentClass<WarTokenCityStatsPanel> registration("WarTokenCityStatsPanel");
static const PanelClass<WarTokenCityStatsPanel> slot;

void WarTokenCityStatsPanel::Describe(Description<WarTokenCityStatsPanel>& description) {
    description.Field("templateWarTokenCityStats", &WarTokenCityStatsPanel::templateWarTokenCityStats)
        .Field("container", &WarTokenCityStatsPanel::container);
}

void WarTokenCityStatsPanel::Setup() {
    const std::vector<Ref<WarToken>> cities = Managers::Instance()->WarTokenManager()->GetCityTokens();
    const std::vector<Ref<TemplateWarTokenCityStats>> plates = instantiatedWarTokenCityStats;
    for (const Ref<TemplateWarTokenCityStats>& plate : plates)
        if (std::ranges::find(cities, plate->GetWarToken()) == cities.end())
            SContentCreator::RemoveOrDestroyInstance(plate, *container, instantiatedWarTokenCityStats, true);
        else
            plate->Setup(plate->GetWarToken());
    for (const Ref<WarToken>& city : cities)
        if (std::ranges::none_of(
                plates, [&city](const auto& plate) { return plate && plate->GetWarToken() == city; }))
            SContentCreator::GetInstance(*templateWarTokenCityStats, *container,
                                         instantiatedWarTokenCityStats)
                .Setup(city);
}

void WarTokenCityStatsPanel::Setup(const Ref<WarToken>& unit) {
    for (const Ref<TemplateWarTokenCityStats>& plate : instantiatedWarTokenCityStats)
        if (plate->GetWarToken() == unit)
            plate->Setup(unit);
}

void WarTokenCityStatsPanel::Show(const Ref<WarToken>& city) {
    if (city == currentWarToken || (city && city->IsDefenderInBattle()))
        return;
    HideAll();
    currentWarToken = city;
    for (const Ref<TemplateWarTokenCityStats>& plate : instantiatedWarTokenCityStats)
        if (city && plate->GetWarToken() == city)
            plate->Show();
}

void WarTokenCityStatsPanel::HideAll() {
    currentWarToken = nullptr;
    for (const Ref<TemplateWarTokenCityStats>& plate : instantiatedWarTokenCityStats)
        plate->Hide();
}
