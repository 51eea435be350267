#include "war/lines/WarSupplyLineManager.h"

#include "narrative/scripting/FunctionRegistry.h"
#include "util/Managers.h"
#include "war/WarManagers.h"
#include "war/WarNames.h"
#include "war/operations/WarOperationManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTileManager.h"

#include <algorithm>
#include <ranges>

static const ComponentClass<WarSupplyLineManager> registration;
static const ManagerClass<WarSupplyLineManager> slot;

void WarSupplyLineManager::Describe(Description<WarSupplyLineManager>&) {}

void WarSupplyLineManager::OnCreated() {
    FunctionRegistry::Register(this, "BreakSupplyLine", &WarSupplyLineManager::BreakSupplyLineNamed,
                               {WarNames::Tile});
    FunctionRegistry::Register(this, "RestoreSupplyLine", &WarSupplyLineManager::RestoreSupplyLineNamed,
                               {WarNames::Tile});
}

void WarSupplyLineManager::Setup() {
    const Ref<WarOperation> operation = Managers::Instance()->WarOperationManager()->GetCurrentOperation();
    if (!operation)
        return;
    supplyLines.clear();
    for (const WarSupplyLine& line : operation->GetSupplyLines()) {
        supplyLines.push_back(MakeShared<WarSupplyLine>(line));
        supplyLines.back()->SetupTiles();
    }
    for (const Ref<WarTile>& tile : Map().GetEnabledTiles()) {
        std::vector<Ref<WarSupplyLine>> through;
        std::ranges::copy_if(supplyLines, std::back_inserter(through),
                             [&](const Ref<WarSupplyLine>& line) { return line->Has(*tile); });
        tile->SetSupplyLines(std::move(through));
        tile->SetSuppliedState(IsTileConnectedToAnySupplySource(*tile));
    }
    onSetup.Raise();
}

void WarSupplyLineManager::SetupSupplyLines(const std::vector<Ref<WarSupplyLine>>& lines) {
    for (const Ref<WarSupplyLine>& line : lines) {
        for (const Ref<WarTile>& tile : line->tiles)
            tile->SetSuppliedState(IsTileConnectedToAnySupplySource(*tile));
        onSupplyLineChanged.Raise(line);
    }
}

bool WarSupplyLineManager::IsTileConnectedToSupplySource(const WarSupplyLine& line, const WarTile& tile) {
    const WarAllegiance side = tile.GetTileAllegiance();
    const auto isConnected = [&](auto&& fromSource) {
        for (const Ref<WarTile>& passed : fromSource) {
            if (!passed->IsHeldBy(side) || passed->IsSupplyLineConnectionBroken())
                return false;
            if (passed.Get() == &tile)
                return true;
        }
        return false;
    };
    return side == WarAllegiance::Enemy ? isConnected(std::views::reverse(line.tiles))
                                        : isConnected(line.tiles);
}

bool WarSupplyLineManager::IsTileConnectedToAnySupplySource(const WarTile& tile) {
    return std::ranges::any_of(tile.GetCurrentSupplyLines(), [&](const Ref<WarSupplyLine>& line) {
        return IsTileConnectedToSupplySource(*line, tile);
    });
}

void WarSupplyLineManager::BreakSupplyLineNamed(const std::string& tileName) {
    BreakSupplyLine(Map().GetTileByName(tileName));
}

void WarSupplyLineManager::RestoreSupplyLineNamed(const std::string& tileName) {
    RestoreSupplyLine(Map().GetTileByName(tileName));
}

void WarSupplyLineManager::SetBroken(const Ref<WarTile>& tile, bool isBroken) {
    if (!tile || tile->GetCurrentSupplyLines().empty())
        return;
    tile->ChangeWarTileSupplyLineConnectionBrokenStat(isBroken);
    SetupSupplyLines(tile->GetCurrentSupplyLines());
    WarScreen::RefreshTile(tile);
}
