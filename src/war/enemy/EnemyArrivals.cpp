#include "war/enemy/EnemyArrivals.h"

#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/battles/WarDice.h"
#include "war/enemy/EnemySpawns.h"
#include "war/operations/WarFlowManager.h"
#include "war/tiles/WarTile.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/WarDeployment.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>

namespace {

bool IsPlayersCity(const Ref<WarToken>& unit) {
    return unit->IsCity() && unit->IsPlayers();
}

// Empty ground of the player's that matters and that nobody guards from the air.
bool IsOpenToParatroopers(const Ref<WarTile>& tile) {
    return !tile->GetCurrentToken() && tile->IsLand() && tile->IsHeldBy(WarAllegiance::Player) &&
           !tile->IsInAntiAirProtection() &&
           (tile->IsSupplied() || std::ranges::any_of(tile->GetAdjacentTokens(), IsPlayersCity));
}

// It acts at once against the first unit beside it that it can do something about.
void ActAfterLanding(const WarTile& tile) {
    const Ref<WarToken> paratrooper = tile.GetCurrentToken();
    for (const Ref<WarToken>& target : tile.GetAdjacentTokens()) {
        if (!target->IsPlayers() || !paratrooper->IsTileMovable(*target->GetCurrentWarTile()))
            continue;
        paratrooper->ExecuteAction(paratrooper->GetAvailableActionToTile(*target->GetCurrentWarTile()));
        return;
    }
}

Sequence DropParatrooper(WarRun& run) {
    if (War().GetEnemyParatrooperCount() < 1 ||
        WarDice::Roll() > WarConfiguration::Instance()->enemyParatrooperChance)
        co_return;
    const std::vector<Ref<WarTile>>& tiles = Map().GetEnabledTiles();
    const auto found = std::ranges::find_if(tiles, IsOpenToParatroopers);
    if (found == tiles.end())
        co_return;
    const Ref<WarTile> tile = *found;
    WarDeployment::DeployParatrooper(tile, WarAllegiance::Enemy);
    co_await NextFrame();
    if (tile->GetCurrentToken())
        ActAfterLanding(*tile);
    co_await run.LetSee(Units().landingWaitTime);
}

Sequence BringReinforcements(WarRun& run) {
    const Ref<WarConfiguration>& configuration = WarConfiguration::Instance();
    const std::vector<Ref<WarUnitTypeData>>& types = configuration->reinforcementsUnitTypeDatas;
    const int left = Units().CountUnits(WarAllegiance::Enemy);
    if (left > configuration->enemyReinforcementThreshold || types.empty())
        co_return;
    for (int i = 0; i < configuration->enemyReinforcementNumber; ++i) {
        EnemySpawns::SpawnReinforcement(WarDice::Pick(types));
        co_await run.LetSee(configuration->reinforcementSpawnWaitTime);
    }
}

// The story has told of the city's fall.
bool WasTakenByPlayer(const Ref<WarToken>& city) {
    return std::ranges::any_of(city->GetCurrentWarTile()->Events().allegianceChanges.executed,
                               [](const TileAllegianceChangeEvent& event) {
                                   return event.onAllegianceChangedTo == WarAllegiance::Player;
                               });
}

Sequence RaiseResistance(WarRun& run) {
    const Ref<WarConfiguration>& configuration = WarConfiguration::Instance();
    const std::vector<Ref<WarUnitTypeData>>& types = configuration->resistanceUnitTypeDatas;
    const std::vector<Ref<WarToken>> cities = Units().GetCityTokens();
    for (const Ref<WarToken>& city : cities) {
        if (!city || !WasTakenByPlayer(city) || WarDice::Roll() > War().EnemyResistanceChance() ||
            types.empty())
            continue;
        EnemySpawns::SpawnResistance(WarDice::Pick(types), *city->GetCurrentWarTile());
        co_await run.LetSee(configuration->reinforcementSpawnWaitTime);
    }
}

} // namespace

Sequence EnemyArrivals::Evaluate(WarRun& run) {
    co_await DropParatrooper(run);
    co_await BringReinforcements(run);
    co_await RaiseResistance(run);
}
