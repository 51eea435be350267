#pragma once

#include "war/units/WarToken.h"

class WarTile;

// Brings up the enemy's new units in the middle of the war.
class EnemySpawns {
public:
    // On supplied land that it holds; nothing where there is no room.
    static void SpawnReinforcement(const Ref<WarUnitTypeData>& type);
    // Beside a city, also on the player's ground.
    static void SpawnResistance(const Ref<WarUnitTypeData>& type, const WarTile& cityTile);
};
