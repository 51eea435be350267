#include "war/units/UnitValues.h"

#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/operations/WarFlowManager.h"
#include "war/units/WarToken.h"

#include <cstddef>

namespace {

using Effect = WarTokenStatusEffectType;
using TileEffect = WarTileStatEffectsData::WarTileEffect;

constexpr int scriptedChange = 2; // of an increased or decreased value

// Where a value comes from, and what changes it.
struct Source {
    int WarUnitTypeData::*ofType;
    int TileEffect::*ofTile;
    Effect increased;
    Effect decreased;
};
constexpr Source sources[] = {
    {&WarUnitTypeData::attack, &TileEffect::attackModifier, Effect::IncreasedAttack, Effect::DecreasedAttack},
    {&WarUnitTypeData::defence, &TileEffect::defenceModifier, Effect::IncreasedDefence,
     Effect::DecreasedDefence},
    {&WarUnitTypeData::landSupport, &TileEffect::landSupportModifier, Effect::IncreasedLandSupport,
     Effect::DecreasedLandSupport},
    {&WarUnitTypeData::navalSupport, &TileEffect::navalSupportModifier, Effect::IncreasedNavalSupport,
     Effect::DecreasedNavalSupport},
};

const Source& SourceOf(UnitValue value) {
    return sources[static_cast<std::size_t>(value)];
}

int ShelterOf(const WarToken& unit) {
    if (unit.IsCity() && unit.IsSupplied())
        return WarConfiguration::Instance()->supplyDefenceModifier;
    return unit.IsFortified() ? WarConfiguration::Instance()->fortifyDefenceModifier : 0;
}

int ScriptedChangeOf(const WarToken& unit, const Source& source) {
    if (unit.Has(source.increased))
        return scriptedChange;
    return unit.Has(source.decreased) ? -scriptedChange : 0;
}

int TileModifierOf(const WarToken& unit, const Source& source) {
    int modifier = 0;
    for (const TileEffect* effect : unit.GetCurrentTileEffects())
        modifier += effect->*source.ofTile;
    return modifier;
}

} // namespace

int UnitValues::Of(const WarToken& unit, UnitValue value) {
    return unit.Type().*SourceOf(value).ofType + ModifierOf(unit, value);
}

int UnitValues::ModifierOf(const WarToken& unit, UnitValue value) {
    const Source& source = SourceOf(value);
    if (unit.IsBombed())
        return -(unit.Type().*source.ofType);
    int modifier = ScriptedChangeOf(unit, source) + TileModifierOf(unit, source);
    if (unit.IsAirSupported())
        modifier += War().GetPlayerAirSupportValue();
    if (value == UnitValue::Attack && unit.IsHinderedByMountains())
        modifier += WarConfiguration::Instance()->crossingAttackPenalty;
    if (value == UnitValue::Defence)
        modifier += ShelterOf(unit);
    return modifier;
}
