#include "war/tiles/WarTileData.h"

#include "war/tiles/WarTileKinds.h"

void WarTileStatChange::Describe(Description<WarTileStatChange>& description) {
    description.Field("stat", &WarTileStatChange::stat)
        .Field("level", &WarTileStatChange::level)
        .Field("state", &WarTileStatChange::state);
}

void WarTileData::Describe(Description<WarTileData>& description) {
    description.Property("tileName", &WarTileData::TileName, &WarTileData::SetTileName)
        .Field("tileType", &WarTileData::tileType)
        .Field("groundType", &WarTileData::groundType)
        .Field("startingAllegiance", &WarTileData::startingAllegiance)
        .Field("fortLevel", &WarTileData::fortLevel)
        .Field("isEnemyAirfield", &WarTileData::isEnemyAirfield)
        .Field("isDefencePointTile", &WarTileData::isDefencePointTile)
        .Field("isAntiAirTile", &WarTileData::isAntiAirTile)
        .Field("isCoastalArtilleryTile", &WarTileData::isCoastalArtilleryTile)
        .Field("isInitialDeploymentTile", &WarTileData::isInitialDeploymentTile)
        .Field("isBorderTile", &WarTileData::isBorderTile)
        .Field("isShoreTile", &WarTileData::isShoreTile)
        .Field("isSupplyLineConnectionBroken", &WarTileData::isSupplyLineConnectionBroken)
        .Field("warTileStatChanges", &WarTileData::warTileStatChanges);
}

void WarTileData::SetTileName(std::string name) {
    const WarTileKinds::Kind kind = WarTileKinds::Of(name);
    tileName = std::move(name);
    tileType = kind.tileType;
    groundType = kind.groundType;
    isShoreTile = kind.isShoreTile;
}

void ConditionalWarTileData::Describe(Description<ConditionalWarTileData>& description) {
    description.Field("condition", &ConditionalWarTileData::condition)
        .Field("tiles", &ConditionalWarTileData::tiles);
}
