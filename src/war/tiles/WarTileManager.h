#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "saves/WarSaveData.h"
#include "war/tiles/WarTile.h"

#include <string>
#include <string_view>
#include <vector>

class WarRun;

// Keeps the tiles of the war map, and makes them what an operation wants them to be.
class WarTileManager : public Component {
public:
    static void Describe(Description<WarTileManager>& description);

    // Switches on and prepares the tiles of the current operation, some a frame, then supply and blockades.
    static Sequence SetupTiles(WarRun& run);
    // Outside an operation nothing of the map is there.
    void SwitchOff();

    // Those of the current operation.
    const std::vector<Ref<WarTile>>& GetEnabledTiles() const { return enabledTiles; }
    Ref<WarTile> GetTileByName(std::string_view name) const; // without "Tile_"
    Ref<WarTile> GetEnabledTileByName(std::string_view name) const;
    // Without those that there are not.
    std::vector<Ref<WarTile>> GetTilesByNames(const std::vector<std::string>& names) const;
    std::vector<Ref<WarTile>> GetSuppliedTiles() const;
    std::vector<Ref<WarTile>> GetCoastalArtilleryTiles() const;

    // Every tile that must be held before the operation starts has a unit of the player's.
    bool IsFrontlineHeld() const;
    // Of the player's ground beside the enemy's; none where they don't meet.
    Ref<WarTile> GetMiddleOfFront() const;
    // From there to the enemy's town.
    Ref<WarTile> GetMiddleOfWay() const;

    const Ref<WarTile>& GetHoveredWarTile() const { return hoveredWarTile; }
    void SetHoveredWarTile(const Ref<WarTile>& tile) { hoveredWarTile = tile; }

    // --- script functions

    void LookAtTile(const std::string& tileName);
    void SetTileCoastalArtillery(const std::string& tileName, bool state);
    void SetTileAntiAir(const std::string& tileName, bool state);
    void SetTileEnemyAirfield(const std::string& tileName, bool state);
    void SetTileFortLevel(const std::string& tileName, float level);
    void LockTile(const std::string& tileName);
    void UnlockTile(const std::string& tileName);

protected:
    void OnCreated() override;

private:
    void FindTiles();
    void FindEnabledTiles();
    template <typename Value>
    void Change(const std::string& tileName, void (WarTile::*change)(Value), Value value);

    std::vector<Ref<WarTile>> allTiles;
    std::vector<Ref<WarTile>> enabledTiles;
    Ref<WarTile> hoveredWarTile;
};
