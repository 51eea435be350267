#pragma once

#include "platform/scene/Description.h"
#include "war/tiles/WarTile.h"

#include <string>
#include <vector>

// Waters that are closed to one side while ships of the other hold all of the trigger tiles.
struct WarNavalBlockade : Referable {
    enum class NavalBlockadeState { Inactive = 0, Player = 1, Enemy = 2 };

    static void Describe(Description<WarNavalBlockade>& description);

    void SetupTiles();
    // Follows from the tiles each time it is asked.
    NavalBlockadeState State() const;
    bool IsInactive() const { return State() == NavalBlockadeState::Inactive; }

    std::vector<std::string> blockadeTriggerTilesNames;
    std::vector<std::string> blockadedTilesNames;
    std::vector<Ref<WarTile>> blockadeTriggerTiles;
    std::vector<Ref<WarTile>> blockadedTiles;
};
