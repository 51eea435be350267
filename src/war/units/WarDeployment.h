#pragma once

#include "war/units/WarToken.h"

class WarTile;

// Brings units onto the map, and the player's home again as long as they aren't confirmed. The story's counts
// of free and deployed units follow.
class WarDeployment {
public:
    static void DeployToken(const Ref<WarUnitTypeData>& unitType, const Ref<WarTile>& tile);
    static void ResetPlayerTokens();
    static void ConfirmDeploymentForAllTokens();

    // From the air and from the sea, also onto a beaten unit, which is lost.
    static void DeployParatrooper(const Ref<WarTile>& tile, WarAllegiance side);
    static void DeployMarine(const Ref<WarTile>& tile);
};
