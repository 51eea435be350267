#include "war/ui/WarTokenUnitStatsPanel.h"

#include "core/GameManager.h"
#include "platform/scene/Description.h"
#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"
#include "war/WarManagers.h"
#include "war/battles/WarBattleManager.h"
#include "war/operations/WarFlowManager.h"
#include "war/tiles/WarTileManager.h"
#include "war/tiles/WarTileRaycaster.h"
#include "war/ui/TemplateWarTokenUnitStats.h"
#include "war/ui/UnitPlates.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>

static const ComponentClass<WarTokenUnitStatsPanel> registration;
static const PanelClass<WarTokenUnitStatsPanel> slot;

void WarTokenUnitStatsPanel::Describe(Description<WarTokenUnitStatsPanel>& description) {
    description.Fields<&WarTokenUnitStatsPanel::templateWarTokenUnitStats, &WarTokenUnitStatsPanel::container,
                       &WarTokenUnitStatsPanel::tileAdjacencyLevel>();
}

void WarTokenUnitStatsPanel::Setup() {
    std::vector<Ref<WarToken>> units = Units().GetWarTokens();
    std::erase_if(units, [](const Ref<WarToken>& unit) { return unit->IsCity(); });
    UnitPlates::Match(units, *templateWarTokenUnitStats, *container, instantiatedWarTokenUnitStats);
}

void WarTokenUnitStatsPanel::Setup(const Ref<WarToken>& unit) {
    if (const auto plate = UnitPlates::Find(instantiatedWarTokenUnitStats, unit))
        plate->Setup(unit);
}

// --- which of them are seen

void WarTokenUnitStatsPanel::Show(const Ref<WarToken>& unit) {
    currentWarToken = unit;
}

void WarTokenUnitStatsPanel::HideAll() {
    currentWarToken = nullptr;
}

void WarTokenUnitStatsPanel::ToggleShowStats(bool state) {
    isShowingStats = state;
    currentScreenCenterWarTile = nullptr;
    tilesAroundCenter.clear();
}

void WarTokenUnitStatsPanel::OnLateFrame() {
    if (instantiatedWarTokenUnitStats.empty())
        return;
    if (isShowingStats && !GameManager::IsPaused() && !War().IsDisplayingEnemyMoves())
        FindTilesAroundCenter();
    for (const Ref<TemplateWarTokenUnitStats>& plate : instantiatedWarTokenUnitStats) {
        const Ref<WarToken>& unit = plate->GetWarToken();
        plate->SetShowing(unit && GameManager::IsInWarOperation() && IsAsked(unit));
    }
}

// Where the middle is off the map, those stay that were seen last.
void WarTokenUnitStatsPanel::FindTilesAroundCenter() {
    const Ref<WarTileRaycaster> picking = Managers::Instance()->WarTileRaycaster();
    const Ref<WarTile> center = picking ? picking->GetScreenCenterTile() : nullptr;
    if (!center || center == currentScreenCenterWarTile)
        return;
    currentScreenCenterWarTile = center;
    tilesAroundCenter = {center};
    for (int steps = 1; steps <= tileAdjacencyLevel; ++steps)
        std::ranges::copy(center->GetAllAdjacentTiles(steps), std::back_inserter(tilesAroundCenter));
}

bool WarTokenUnitStatsPanel::IsAsked(const Ref<WarToken>& unit) const {
    const Ref<WarTile>& tile = unit->GetCurrentWarTile();
    if (unit->IsDead() || unit->IsMainUnitInBattle() || !tile)
        return false;
    const bool isDeciding = unit->IsSelected() && !Battles().GetHoveredBattle();
    return currentWarToken == unit || isDeciding || Map().GetHoveredWarTile() == tile ||
           std::ranges::find(tilesAroundCenter, tile) != tilesAroundCenter.end();
}
