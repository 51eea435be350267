#include "war/lines/WarNavalBlockade.h"

#include "war/WarManagers.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/WarToken.h"

#include <algorithm>

void WarNavalBlockade::Describe(Description<WarNavalBlockade>& description) {
    description
        .Fields<&WarNavalBlockade::blockadeTriggerTilesNames, &WarNavalBlockade::blockadedTilesNames>();
}

void WarNavalBlockade::SetupTiles() {
    blockadeTriggerTiles = Map().GetTilesByNames(blockadeTriggerTilesNames);
    blockadedTiles = Map().GetTilesByNames(blockadedTilesNames);
}

WarNavalBlockade::NavalBlockadeState WarNavalBlockade::State() const {
    const auto isHeldBy = [this](WarAllegiance side) {
        return std::ranges::all_of(blockadeTriggerTiles, [side](const Ref<WarTile>& tile) {
            const Ref<WarToken>& unit = tile->GetCurrentToken();
            return tile->IsHeldBy(side) && unit && unit->Type().canBlockade;
        });
    };
    if (isHeldBy(WarAllegiance::Player))
        return NavalBlockadeState::Player;
    return isHeldBy(WarAllegiance::Enemy) ? NavalBlockadeState::Enemy : NavalBlockadeState::Inactive;
}
