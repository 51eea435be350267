#pragma once

#include "platform/scene/Description.h"
#include "saves/WarKinds.h"

#include <string>
#include <vector>

// A change of one thing about a tile.
struct WarTileStatChange {
    static void Describe(Description<WarTileStatChange>& description);

    WarTileStatChangeType stat = WarTileStatChangeType::AntiAir;
    int level = 0; // of a fort
    bool state = false;
};

// What a tile is in an operation.
//
// Its name takes over what the map knows of the tile: whether it is sea or mountain and has a shore. What
// stands after the name in a file changes that.
struct WarTileData {
    static void Describe(Description<WarTileData>& description);

    const std::string& TileName() const { return tileName; }
    void SetTileName(std::string name);

    std::string tileName; // without "Tile_"
    TileType tileType = TileType::Land;
    GroundType groundType = GroundType::Default;
    WarAllegiance startingAllegiance = WarAllegiance::Player;
    int fortLevel = 0; // up to 2
    bool isEnemyAirfield = false;
    bool isDefencePointTile = false; // the enemy holds on to it
    bool isAntiAirTile = false;
    bool isCoastalArtilleryTile = false;
    bool isInitialDeploymentTile = false;
    bool isBorderTile = false; // must be held before the operation starts
    bool isShoreTile = false;  // marines can land here
    bool isSupplyLineConnectionBroken = false;
    std::vector<WarTileStatChange> warTileStatChanges;
};

struct ConditionalWarTileData {
    static void Describe(Description<ConditionalWarTileData>& description);

    std::string condition;
    std::vector<WarTileData> tiles;
};
