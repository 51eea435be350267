#include "war/tiles/WarTileData.h"

#include "war/tiles/WarTileKinds.h"

void WarTileStatChange::Describe(Description<WarTileStatChange>& description) {
    description.Fields<&WarTileStatChange::stat, &WarTileStatChange::level, &WarTileStatChange::state>();
}

void WarTileData::Describe(Description<WarTileData>& description) {
    using Self = WarTileData;
    description.Property("tileName", &Self::TileName, &Self::SetTileName)
        .Fields<&Self::tileType, &Self::groundType, &Self::startingAllegiance, &Self::fortLevel,
                &Self::isEnemyAirfield, &Self::isDefencePointTile, &Self::isAntiAirTile,
                &Self::isCoastalArtilleryTile, &Self::isInitialDeploymentTile, &Self::isBorderTile,
                &Self::isShoreTile, &Self::isSupplyLineConnectionBroken, &Self::warTileStatChanges>();
}

void WarTileData::SetTileName(std::string name) {
    const WarTileKinds::Kind kind = WarTileKinds::Of(name);
    tileName = std::move(name);
    tileType = kind.tileType;
    groundType = kind.groundType;
    isShoreTile = kind.isShoreTile;
}

void ConditionalWarTileData::Describe(Description<ConditionalWarTileData>& description) {
    description.Fields<&ConditionalWarTileData::condition, &ConditionalWarTileData::tiles>();
}
