#pragma once

#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "saves/WarKinds.h"

#include <optional>
#include <string_view>
#include <utility>

// How files and scripts write the words of WarKinds.h.

template <>
struct EnumNames<WarAllegiance> {
    static constexpr std::pair<const char*, WarAllegiance> names[] = {{"Player", WarAllegiance::Player},
                                                                      {"Enemy", WarAllegiance::Enemy},
                                                                      {"EmptySea", WarAllegiance::EmptySea}};
};
template <>
struct EnumNames<WarBattleType> {
    static constexpr std::pair<const char*, WarBattleType> names[] = {
        {"Land", WarBattleType::Land}, {"Siege", WarBattleType::Siege}, {"Naval", WarBattleType::Naval}};
};
template <>
struct EnumNames<WarObjectiveState> {
    static constexpr std::pair<const char*, WarObjectiveState> names[] = {
        {"Inactive", WarObjectiveState::Inactive},
        {"Active", WarObjectiveState::Active},
        {"Complete", WarObjectiveState::Complete}};
};
template <>
struct EnumNames<TileType> {
    static constexpr std::pair<const char*, TileType> names[] = {{"Land", TileType::Land},
                                                                 {"Sea", TileType::Sea}};
};
template <>
struct EnumNames<GroundType> {
    static constexpr std::pair<const char*, GroundType> names[] = {{"Default", GroundType::Default},
                                                                   {"Mountain", GroundType::Mountain}};
};
template <>
struct EnumNames<WarTileStatChangeType> {
    using Type = WarTileStatChangeType;
    static constexpr std::pair<const char*, Type> names[] = {
        {"AntiAir", Type::AntiAir},
        {"CoastalArtillery", Type::CoastalArtillery},
        {"FortLevel", Type::FortLevel},
        {"EnemyAirfield", Type::EnemyAirfield},
        {"SupplyLineConnectionBroken", Type::SupplyLineConnectionBroken}};
};
template <>
struct EnumNames<TokenActionType> {
    using Type = TokenActionType;
    static constexpr std::pair<const char*, Type> names[] = {
        {"None", Type::None},
        {"Move", Type::Move},
        {"Fortify", Type::Fortify},
        {"Swap", Type::Swap},
        {"SupportLandBattleAttackerFromSea", Type::SupportLandBattleAttackerFromSea},
        {"SupportLandBattleDefenderFromSea", Type::SupportLandBattleDefenderFromSea},
        {"SupportAttacker", Type::SupportAttacker},
        {"SupportDefender", Type::SupportDefender},
        {"Overrun", Type::Overrun},
        {"StartBattle", Type::StartBattle},
        {"Retreat", Type::Retreat}};
};
template <>
struct EnumNames<WarTokenStatusEffectType> {
    using Type = WarTokenStatusEffectType;
    static constexpr std::pair<const char*, Type> names[] = {
        {"Fortify", Type::Fortify},
        {"Bombed", Type::Bombed},
        {"DepletedOrganization", Type::DepletedOrganization},
        {"MovementLocked", Type::MovementLocked},
        {"CoastalArtilleryFire", Type::CoastalArtilleryFire},
        {"Blockading", Type::Blockading},
        {"Blockaded", Type::Blockaded},
        {"MarineInvasionCount", Type::MarineInvasionCount},
        {"IncreasedAttack", Type::IncreasedAttack},
        {"IncreasedDefence", Type::IncreasedDefence},
        {"IncreasedLandSupport", Type::IncreasedLandSupport},
        {"IncreasedNavalSupport", Type::IncreasedNavalSupport},
        {"DecreasedAttack", Type::DecreasedAttack},
        {"DecreasedDefence", Type::DecreasedDefence},
        {"DecreasedLandSupport", Type::DecreasedLandSupport},
        {"DecreasedNavalSupport", Type::DecreasedNavalSupport},
        {"AirSupported", Type::AirSupported}};
};

// In any letter case, or nothing.
template <typename Kind>
std::optional<Kind> FindKind(std::string_view name) {
    for (const auto& [known, kind] : EnumNames<Kind>::names)
        if (Lowered(known) == Lowered(name))
            return kind;
    return std::nullopt;
}

template <typename Kind>
bool IsKnown(Kind kind) {
    for (const auto& entry : EnumNames<Kind>::names)
        if (entry.second == kind)
            return true;
    return false;
}
