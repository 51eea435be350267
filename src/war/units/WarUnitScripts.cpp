#include "war/units/WarUnitScripts.h"

#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Texts.h"
#include "war/WarManagers.h"
#include "war/WarNames.h"
#include "war/battles/WarBattleManager.h"
#include "war/battles/WarDice.h"
#include "war/enemy/EnemySpawns.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTile.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/UnitActions.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>
#include <optional>

static const ComponentClass<WarUnitScripts> registration;

namespace {

// In any letter case, or nothing.
template <typename Kind>
std::optional<Kind> FindKind(std::string_view name) {
    const EnumNameList names = EnumNamesOf<Kind>();
    const auto found = std::ranges::find(names, Lowered(name), &Lowered);
    if (name.empty() || found == names.end())
        return std::nullopt;
    return static_cast<Kind>(found - names.begin());
}

Ref<WarTile> FindTile(const std::string& name) {
    return Map().GetEnabledTileByName(name);
}

Ref<WarToken> FindUnitOn(const std::string& tileName) {
    const Ref<WarTile> tile = FindTile(tileName);
    return tile ? tile->GetCurrentToken() : nullptr;
}

// A town stays where it is: who is sent there comes to the nearest free tile for its kind, or nowhere.
Ref<WarTile> FindRoom(const WarUnitTypeData& type, const Ref<WarTile>& wanted) {
    if (!wanted->GetCurrentToken() || !wanted->GetCurrentToken()->IsCity())
        return wanted;
    std::vector<Ref<WarTile>> reached = {wanted};
    for (std::size_t i = 0; i < reached.size(); ++i) // it grows meanwhile
        for (const Ref<WarTile>& next : reached[i]->GetAllAdjacentTiles(1)) {
            if (std::ranges::count(reached, next) > 0)
                continue;
            if (!next->GetCurrentToken() && type.CanMoveToTileType(next->GetTileType()))
                return next;
            reached.push_back(next);
        }
    return nullptr;
}

void MoveAway(WarToken& unit, const Ref<WarTile>& tile) {
    UnitActions::LeaveBattle(unit);
    UnitActions::Move(unit, tile, true, TokenAnimationType::Move);
    WarScreen::Play(unit.IsPlayers() ? WarScreen::Sound::War_UnitMovePlayer : WarScreen::Sound::War_UnitMove);
}

// To a free tile beside it, rather not one of those who push. False where there is none.
bool PushAside(WarToken& unit, WarAllegiance arriving) {
    std::vector<Ref<WarTile>> tiles = unit.GetCurrentWarTile()->GetAdjacentTiles(1);
    std::erase_if(tiles, [](const Ref<WarTile>& tile) { return static_cast<bool>(tile->GetCurrentToken()); });
    if (tiles.empty())
        return false;
    const auto other =
        std::ranges::find_if(tiles, [&](const Ref<WarTile>& tile) { return !tile->IsHeldBy(arriving); });
    MoveAway(unit, other == tiles.end() ? tiles.front() : *other);
    return true;
}

// Main units lose their battle to the other one.
void DestroyUnit(const Ref<WarToken>& unit) {
    if (!unit)
        return;
    WarScreen::LookAt(unit->GetCurrentWarTile());
    const Ref<WarBattle> battle = unit->GetCurrentBattle();
    if (unit->IsMainUnitInBattle())
        Battles().DestroyTokenInBattle(battle,
                                       unit == battle->attacker ? battle->defender : battle->attacker);
    else
        unit->Kill(true);
}

void DestroyOf(const std::string& tileName, WarAllegiance side) {
    if (const Ref<WarToken> unit = FindUnitOn(tileName); unit && unit->GetTokenAllegiance() == side)
        DestroyUnit(unit);
}

Sequence Spawn(WarRun&, WarTokenData data) {
    co_await Until([] { return !War().IsWarFlowPaused(); });
    const Ref<WarTile> tile = FindRoom(*data.unitType, FindTile(data.startingTileName));
    if (!tile)
        co_return;
    data.startingTileName = tile->TileName();
    WarScreen::LookAt(tile);
    // In one moment: whoever is beside an empty tile would take it.
    if (const Ref<WarToken> there = tile->GetCurrentToken(); there && !PushAside(*there, data.allegiance))
        there->Kill(true);
    const Ref<WarToken> unit = Units().CreateWarToken(data);
    if (!unit)
        co_return;
    unit->SetIsDeploymentConfirmed(true); // no order of the player's
    if (data.allegiance == WarAllegiance::Player)
        data.unitType->SetUnitDeployedCount(data.unitType->UnitDeployedCount() + 1);
    WarScreen::RefreshUnits();
}

} // namespace

void WarUnitScripts::Describe(Description<WarUnitScripts>&) {}

void WarUnitScripts::OnCreated() {
    using namespace WarNames;
#define REGISTER(Name, ...) FunctionRegistry::Register(this, #Name, &WarUnitScripts::Name, {__VA_ARGS__})
    REGISTER(MoveWarToken, Tile, Tile);
    REGISTER(SpawnWarToken, Unit, Tile, Side);
    REGISTER(DestroyPlayerWarToken, Tile);
    REGISTER(DestroyEnemyWarToken, Tile);
    REGISTER(DestroyWarToken, Tile);
    REGISTER(SpawnEnemyReinforcementTokenOnSupplyLine, Unit);
    REGISTER(RemoveWarTokensOfType, KindOfUnit, Side);
    REGISTER(SpawnEnemyResistanceTokenAroundCity, Town);
    REGISTER(AddTokenToNavalAttackTargets, Tile);
    REGISTER(AddWarTokenStatusEffect, Tile, Effect);
    REGISTER(RemoveWarTokenStatusEffect, Tile, Effect);
#undef REGISTER
}

void WarUnitScripts::MoveWarToken(const std::string& originTileName, const std::string& targetTileName) {
    const Ref<WarToken> mover = FindUnitOn(originTileName);
    const Ref<WarTile> wanted = FindTile(targetTileName);
    const Ref<WarTile> target = mover && wanted ? FindRoom(mover->Type(), wanted) : nullptr;
    if (!target || mover->GetCurrentWarTile() == target)
        return;
    const Ref<WarToken> there = target->GetCurrentToken();
    if (there && !PushAside(*there, mover->GetTokenAllegiance())) {
        const bool isHeldOff = !there->IsFriendlyTo(*mover);
        (isHeldOff ? mover : there)->Kill(true);
        if (isHeldOff)
            return;
    }
    MoveAway(*mover, target);
}

void WarUnitScripts::SpawnWarToken(const std::string& unitTypeName, const std::string& targetTileName,
                                   const std::string& allegianceName) {
    const std::optional<WarAllegiance> side = FindKind<WarAllegiance>(allegianceName);
    const Ref<WarUnitTypeData> type = WarConfiguration::Instance()->FindUnitType(unitTypeName);
    if (side && side != WarAllegiance::EmptySea && type && FindTile(targetTileName))
        Spawn(War().Run(), {.startingTileName = targetTileName,
                            .unitType = type,
                            .allegiance = *side,
                            .isDeployedWithInstruction = true});
}

void WarUnitScripts::DestroyPlayerWarToken(const std::string& targetTileName) {
    DestroyOf(targetTileName, WarAllegiance::Player);
}

void WarUnitScripts::DestroyEnemyWarToken(const std::string& targetTileName) {
    DestroyOf(targetTileName, WarAllegiance::Enemy);
}

void WarUnitScripts::DestroyWarToken(const std::string& targetTileName) {
    DestroyUnit(FindUnitOn(targetTileName));
}

void WarUnitScripts::RemoveWarTokensOfType(const std::string& typeName, const std::string& allegianceName) {
    const std::optional<WarAllegiance> side = FindKind<WarAllegiance>(allegianceName);
    const std::vector<Ref<WarToken>> units = Units().GetWarTokens(); // each leaves the list
    for (const Ref<WarToken>& unit : units)
        if (!typeName.empty() && unit->GetTokenAllegiance() == side &&
            unit->Type().TypeWithoutGroup() == typeName)
            unit->Kill(false);
}

void WarUnitScripts::SpawnEnemyReinforcementTokenOnSupplyLine(const std::string& unitType) {
    EnemySpawns::SpawnReinforcement(WarConfiguration::Instance()->FindUnitType(unitType));
}

void WarUnitScripts::SpawnEnemyResistanceTokenAroundCity(const std::string& cityName) {
    const std::vector<Ref<WarUnitTypeData>>& types = WarConfiguration::Instance()->resistanceUnitTypeDatas;
    for (const Ref<WarToken>& city : types.empty() ? std::vector<Ref<WarToken>>() : Units().GetCityTokens())
        if (city->Type().unitName == cityName)
            return EnemySpawns::SpawnResistance(WarDice::Pick(types), *city->GetCurrentWarTile());
}

void WarUnitScripts::AddTokenToNavalAttackTargets(const std::string& tileName) {
    if (const Ref<WarToken> unit = FindUnitOn(tileName))
        Units().Enemy().AddTokenToNavalAttackTargets(
            *unit, EnemyMemory::NavyAttackTargetTriggerPriority::InstructionTarget);
}

void WarUnitScripts::AddWarTokenStatusEffect(const std::string& tileName,
                                             const std::string& statusEffectName) {
    SetEffect(tileName, statusEffectName, true);
}

void WarUnitScripts::RemoveWarTokenStatusEffect(const std::string& tileName,
                                                const std::string& statusEffectName) {
    SetEffect(tileName, statusEffectName, false);
}

void WarUnitScripts::SetEffect(const std::string& tileName, const std::string& statusEffectName, bool isOn) {
    const Ref<WarToken> unit = FindUnitOn(tileName);
    if (const auto effect = FindKind<WarTokenStatusEffectType>(statusEffectName); unit && effect)
        unit->SetTokenStatusEffect(*effect, isOn);
}
