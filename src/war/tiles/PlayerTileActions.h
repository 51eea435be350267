#pragma once

#include "platform/scene/Ref.h"
#include "saves/WarKinds.h"

class WarTile;

// What the player can do on a tile, and does there.
class PlayerTileActions {
public:
    static TileActionType On(const Ref<WarTile>& tile);
    static void Commit(const Ref<WarTile>& tile);

    static bool IsDeployable(const WarTile& tile); // for the type of unit that was chosen
    static bool CanDropParatrooper(const WarTile& tile);
    static bool CanLandMarine(const WarTile& tile);
    static bool CanBomb(const WarTile& tile); // whoever is there, or empty ground
};
