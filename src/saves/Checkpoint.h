#pragma once

#include "saves/EntityUpdate.h"
#include "saves/WarSaveData.h"

#include <string>
#include <vector>

// The state of the story to which the player can return. Only in memory.
struct Checkpoint {
    WarSaveData warSaveData;
    std::string variables;
    std::vector<EntityUpdate> entityUpdates;
    int turnNo = -1;
    std::string saveFileName; // later saves carry it on
};
