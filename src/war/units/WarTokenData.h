#pragma once

#include "saves/WarKinds.h"
#include "war/units/WarUnitTypeData.h"

#include <string>
#include <vector>

// A unit to place.
struct WarTokenData {
    static void Describe(Description<WarTokenData>& description);

    std::string startingTileName; // without "Tile_"
    Ref<WarUnitTypeData> unitType;
    WarAllegiance allegiance = WarAllegiance::Player;
    std::string guid = {}; // empty for a unit that was never there before
    bool isDeployedWithInstruction = false;
};

// Units that are there only while a condition of the story holds.
struct ConditionalWarTokenData {
    static void Describe(Description<ConditionalWarTokenData>& description);

    std::string condition;
    std::vector<WarTokenData> tokens;
};
