#include "core/saves/WarSaveData.h"

#include "core/startup/Managers.h"
#include "war/WarTileManager.h"

Ref<WarTile> WarSaveData::WarTileSaveData::Tile() {
    const Ref<WarTileManager> tiles = Managers::Instance()->WarTileManager();
    if (!tile && tiles)
        tile = tiles->GetTileByName(tileName);
    return tile;
}
