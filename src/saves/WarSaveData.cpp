#include "saves/WarSaveData.h"

#include "util/Managers.h"
#include "war/tiles/WarTileManager.h"

Ref<WarTile> WarSaveData::WarTileSaveData::Tile() const {
    const Ref<WarTileManager> tiles = Managers::Instance()->WarTileManager();
    return tiles ? tiles->GetTileByName(tileName) : nullptr;
}
