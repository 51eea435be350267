#include "war/lines/WarSupplyLine.h"

#include "war/WarManagers.h"
#include "war/tiles/WarTileManager.h"

#include <algorithm>

void WarSupplyLine::Describe(Description<WarSupplyLine>& description) {
    description.Fields<&WarSupplyLine::tileNames>();
}

void WarSupplyLine::SetupTiles() {
    tiles = Map().GetTilesByNames(tileNames);
}

bool WarSupplyLine::Has(const WarTile& tile) const {
    return std::ranges::any_of(tiles, [&](const Ref<WarTile>& one) { return one.Get() == &tile; });
}
