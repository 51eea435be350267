#include "war/tiles/WarTileManager.h"

#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "platform/scene/Scenes.h"
#include "saves/PersistenceManager.h"
#include "saves/SaveFile.h"
#include "util/Managers.h"
#include "war/WarManagers.h"
#include "war/WarNames.h"
#include "war/lines/WarNavalBlockadeManager.h"
#include "war/lines/WarSupplyLineManager.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarOperationManager.h"
#include "war/operations/WarScreen.h"
#include "war/units/WarTokenManager.h"

#include <glm/geometric.hpp>

#include <algorithm>

static const ComponentClass<WarTileManager> registration;
static const ManagerClass<WarTileManager> slot;

namespace {

constexpr std::size_t tilesPerFrame = 10;

template <typename Event>
std::vector<Event> EventsOf(const std::vector<Event>& events, const WarTile& tile) {
    std::vector<Event> own;
    std::ranges::copy_if(events, std::back_inserter(own),
                         [&](const Event& event) { return event.tileName == tile.TileName(); });
    return own;
}

std::vector<WarTileStatChange> ChangesOf(const WarSaveData::WarTileSaveData& saved) {
    std::vector<WarTileStatChange> changes;
    for (const auto& change : saved.fortLevelChanges)
        changes.push_back({.stat = WarTileStatChangeType::FortLevel, .level = change.level});
    const auto add = [&](WarTileStatChangeType stat, const auto& states) {
        for (const auto& change : states)
            changes.push_back({.stat = stat, .state = change.state});
    };
    add(WarTileStatChangeType::CoastalArtillery, saved.coastalArtilleryChanges);
    add(WarTileStatChangeType::AntiAir, saved.antiAirChanges);
    add(WarTileStatChangeType::EnemyAirfield, saved.enemyAirFieldChanges);
    add(WarTileStatChangeType::SupplyLineConnectionBroken, saved.supplyLineConnectionBrokenChanges);
    return changes;
}

WarAllegiance StartingSide(const WarTileData& data, const WarSaveData::WarTileSaveData* saved) {
    if (saved && !data.isInitialDeploymentTile)
        return saved->allegiance;
    if (data.tileType == TileType::Sea)
        return WarAllegiance::EmptySea;
    return data.isInitialDeploymentTile ? WarAllegiance::Player : data.startingAllegiance;
}

// What an operation and the active save say of its tiles.
struct MapSetup {
    explicit MapSetup(const WarOperation& operation)
        : included(operation.GetIncludedTileNames()),
          tiles(operation.GetTileData()),
          allegianceChanges(operation.GetTileAllegianceChangeEvents()),
          battleStarts(operation.GetWarStartBattleEvents()),
          unitActions(operation.GetTileUnitActionEvents()),
          saved(PersistenceManager::Instance()->ActiveSaveFile()->saveData.warSaveData) {}

    void SetUp(WarTile& tile) const {
        const std::string_view name = tile.TileName();
        tile.Object().SetActive(std::ranges::count(included, name) > 0);
        const auto data = std::ranges::find(tiles, name, &WarTileData::tileName);
        if (!tile.Object().IsActive() || data == tiles.end())
            return;
        WarTileData own = *data;
        const auto found =
            std::ranges::find(saved.warTileSaveData, name, &WarSaveData::WarTileSaveData::tileName);
        const WarSaveData::WarTileSaveData* before = found == saved.warTileSaveData.end() ? nullptr : &*found;
        if (before)
            own.warTileStatChanges = ChangesOf(*before);
        const WarAllegiance side = StartingSide(own, before);
        tile.Setup(std::move(own), side);
        tile.Events().allegianceChanges.events = EventsOf(allegianceChanges, tile);
        tile.Events().battleStarts.events = EventsOf(battleStarts, tile);
        tile.Events().unitActions.events = EventsOf(unitActions, tile);
        tile.Events().Restore(saved);
    }

    std::vector<std::string> included;
    std::vector<WarTileData> tiles;
    std::vector<TileAllegianceChangeEvent> allegianceChanges;
    std::vector<WarStartBattleEvent> battleStarts;
    std::vector<TileUnitActionEvent> unitActions;
    WarSaveData saved;
};

} // namespace

void WarTileManager::Describe(Description<WarTileManager>&) {}

void WarTileManager::OnCreated() {
#define REGISTER(Name) FunctionRegistry::Register(this, #Name, &WarTileManager::Name, {WarNames::Tile})
    REGISTER(LookAtTile);
    REGISTER(SetTileCoastalArtillery);
    REGISTER(SetTileAntiAir);
    REGISTER(SetTileEnemyAirfield);
    REGISTER(SetTileFortLevel);
    REGISTER(LockTile);
    REGISTER(UnlockTile);
#undef REGISTER
}

Sequence WarTileManager::SetupTiles(WarRun&) {
    const Ref<Managers> managers = Managers::Instance();
    const Ref<WarTileManager> map = managers->WarTileManager();
    const Ref<WarOperation> operation = managers->WarOperationManager()->GetCurrentOperation();
    if (!operation)
        co_return;
    map->FindTiles();
    const MapSetup setup(*operation);
    for (std::size_t i = 0; i < map->allTiles.size(); ++i) {
        setup.SetUp(*map->allTiles[i]);
        if (i % tilesPerFrame == 0)
            co_await NextFrame();
    }
    map->FindEnabledTiles();
    managers->WarSupplyLineManager()->Setup();
    managers->WarNavalBlockadeManager()->Setup();
}

void WarTileManager::SwitchOff() {
    for (const Ref<WarTile>& tile : enabledTiles)
        tile->Object().SetActive(false);
    enabledTiles.clear();
}

void WarTileManager::FindTiles() {
    allTiles.clear();
    for (WarTile* tile : Scenes::FindAll<WarTile>())
        allTiles.push_back(tile);
}

void WarTileManager::FindEnabledTiles() {
    enabledTiles.clear();
    std::ranges::copy_if(allTiles, std::back_inserter(enabledTiles),
                         [](const Ref<WarTile>& tile) { return tile->IsThere(); });
}

// --- finding tiles

static Ref<WarTile> FindIn(const std::vector<Ref<WarTile>>& tiles, std::string_view name) {
    const auto found =
        std::ranges::find(tiles, name, [](const Ref<WarTile>& tile) { return tile->TileName(); });
    return found == tiles.end() ? nullptr : *found;
}

Ref<WarTile> WarTileManager::GetTileByName(std::string_view name) const {
    return FindIn(allTiles, name);
}

Ref<WarTile> WarTileManager::GetEnabledTileByName(std::string_view name) const {
    return FindIn(enabledTiles, name);
}

std::vector<Ref<WarTile>> WarTileManager::GetTilesByNames(const std::vector<std::string>& names) const {
    std::vector<Ref<WarTile>> tiles;
    for (const std::string& name : names)
        if (const Ref<WarTile> tile = GetTileByName(name))
            tiles.push_back(tile);
    return tiles;
}

template <typename Test>
static std::vector<Ref<WarTile>> Those(const std::vector<Ref<WarTile>>& tiles, Test&& test) {
    std::vector<Ref<WarTile>> found;
    std::ranges::copy_if(tiles, std::back_inserter(found),
                         [&](const Ref<WarTile>& tile) { return test(*tile); });
    return found;
}

std::vector<Ref<WarTile>> WarTileManager::GetSuppliedTiles() const {
    return Those(enabledTiles, [](const WarTile& tile) { return tile.IsSupplied(); });
}

std::vector<Ref<WarTile>> WarTileManager::GetCoastalArtilleryTiles() const {
    return Those(enabledTiles, [](const WarTile& tile) { return tile.IsCoastalArtilleryTile(); });
}

bool WarTileManager::IsFrontlineHeld() const {
    return std::ranges::all_of(enabledTiles, [](const Ref<WarTile>& tile) {
        return !tile->IsBorderTile() || tile->GetCurrentToken();
    });
}

Ref<WarTile> WarTileManager::GetMiddleOfFront() const {
    const std::vector<Ref<WarTile>> front = Those(enabledTiles, [](const WarTile& tile) {
        return tile.IsLand() && tile.IsHeldBy(WarAllegiance::Player) &&
               std::ranges::any_of(tile.GetAdjacentTiles(1), [](const Ref<WarTile>& next) {
                   return next->IsHeldBy(WarAllegiance::Enemy);
               });
    });
    if (front.empty())
        return nullptr;
    glm::vec3 middle(0.0f);
    for (const Ref<WarTile>& tile : front)
        middle += tile->GetTilePosition() / static_cast<float>(front.size());
    return std::ranges::min(
        front, {}, [&](const Ref<WarTile>& tile) { return glm::distance(tile->GetTilePosition(), middle); });
}

Ref<WarTile> WarTileManager::GetMiddleOfWay() const {
    const Ref<WarTile> front = GetMiddleOfFront();
    const std::vector<Ref<WarToken>> towns = Units().GetCityTokens();
    const auto town = std::ranges::find_if(towns, &WarToken::IsEnemys);
    if (!front || town == towns.end())
        return front;
    const glm::vec3 middle =
        (front->GetTilePosition() + (*town)->GetCurrentWarTile()->GetTilePosition()) / 2.0f;
    return std::ranges::min(enabledTiles, {}, [&](const Ref<WarTile>& tile) {
        return glm::distance(tile->GetTilePosition(), middle);
    });
}

// --- script functions

void WarTileManager::LookAtTile(const std::string& tileName) {
    WarScreen::LookAt(GetTileByName(tileName));
}

template <typename Value>
void WarTileManager::Change(const std::string& tileName, void (WarTile::*change)(Value), Value value) {
    const Ref<WarTile> tile = GetTileByName(tileName);
    if (!tile)
        return;
    (tile.Get()->*change)(value);
    WarScreen::RefreshTile(tile);
}

void WarTileManager::SetTileCoastalArtillery(const std::string& tileName, bool state) {
    Change(tileName, &WarTile::ChangeWarTileCoastalArtilleryStat, state);
    Units().SetCoastalArtilleryEffectsForNavalTokens();
}

void WarTileManager::SetTileAntiAir(const std::string& tileName, bool state) {
    Change(tileName, &WarTile::ChangeWarTileAntiAirStat, state);
}

void WarTileManager::SetTileEnemyAirfield(const std::string& tileName, bool state) {
    Change(tileName, &WarTile::ChangeWarTileEnemyAirfieldStat, state);
}

void WarTileManager::SetTileFortLevel(const std::string& tileName, float level) {
    Change(tileName, &WarTile::ChangeWarTileFortLevelStat, static_cast<int>(level));
}

void WarTileManager::LockTile(const std::string& tileName) {
    Change(tileName, &WarTile::SetLockState, true);
}

void WarTileManager::UnlockTile(const std::string& tileName) {
    Change(tileName, &WarTile::SetLockState, false);
}
