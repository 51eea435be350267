#include "war/enemy/EnemySpawns.h"

#include "war/WarManagers.h"
#include "war/battles/WarDice.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTile.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>

// One by chance; where a unit stands there, the first that is free.
static Ref<WarTile> FindRoom(const std::vector<Ref<WarTile>>& tiles) {
    if (tiles.empty())
        return nullptr;
    const Ref<WarTile>& drawn = WarDice::Pick(tiles);
    if (!drawn->GetCurrentToken())
        return drawn;
    const auto free =
        std::ranges::find_if(tiles, [](const Ref<WarTile>& tile) { return !tile->GetCurrentToken(); });
    return free == tiles.end() ? nullptr : *free;
}

static void Spawn(const Ref<WarUnitTypeData>& type, const Ref<WarTile>& tile) {
    if (!type || !tile)
        return;
    const Ref<WarToken> unit = Units().CreateWarToken({.startingTileName = std::string(tile->TileName()),
                                                       .unitType = type,
                                                       .allegiance = WarAllegiance::Enemy,
                                                       .isDeployedWithInstruction = true});
    WarScreen::LookAt(tile);
    unit->SetIsDeploymentConfirmed(true);
    WarScreen::RefreshUnits();
    WarScreen::GoodNews(unit, "Reinforcements!");
}

void EnemySpawns::SpawnReinforcement(const Ref<WarUnitTypeData>& type) {
    std::vector<Ref<WarTile>> tiles = Map().GetSuppliedTiles();
    std::erase_if(tiles, [](const Ref<WarTile>& tile) {
        return !tile->IsLand() || !tile->IsHeldBy(WarAllegiance::Enemy);
    });
    Spawn(type, FindRoom(tiles));
}

void EnemySpawns::SpawnResistance(const Ref<WarUnitTypeData>& type, const WarTile& cityTile) {
    Spawn(type, FindRoom(cityTile.GetAdjacentTiles(1)));
}
