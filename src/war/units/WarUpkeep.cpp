#include "war/units/WarUpkeep.h"

#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/battles/WarBattleManager.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarScreen.h"
#include "war/units/WarTokenManager.h"

namespace {

using Effect = WarTokenStatusEffectType;

void Heal() {
    const Ref<WarConfiguration>& configuration = WarConfiguration::Instance();
    for (const Ref<WarToken>& unit : Units().GetWarTokens())
        if (unit->IsFortified())
            unit->HealDamage(configuration->fortifyHealAmount);
    for (const Ref<WarToken>& unit : Units().GetWarTokens())
        if (!unit->IsInBattle() && unit->IsSupplied())
            unit->HealDamage(configuration->supplyHealAmount);
}

// A main unit that goes down loses its battle to the other one.
void Hit(WarToken& unit) {
    const int damage = WarConfiguration::Instance()->coastalArtilleryDamageAmount;
    const Ref<WarBattle> battle = unit.IsMainUnitInBattle() ? unit.GetCurrentBattle() : nullptr;
    if (battle && unit.IsUnitDeadAfterDamage(damage))
        Battles().DestroyTokenInBattle(battle,
                                       unit.IsAttackerInBattle() ? battle->defender : battle->attacker);
    else
        unit.TakeDamage(damage);
}

Sequence FireBatteries(WarRun& run) {
    std::vector<Ref<WarToken>> targets = Units().GetWarTokens();
    std::erase_if(targets,
                  [](const Ref<WarToken>& unit) { return !unit->Has(Effect::CoastalArtilleryFire); });
    for (const Ref<WarToken>& unit : targets) {
        if (!unit || unit->IsDead())
            continue;
        WarScreen::LookAt(unit->GetCurrentWarTile());
        Hit(*unit);
        co_await run.LetSee(Units().tokenAIWaitTime);
    }
}

void EndEffectsOfTurn() {
    for (const Ref<WarToken>& unit : Units().GetWarTokens()) {
        if (!unit->IsInBattle())
            unit->RemoveTokenStatusEffect(Effect::MovementLocked);
        unit->RemoveTokenStatusEffect(Effect::Bombed);
        unit->RemoveTokenStatusEffect(Effect::AirSupported);
    }
    Units().Enemy().MarkBombedAgain();
}

} // namespace

Sequence WarUpkeep::EvaluateAllTokens(WarRun& run) {
    Heal();
    co_await FireBatteries(run);
    EndEffectsOfTurn();
}
