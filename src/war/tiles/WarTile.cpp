#include "war/tiles/WarTile.h"

#include "platform/scene/Transform.h"
#include "util/Managers.h"
#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/battles/WarBattleManager.h"
#include "war/lines/WarNavalBlockadeManager.h"
#include "war/lines/WarSupplyLineManager.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarObjectiveManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/PlayerTileActions.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>

static const ComponentClass<WarTile> registration;

void WarTile::Describe(Description<WarTile>& description) {
    description.Fields<&WarTile::adjacentWarTiles, &WarTile::tokenCenterPositionOverride>();
}

std::string_view WarTile::TileName() const {
    std::string_view name = Object().Name();
    if (name.starts_with(objectPrefix))
        name.remove_prefix(objectPrefix.size());
    return name;
}

void WarTile::Setup(WarTileData data, WarAllegiance allegiance) {
    currentWarTileData = std::move(data);
    currentWarToken = nullptr;
    executedWarTileStatChanges.clear();
    isCoastalArtillery = currentWarTileData.isCoastalArtilleryTile;
    isAntiAir = currentWarTileData.isAntiAirTile;
    fortLevel = currentWarTileData.fortLevel;
    isEnemyAirfield = currentWarTileData.isEnemyAirfield;
    isSupplyLineConnectionBroken = currentWarTileData.isSupplyLineConnectionBroken;
    SetTileAllegiance(allegiance, false);
    for (const WarTileStatChange& change : currentWarTileData.warTileStatChanges)
        Apply(change);
    WarScreen::RefreshTile(this);
}

// --- the unit on it

void WarTile::SetCurrentWarToken(const Ref<WarToken>& unit) {
    currentWarToken = unit;
    Units().SetAllTokenActions();
    if (unit) {
        unit->RenewTileMarks();
        if (unit->IsCity())
            WarScreen::RefreshTile(this);
        return;
    }
    if (IsSea())
        SetTileAllegiance(WarAllegiance::EmptySea, true);
}

Ref<WarBattle> WarTile::GetCurrentBattle() const {
    return currentWarToken ? currentWarToken->GetCurrentBattle() : nullptr;
}

glm::vec3 WarTile::GetTilePosition() const {
    return (tokenCenterPositionOverride ? tokenCenterPositionOverride->Transform() : Transform()).Position();
}

// --- who holds it

// Everything that follows from the side alone. False where it is the same as before.
bool WarTile::TakeSide(WarAllegiance allegiance) {
    if (currentAllegiance == allegiance)
        return false;
    currentAllegiance = allegiance;
    if (isEnemyAirfield && allegiance == WarAllegiance::Enemy)
        War().SpendEnemyBombs(-1);
    if (isEnemyAirfield && allegiance == WarAllegiance::Player)
        War().SpendEnemyBombs(1);
    WarScreen::RefreshTile(this); // its icons look like the side's, and flak is named after it
    Units().SetCoastalArtilleryEffectsForNavalTokens();
    Units().SetAllTokenActions();
    return true;
}

void WarTile::SetTileAllegiance(WarAllegiance allegiance, bool executeEvents) {
    if (!TakeSide(allegiance) || !executeEvents)
        return;
    const Ref<Managers> managers = Managers::Instance();
    events.OnAllegianceChanged(*this);
    managers->WarSupplyLineManager()->SetupSupplyLines(currentSupplyLines);
    managers->WarNavalBlockadeManager()->SetupNavalBlockades();
    WarScreen::RefreshCities();
    Battles().UpdateAllBattleStats();
    managers->WarObjectiveManager()->OnTileAllegianceChange(*this);
}

void WarTile::SetupWarTileAllegiance(WarAllegiance allegiance) {
    if (!TakeSide(allegiance))
        return;
    const Ref<Managers> managers = Managers::Instance();
    events.OnAllegianceChanged(*this);
    managers->WarSupplyLineManager()->SetupSupplyLines(currentSupplyLines);
    managers->WarObjectiveManager()->OnTileAllegianceChange(*this);
}

// --- what scripts change

void WarTile::Apply(const WarTileStatChange& change) {
    switch (change.stat) {
    case WarTileStatChangeType::AntiAir:
        return ChangeWarTileAntiAirStat(change.state);
    case WarTileStatChangeType::CoastalArtillery:
        return ChangeWarTileCoastalArtilleryStat(change.state);
    case WarTileStatChangeType::FortLevel:
        return ChangeWarTileFortLevelStat(change.level);
    case WarTileStatChangeType::EnemyAirfield:
        return ChangeWarTileEnemyAirfieldStat(change.state);
    case WarTileStatChangeType::SupplyLineConnectionBroken:
        return ChangeWarTileSupplyLineConnectionBrokenStat(change.state);
    }
}

void WarTile::ChangeStat(WarTileStatChangeType stat, bool& current, bool state) {
    if (current == state)
        return;
    current = state;
    executedWarTileStatChanges.push_back({.stat = stat, .state = state});
    Units().SetAllTokenActions();
}

void WarTile::ChangeWarTileAntiAirStat(bool state) {
    ChangeStat(WarTileStatChangeType::AntiAir, isAntiAir, state);
}

void WarTile::ChangeWarTileCoastalArtilleryStat(bool state) {
    ChangeStat(WarTileStatChangeType::CoastalArtillery, isCoastalArtillery, state);
}

void WarTile::ChangeWarTileEnemyAirfieldStat(bool state) {
    ChangeStat(WarTileStatChangeType::EnemyAirfield, isEnemyAirfield, state);
}

void WarTile::ChangeWarTileSupplyLineConnectionBrokenStat(bool state) {
    ChangeStat(WarTileStatChangeType::SupplyLineConnectionBroken, isSupplyLineConnectionBroken, state);
}

void WarTile::ChangeWarTileFortLevelStat(int level) {
    if (fortLevel == level)
        return;
    fortLevel = level;
    executedWarTileStatChanges.push_back({.stat = WarTileStatChangeType::FortLevel, .level = level});
    if (!currentWarToken)
        return;
    WarScreen::RefreshUnit(currentWarToken);
    Battles().UpdateAllBattleStats();
}

std::vector<const WarTileStatEffectsData*> WarTile::StatEffects() const {
    const Ref<WarConfiguration>& configuration = WarConfiguration::Instance();
    std::vector<const WarTileStatEffectsData*> effects;
    if (const WarTileStatEffectsData* fort = configuration->FortEffect(fortLevel))
        effects.push_back(fort);
    if (IsMountainTile())
        effects.push_back(&configuration->mountainStatEffectData);
    return effects;
}

void WarTile::SetLockState(bool isNowLocked) {
    isLocked = isNowLocked;
    Units().SetAllTokenActions();
}

// --- supply and blockades

void WarTile::SetSuppliedState(bool isNowSupplied) {
    if (isSupplied == isNowSupplied)
        return;
    isSupplied = isNowSupplied;
    if (currentWarToken)
        currentWarToken->SetSuppliedState(isSupplied);
}

void WarTile::SetTileNavalBlockedBy(TileNavalBlockedBy side) {
    if (tileNavalBlockedBy == side)
        return;
    tileNavalBlockedBy = side;
    if (currentWarToken)
        currentWarToken->RenewTileMarks();
    Units().SetAllTokenActions();
    WarScreen::RefreshTile(this);
}

bool WarTile::IsClosedTo(WarAllegiance side) const {
    return (tileNavalBlockedBy == TileNavalBlockedBy::Enemy && side == WarAllegiance::Player) ||
           (tileNavalBlockedBy == TileNavalBlockedBy::Player && side == WarAllegiance::Enemy);
}

static bool HasPlayersCity(const WarTile& tile) {
    const Ref<WarToken>& unit = tile.GetCurrentToken();
    return unit && unit->IsCity() && unit->IsPlayers();
}

bool WarTile::IsReinforcementTile() const {
    if (IsSea() && IsHeldBy(WarAllegiance::EmptySea) && IsInitialDeploymentTile())
        return true;
    return (isSupplied && IsHeldBy(WarAllegiance::Player)) || HasPlayersCity(*this) ||
           HasNeighbour([this](const WarTile& tile) { return IsAlike(tile) && HasPlayersCity(tile); });
}

// --- its surroundings

template <typename Filter>
std::vector<Ref<WarTile>> WarTile::Walk(int range, Filter&& isWanted) const {
    const auto step = [&](const WarTile& from, std::vector<Ref<WarTile>>& found) {
        for (const Ref<WarTile>& tile : from.adjacentWarTiles)
            if (tile->IsThere() && isWanted(from, *tile))
                found.push_back(tile);
    };
    std::vector<Ref<WarTile>> ends;
    step(*this, ends);
    for (int steps = 2; steps <= range; ++steps) {
        std::vector<Ref<WarTile>> further;
        for (const Ref<WarTile>& tile : ends)
            step(*tile, further);
        ends = std::move(further);
    }
    return ends;
}

std::vector<Ref<WarTile>> WarTile::GetAdjacentTiles(int range) const {
    return Walk(range, [](const WarTile& from, const WarTile& tile) { return from.IsAlike(tile); });
}

std::vector<Ref<WarTile>> WarTile::GetAdjacentTilesOfType(TileType type, int range) const {
    return Walk(range, [type](const WarTile&, const WarTile& tile) { return tile.GetTileType() == type; });
}

std::vector<Ref<WarTile>> WarTile::GetAllAdjacentTiles(int range) const {
    return Walk(range, [](const WarTile&, const WarTile&) { return true; });
}

static std::vector<Ref<WarToken>> UnitsOn(const std::vector<Ref<WarTile>>& tiles) {
    std::vector<Ref<WarToken>> units;
    for (const Ref<WarTile>& tile : tiles)
        if (tile->GetCurrentToken())
            units.push_back(tile->GetCurrentToken());
    return units;
}

std::vector<Ref<WarToken>> WarTile::GetAdjacentTokens() const {
    return UnitsOn(GetAdjacentTiles(1));
}

std::vector<Ref<WarToken>> WarTile::GetAllAdjacentTokens() const {
    return UnitsOn(GetAllAdjacentTiles(1));
}

template <typename Test>
bool WarTile::HasNeighbour(Test&& test) const {
    return std::ranges::any_of(adjacentWarTiles,
                               [&](const Ref<WarTile>& tile) { return tile->IsThere() && test(*tile); });
}

bool WarTile::IsNextTo(const WarTile& other) const {
    return IsAlike(other) && IsBeside(other);
}

bool WarTile::IsBeside(const WarTile& other) const {
    return HasNeighbour([&](const WarTile& tile) { return &tile == &other; });
}

bool WarTile::IsInAntiAirProtection() const {
    return isAntiAir || HasNeighbour([this](const WarTile& tile) {
               return IsAlike(tile) && tile.isAntiAir && tile.currentAllegiance == currentAllegiance;
           });
}

bool WarTile::IsInEnemyAntiAirRange() const {
    return (isAntiAir && IsHeldBy(WarAllegiance::Enemy)) || HasNeighbour([this](const WarTile& tile) {
               return IsAlike(tile) && tile.isAntiAir && tile.IsHeldBy(WarAllegiance::Enemy);
           });
}

bool WarTile::IsInCoastalArtilleryRange() const {
    return HasNeighbour([](const WarTile& tile) { return tile.isCoastalArtillery; });
}

WarAllegiance WarTile::GetAdjacentCoastalArtilleryAllegiance() const {
    for (const Ref<WarTile>& tile : adjacentWarTiles)
        if (tile->IsThere() && tile->isCoastalArtillery)
            return tile->IsHeldBy(WarAllegiance::Player) ? WarAllegiance::Player : WarAllegiance::Enemy;
    return WarAllegiance::Enemy;
}

bool WarTile::IsNavalInvasionBlocked() const {
    return HasNeighbour([](const WarTile& tile) {
        return tile.IsSea() &&
               (tile.IsHeldBy(WarAllegiance::Enemy) || tile.tileNavalBlockedBy == TileNavalBlockedBy::Enemy);
    });
}

// --- what the player does here

TileActionType WarTile::GetTileActionType() {
    return PlayerTileActions::On(this);
}

bool WarTile::IsSelectedDeploymentUnitDeployableToTile() const {
    return PlayerTileActions::IsDeployable(*this);
}

bool WarTile::CanPlayerDeployParatrooper() const {
    return PlayerTileActions::CanDropParatrooper(*this);
}

bool WarTile::CanPlayerDeployMarine() const {
    return PlayerTileActions::CanLandMarine(*this);
}

void WarTile::OnTileCommitAction() {
    PlayerTileActions::Commit(this);
}

void WarTile::OnTileEnter() {
    if (isLocked)
        return;
    WarScreen::PointAt(this);
    if (isHoveringOverTile || War().IsShowingEndWarFragmentButton() || War().IsDisplayingEnemyMoves())
        return;
    isHoveringOverTile = true;
    if (!currentWarToken || currentWarToken->IsCity())
        return;
    const bool isTarget =
        currentWarToken->IsBombableByPlayer() || currentWarToken->IsAirSupportableByPlayer();
    const bool areBothModesOn = Units().IsInBombingMode() && Units().IsInAirSupportMode();
    if (isTarget || (IsHeldBy(WarAllegiance::Player) && !areBothModesOn))
        Units().HoverOverToken(currentWarToken);
}

void WarTile::OnTileExit() {
    if (!isHoveringOverTile || War().IsShowingEndWarFragmentButton() || War().IsDisplayingEnemyMoves())
        return;
    isHoveringOverTile = false;
    if (currentWarToken)
        Units().StopHoverOverToken(currentWarToken);
}
