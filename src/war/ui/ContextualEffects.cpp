#include "war/ui/ContextualEffects.h"

#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/operations/WarFlowManager.h"
#include "war/tiles/WarTile.h"
#include "war/ui/WarNumber.h"
#include "war/units/WarToken.h"

namespace {

using Effect = ContextualEffects::Effect;
using TileEffect = WarTileStatEffectsData::WarTileEffect;

constexpr const char* attack = R"(<sprite name="attack">)";
constexpr const char* defence = R"(<sprite name="defence">)";
constexpr const char* support = R"(<sprite name="support">)";
constexpr const char* organizationPerTurn = R"(<sprite name="organization"> per turn)";

struct Line {
    int value;
    std::string what;
};

// Without what changes nothing.
std::string Describe(const std::vector<Line>& lines) {
    std::string text;
    for (const auto& [value, what] : lines)
        if (value != 0)
            text += (text.empty() ? "" : "\n") + WarNumber::WithSign(value) + " " + what;
    return text;
}

const WarConfiguration& Configuration() {
    return *WarConfiguration::Instance();
}

// It heals nobody who fights.
void AddSupply(const WarToken& unit, std::vector<Effect>& effects) {
    const int protection = unit.IsCity() && !unit.IsBombed() ? Configuration().supplyDefenceModifier : 0;
    const int healing = unit.IsInBattle() ? 0 : Configuration().supplyHealAmount;
    if (const std::string text = Describe({{protection, defence}, {healing, organizationPerTurn}});
        !text.empty())
        effects.push_back({"Supplied", text});
}

std::string AirSupport() {
    const int value = War().GetPlayerAirSupportValue();
    std::string text = "Air supported for 1 turn";
    for (const char* what : {attack, defence, support})
        text += "\n+" + std::to_string(value) + " " + what;
    return text;
}

Effect OfGround(const WarTileStatEffectsData& ground, const TileEffect& effect) {
    return {ground.effectName, Describe({{effect.attackModifier, attack},
                                         {effect.defenceModifier, defence},
                                         {effect.landSupportModifier, std::string("Land ") + support},
                                         {effect.navalSupportModifier, std::string("Naval ") + support}})};
}

} // namespace

std::vector<Effect> ContextualEffects::Of(const WarToken& unit) {
    std::vector<Effect> effects;
    if (unit.IsSupplied())
        AddSupply(unit, effects);
    if (unit.IsFortified())
        effects.push_back(
            {"Fortified", Describe({{Configuration().fortifyDefenceModifier, defence},
                                    {Configuration().fortifyHealAmount, organizationPerTurn}})});
    if (unit.IsBombed())
        effects.push_back(
            {"Bombed", std::string("Disabled for 1 turn\nRemoved ") + attack + defence + support});
    if (unit.IsAirSupported())
        effects.push_back({"Air Supported", AirSupport()});
    if (unit.GetCurrentWarTile()->IsInAntiAirProtection())
        effects.push_back({"Anti-Air Protected", "Protected from air strikes"});
    if (unit.IsNavalUnit() && unit.Has(WarTokenStatusEffectType::CoastalArtilleryFire))
        effects.push_back({"Under Coastal Artillery Fire",
                           Describe({{-Configuration().coastalArtilleryDamageAmount, organizationPerTurn}})});
    if (unit.IsHinderedByMountains())
        effects.push_back({"Mountain Crossing", Describe({{Configuration().crossingAttackPenalty, attack}})});
    for (const WarTileStatEffectsData* ground : unit.GetCurrentWarTile()->StatEffects())
        if (const TileEffect* effect = ground->GetWarTileEffect(unit.Type()))
            effects.push_back(OfGround(*ground, *effect));
    return effects;
}
