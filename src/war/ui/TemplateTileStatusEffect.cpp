#include "war/ui/TemplateTileStatusEffect.h"

#include "platform/scene/Description.h"
#include "war/tiles/WarTile.h"

static const ComponentClass<TemplateTileStatusEffect> registration;

void TemplateTileStatusEffect::Describe(Description<TemplateTileStatusEffect>& description) {
    description.Inherits<WarMarkRow>();
}

void TemplateTileStatusEffect::Setup(const Ref<WarTile>& tile, const std::vector<WarMark>& effects) {
    currentWarTile = tile;
    ShowMarks(effects, tile->IsHeldBy(WarAllegiance::Player));
}

std::optional<glm::vec3> TemplateTileStatusEffect::PlaceOnMap() const {
    return PlaceOf(currentWarTile);
}

std::vector<Ref<WarTile>> TemplateTileStatusEffect::TilesConcerned() const {
    std::vector<Ref<WarTile>> tiles;
    if (currentWarTile->IsAntiAirTile())
        tiles = currentWarTile->GetAdjacentTiles(1);
    else if (currentWarTile->IsCoastalArtilleryTile())
        tiles = currentWarTile->GetAdjacentTilesOfType(TileType::Sea, 1);
    tiles.push_back(currentWarTile);
    return tiles;
}
