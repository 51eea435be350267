#pragma once

#include "platform/scene/Description.h"
#include "war/tiles/WarTile.h"

#include <string>
#include <vector>

// A chain of land tiles from the player's source of supply to the enemy's.
struct WarSupplyLine : Referable {
    static void Describe(Description<WarSupplyLine>& description);

    // Names that match no tile are passed over: their neighbours then follow each other.
    void SetupTiles();
    bool Has(const WarTile& tile) const;

    std::vector<std::string> tileNames;
    std::vector<Ref<WarTile>> tiles;
};
