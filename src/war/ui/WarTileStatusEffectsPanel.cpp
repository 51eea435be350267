#include "war/ui/WarTileStatusEffectsPanel.h"

#include "platform/scene/Description.h"
#include "ui/framework/panels/Panels.h"
#include "util/SContentCreator.h"
#include "war/tiles/WarTile.h"
#include "war/ui/TemplateTileStatusEffect.h"
#include "war/units/WarToken.h"

#include <algorithm>

static const ComponentClass<WarTileStatusEffectsPanel> registration;
static const PanelClass<WarTileStatusEffectsPanel> slot;

using EffectType = WarTileStatusEffectsPanel::WarTileStatusEffectType;

namespace {

bool HasCity(const WarTile& tile) {
    return tile.GetCurrentToken() && tile.GetCurrentToken()->IsCity();
}

bool HasAntiAirOf(const WarTile& tile, WarAllegiance side) {
    return tile.IsAntiAirTile() && tile.IsHeldBy(side);
}

// A battery that nobody holds fires for the enemy.
bool HasCoastalArtillery(const WarTile& tile, bool isPlayers) {
    return tile.IsCoastalArtilleryTile() && tile.IsHeldBy(WarAllegiance::Player) == isPlayers;
}

// In the order of the icons.
struct Sign {
    EffectType type;
    bool (*isOn)(const WarTile& tile);
};
constexpr Sign signs[] = {
    {EffectType::Objective, HasCity},
    {EffectType::Mountain, [](const WarTile& tile) { return tile.IsMountainTile(); }},
    {EffectType::FriendlyAntiAir,
     [](const WarTile& tile) { return HasAntiAirOf(tile, WarAllegiance::Player); }},
    {EffectType::EnemyAntiAir, [](const WarTile& tile) { return HasAntiAirOf(tile, WarAllegiance::Enemy); }},
    {EffectType::FriendlyCoastalArtillery,
     [](const WarTile& tile) { return HasCoastalArtillery(tile, true); }},
    {EffectType::EnemyCoastalArtillery, [](const WarTile& tile) { return HasCoastalArtillery(tile, false); }},
    {EffectType::FortLevel1, [](const WarTile& tile) { return tile.FortLevel() == 1; }},
    {EffectType::FortLevel2, [](const WarTile& tile) { return tile.FortLevel() == 2; }},
    {EffectType::EnemyAirfield, [](const WarTile& tile) { return tile.IsEnemyAirfieldTile(); }},
    {EffectType::FriendlyNavalBlockaded,
     [](const WarTile& tile) { return tile.GetTileNavalBlockedBy() == TileNavalBlockedBy::Player; }},
    {EffectType::EnemyNavalBlockaded,
     [](const WarTile& tile) { return tile.GetTileNavalBlockedBy() == TileNavalBlockedBy::Enemy; }},
    {EffectType::SupplyLineConnectionBroken,
     [](const WarTile& tile) { return tile.IsSupplyLineConnectionBroken(); }},
};

} // namespace

void WarTileStatusEffectsPanel::WarTileStatusEffect::Describe(Description<WarTileStatusEffect>& description) {
    description.Inherits<WarMark>().Fields<&WarTileStatusEffect::type>();
}

void WarTileStatusEffectsPanel::Describe(Description<WarTileStatusEffectsPanel>& description) {
    description.Fields<&WarTileStatusEffectsPanel::warTileStatusEffect,
                       &WarTileStatusEffectsPanel::templateTileStatusEffect,
                       &WarTileStatusEffectsPanel::container>();
}

void WarTileStatusEffectsPanel::RemoveAll() {
    SContentCreator::RemoveAllInstances(*container, instantiatedTileStatusEffects, true);
}

void WarTileStatusEffectsPanel::Setup(const Ref<WarTile>& tile) {
    const auto known = std::ranges::find(instantiatedTileStatusEffects, tile,
                                         [](const auto& row) { return row->GetWarTile(); });
    const bool isKnown = known != instantiatedTileStatusEffects.end();
    const std::vector<WarMark> effects = GetTileStatusEffects(*tile);
    if (!effects.empty())
        (isKnown ? **known
                 : SContentCreator::GetInstance(*templateTileStatusEffect, *container,
                                                instantiatedTileStatusEffects))
            .Setup(tile, effects);
    else if (isKnown)
        SContentCreator::RemoveOrDestroyInstance(*known, *container, instantiatedTileStatusEffects);
}

std::vector<WarMark> WarTileStatusEffectsPanel::GetTileStatusEffects(const WarTile& tile) const {
    std::vector<WarMark> effects;
    for (const Sign& sign : signs) {
        const auto effect = std::ranges::find(warTileStatusEffect, sign.type, &WarTileStatusEffect::type);
        if (effect != warTileStatusEffect.end() && sign.isOn(tile))
            effects.push_back(*effect);
    }
    return effects;
}
