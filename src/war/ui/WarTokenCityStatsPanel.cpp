#include "war/ui/WarTokenCityStatsPanel.h"

#include "platform/scene/Description.h"
#include "ui/framework/panels/Panels.h"
#include "war/WarManagers.h"
#include "war/ui/TemplateWarTokenCityStats.h"
#include "war/ui/UnitPlates.h"
#include "war/units/WarTokenManager.h"

static const ComponentClass<WarTokenCityStatsPanel> registration;
static const PanelClass<WarTokenCityStatsPanel> slot;

void WarTokenCityStatsPanel::Describe(Description<WarTokenCityStatsPanel>& description) {
    description
        .Fields<&WarTokenCityStatsPanel::templateWarTokenCityStats, &WarTokenCityStatsPanel::container>();
}

void WarTokenCityStatsPanel::Setup() {
    UnitPlates::Match(Units().GetCityTokens(), *templateWarTokenCityStats, *container,
                      instantiatedWarTokenCityStats);
}

void WarTokenCityStatsPanel::Setup(const Ref<WarToken>& unit) {
    if (const auto plate = UnitPlates::Find(instantiatedWarTokenCityStats, unit))
        plate->Setup(unit);
}

void WarTokenCityStatsPanel::Show(const Ref<WarToken>& city) {
    if (city == currentWarToken || (city && city->IsDefenderInBattle()))
        return;
    HideAll();
    currentWarToken = city;
    if (const auto plate = UnitPlates::Find(instantiatedWarTokenCityStats, city))
        plate->Show();
}

void WarTokenCityStatsPanel::HideAll() {
    currentWarToken = nullptr;
    for (const Ref<TemplateWarTokenCityStats>& plate : instantiatedWarTokenCityStats)
        plate->Hide();
}
