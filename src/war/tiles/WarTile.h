#pragma once

#include "platform/scene/Component.h"
#include "saves/WarKinds.h"
#include "war/tiles/WarTileData.h"
#include "war/tiles/WarTileEvents.h"

#include <glm/vec3.hpp>

#include <string>
#include <string_view>
#include <vector>

class WarBattle;
struct WarNavalBlockade;
struct WarSupplyLine;
class WarToken;
struct WarTileStatEffectsData;

// A tile of the war map: who holds it, the unit on it, and what scripts have made of it.
//
// Its object is named "Tile_" and the tile's name. Its neighbours are those that the map was drawn with; only
// tiles of the current operation are switched on. Whatever changes here makes all units work out anew what
// they can do.
class WarTile : public Component {
public:
    static void Describe(Description<WarTile>& description);

    static constexpr std::string_view objectPrefix = "Tile_";
    std::string_view TileName() const;                         // without that
    bool IsThere() const { return Object().IsActiveInTree(); } // in the current operation

    // Clears the tile for an operation. What was changed in an earlier one comes with the data.
    void Setup(WarTileData data, WarAllegiance allegiance);
    const WarTileData& Data() const { return currentWarTileData; }
    const std::vector<WarTileStatChange>& ExecutedStatChanges() const { return executedWarTileStatChanges; }
    WarTileEvents& Events() { return events; }

    // --- the unit on it

    void SetCurrentWarToken(const Ref<WarToken>& unit); // none frees it; water becomes open sea then
    const Ref<WarToken>& GetCurrentToken() const { return currentWarToken; }
    Ref<WarBattle> GetCurrentBattle() const; // that of the unit
    glm::vec3 GetTilePosition() const;       // where units stand

    // --- who holds it

    WarAllegiance GetTileAllegiance() const { return currentAllegiance; }
    bool IsHeldBy(WarAllegiance allegiance) const { return currentAllegiance == allegiance; }
    // With its events, supply lines, blockades and objectives follow.
    void SetTileAllegiance(WarAllegiance allegiance, bool executeEvents);
    // For units that are restored: blockades wait until all of them stand.
    void SetupWarTileAllegiance(WarAllegiance allegiance);

    // --- what scripts change; only true changes are remembered

    void ChangeWarTileAntiAirStat(bool state);
    void ChangeWarTileCoastalArtilleryStat(bool state);
    void ChangeWarTileEnemyAirfieldStat(bool state);
    void ChangeWarTileSupplyLineConnectionBrokenStat(bool state);
    void ChangeWarTileFortLevelStat(int level);
    void SetLockState(bool isLocked); // nobody acts there
    bool IsLocked() const { return isLocked; }

    // --- supply and blockades, as their managers see it

    void SetSuppliedState(bool isSupplied);
    bool IsSupplied() const { return isSupplied; }
    void SetSupplyLines(std::vector<Ref<WarSupplyLine>> lines) { currentSupplyLines = std::move(lines); }
    const std::vector<Ref<WarSupplyLine>>& GetCurrentSupplyLines() const { return currentSupplyLines; }
    void SetTileNavalBlockedBy(TileNavalBlockedBy side);
    TileNavalBlockedBy GetTileNavalBlockedBy() const { return tileNavalBlockedBy; }
    bool IsClosedTo(WarAllegiance side) const;
    void SetNavalBlockades(std::vector<Ref<WarNavalBlockade>> blockades) {
        currentNavalBlockades = std::move(blockades);
    }
    const std::vector<Ref<WarNavalBlockade>>& GetNavalBlockades() const { return currentNavalBlockades; }
    bool IsReinforcementTile() const; // the player may place reinforcements there

    // --- what it is

    TileType GetTileType() const { return currentWarTileData.tileType; }
    bool IsLand() const { return GetTileType() == TileType::Land; }
    bool IsSea() const { return GetTileType() == TileType::Sea; }
    bool IsMountainTile() const { return currentWarTileData.groundType == GroundType::Mountain; }
    bool IsInitialDeploymentTile() const { return currentWarTileData.isInitialDeploymentTile; }
    bool IsBorderTile() const { return currentWarTileData.isBorderTile; }
    bool IsShoreTile() const { return currentWarTileData.isShoreTile; }
    bool IsDefencePointTile() const { return currentWarTileData.isDefencePointTile; }
    bool IsAntiAirTile() const { return isAntiAir; }
    bool IsCoastalArtilleryTile() const { return isCoastalArtillery; }
    bool IsEnemyAirfieldTile() const { return isEnemyAirfield; }
    bool IsSupplyLineConnectionBroken() const { return isSupplyLineConnectionBroken; }
    int FortLevel() const { return fortLevel; }
    // What the fort and the ground do to units.
    std::vector<const WarTileStatEffectsData*> StatEffects() const;

    // --- its surroundings, in the order of the map

    const std::vector<Ref<WarTile>>& AdjacentWarTiles() const { return adjacentWarTiles; } // off ones too
    // Range 1 gives the neighbours of the tile's own type, a greater one where all walks of that many steps
    // end: with repetitions, and also back here.
    std::vector<Ref<WarTile>> GetAdjacentTiles(int range) const;
    std::vector<Ref<WarTile>> GetAdjacentTilesOfType(TileType type, int range) const;
    std::vector<Ref<WarTile>> GetAllAdjacentTiles(int range) const;
    std::vector<Ref<WarToken>> GetAdjacentTokens() const;
    std::vector<Ref<WarToken>> GetAllAdjacentTokens() const;
    bool IsNextTo(const WarTile& other) const; // and of the same type
    bool IsBeside(const WarTile& other) const; // of whatever type

    bool IsInAntiAirProtection() const;
    bool IsInEnemyAntiAirRange() const;
    bool IsInCoastalArtilleryRange() const;
    // Of the first battery beside it. One on open sea is the enemy's.
    WarAllegiance GetAdjacentCoastalArtilleryAllegiance() const;
    bool IsNavalInvasionBlocked() const;

    // --- what the player does here (see PlayerTileActions)

    TileActionType GetTileActionType();
    void OnTileCommitAction();
    bool IsSelectedDeploymentUnitDeployableToTile() const;
    bool CanPlayerDeployParatrooper() const;
    bool CanPlayerDeployMarine() const;
    void OnTileEnter(); // the pointer
    void OnTileExit();
    bool IsHoveringOverTile() const { return isHoveringOverTile; }

    // Set by the panels that show something about it.
    bool isHoveringOverTileStatEffect = false;
    bool isShowingUnitStats = false;

private:
    template <typename Filter>
    std::vector<Ref<WarTile>> Walk(int range, Filter&& isWanted) const;
    template <typename Test>
    bool HasNeighbour(Test&& test) const;
    bool IsAlike(const WarTile& other) const { return GetTileType() == other.GetTileType(); }
    void Apply(const WarTileStatChange& change);
    void ChangeStat(WarTileStatChangeType stat, bool& current, bool state);
    bool TakeSide(WarAllegiance allegiance);

    std::vector<Ref<WarTile>> adjacentWarTiles;
    Ref<SceneObject> tokenCenterPositionOverride;

    WarTileData currentWarTileData;
    WarAllegiance currentAllegiance = WarAllegiance::Player;
    Ref<WarToken> currentWarToken;
    std::vector<Ref<WarSupplyLine>> currentSupplyLines;
    std::vector<Ref<WarNavalBlockade>> currentNavalBlockades;
    TileNavalBlockedBy tileNavalBlockedBy = TileNavalBlockedBy::None;
    std::vector<WarTileStatChange> executedWarTileStatChanges;
    WarTileEvents events;
    int fortLevel = 0;
    bool isSupplied = false;
    bool isCoastalArtillery = false;
    bool isAntiAir = false;
    bool isEnemyAirfield = false;
    bool isSupplyLineConnectionBroken = false;
    bool isLocked = false;
    bool isHoveringOverTile = false;
};
