#pragma once

#include "war/WarTile.h"

#include <string>

// Keeps the tiles of the war map.
class WarTileManager : public Component {
public:
    // Of the current operation; none where it has no such tile.
    virtual Ref<WarTile> GetTileByName(const std::string& name) = 0;
};
