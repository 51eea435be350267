#pragma once

#include "war/ui/WarMarkRow.h"

// The icons of one tile.
class TemplateTileStatusEffect : public WarMarkRow {
public:
    static void Describe(Description<TemplateTileStatusEffect>& description);

    void Setup(const Ref<WarTile>& tile, const std::vector<WarMark>& effects);
    const Ref<WarTile>& GetWarTile() const { return currentWarTile; }

    std::optional<glm::vec3> PlaceOnMap() const override;
    // With those that its guns reach.
    std::vector<Ref<WarTile>> TilesConcerned() const override;

private:
    Ref<WarTile> currentWarTile;
};
