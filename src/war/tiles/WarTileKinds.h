#pragma once

#include "platform/assets/DataAsset.h"
#include "saves/WarKinds.h"

#include <string>
#include <string_view>
#include <vector>

// What the drawn map knows of its tiles, whichever operation is fought on them.
class WarTileKinds : public DataAsset<WarTileKinds> {
public:
    struct Kind {
        static void Describe(Description<Kind>& description);

        std::string name;
        TileType tileType = TileType::Land;
        GroundType groundType = GroundType::Default;
        bool isShoreTile = false;
    };

    static constexpr const char* address = "map/War Tile Kinds.xml";

    static void Describe(Description<WarTileKinds>& description);
    // An unknown tile is plain land.
    static Kind Of(std::string_view tileName);

private:
    std::vector<Kind> tiles;
};
