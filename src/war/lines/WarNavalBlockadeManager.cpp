#include "war/lines/WarNavalBlockadeManager.h"

#include "util/Managers.h"
#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/WarToken.h"

#include <algorithm>

static const ComponentClass<WarNavalBlockadeManager> registration;
static const ManagerClass<WarNavalBlockadeManager> slot;

namespace {

using State = WarNavalBlockade::NavalBlockadeState;

bool Contains(const std::vector<Ref<WarTile>>& tiles, const Ref<WarTile>& tile) {
    return std::ranges::find(tiles, tile) != tiles.end();
}

// On the map of the current operation.
bool IsThere(const WarNavalBlockade& blockade) {
    const auto areThere = [](const std::vector<Ref<WarTile>>& tiles) {
        return std::ranges::all_of(tiles, [](const Ref<WarTile>& tile) { return tile->IsThere(); });
    };
    return areThere(blockade.blockadedTiles) && areThere(blockade.blockadeTriggerTiles);
}

} // namespace

void WarNavalBlockadeManager::Describe(Description<WarNavalBlockadeManager>&) {}

void WarNavalBlockadeManager::Setup() {
    activeNavalBlockades.clear();
    for (const WarNavalBlockade& configured : WarConfiguration::Instance()->navalBlockades) {
        const Ref<WarNavalBlockade> blockade = MakeShared<WarNavalBlockade>(configured);
        blockade->SetupTiles();
        if (IsThere(*blockade))
            activeNavalBlockades.push_back(blockade);
    }
    for (const Ref<WarTile>& tile : Map().GetEnabledTiles()) {
        std::vector<Ref<WarNavalBlockade>> own;
        std::ranges::copy_if(
            activeNavalBlockades, std::back_inserter(own), [&](const Ref<WarNavalBlockade>& one) {
                return Contains(one->blockadeTriggerTiles, tile) || Contains(one->blockadedTiles, tile);
            });
        tile->SetNavalBlockades(std::move(own));
    }
    SetupNavalBlockades();
    onSetup.Raise();
}

void WarNavalBlockadeManager::SetupNavalBlockades() {
    CloseTiles();
    for (const Ref<WarNavalBlockade>& blockade : activeNavalBlockades)
        for (const Ref<WarTile>& tile : blockade->blockadeTriggerTiles)
            if (tile->GetCurrentToken())
                tile->GetCurrentToken()->RenewTileMarks();
    onNavalBlockadesChanged.Raise();
}

// Where both sides close a tile, it is the enemy's.
void WarNavalBlockadeManager::CloseTiles() {
    std::vector<Ref<WarTile>> closed;
    const auto close = [&](State state, TileNavalBlockedBy blockedBy, WarAllegiance side) {
        for (const Ref<WarNavalBlockade>& blockade : activeNavalBlockades) {
            if (blockade->State() != state)
                continue;
            for (const Ref<WarTile>& tile : blockade->blockadedTiles) {
                tile->SetTileNavalBlockedBy(blockedBy);
                if (!tile->GetCurrentToken() || tile->GetCurrentToken()->GetTokenAllegiance() == side)
                    tile->SetTileAllegiance(side, false);
                closed.push_back(tile);
            }
        }
    };
    close(State::Player, TileNavalBlockedBy::Player, WarAllegiance::Player);
    close(State::Enemy, TileNavalBlockedBy::Enemy, WarAllegiance::Enemy);
    for (const Ref<WarNavalBlockade>& blockade : activeNavalBlockades)
        for (const Ref<WarTile>& tile : blockade->blockadedTiles)
            if (!Contains(closed, tile))
                Open(*tile);
}

void WarNavalBlockadeManager::Open(WarTile& tile) {
    tile.SetTileNavalBlockedBy(TileNavalBlockedBy::None);
    if (!tile.GetCurrentToken())
        tile.SetTileAllegiance(WarAllegiance::EmptySea, false);
}
