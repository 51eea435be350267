#include "war/battles/BattleRules.h"

#include "war/tiles/WarTile.h"
#include "war/units/WarToken.h"

#include <algorithm>

namespace {

// Where a beaten unit falls back to: its own ground before the enemy's.
Ref<WarTile> RefugeOf(const WarToken& unit) {
    Ref<WarTile> refuge;
    for (const Ref<WarTile>& tile : unit.GetCurrentWarTile()->GetAdjacentTiles(1)) {
        if (tile->GetCurrentToken())
            continue;
        if (tile->IsHeldBy(unit.GetTokenAllegiance()))
            return tile;
        if (!refuge)
            refuge = tile;
    }
    return refuge;
}

// Where the enemy's bombs turn a battle, the first first.
struct BombingCase {
    bool isSiege;
    bool isEnemyAttacking;
};
constexpr BombingCase bombingCases[] = {{true, false}, {true, true}, {false, true}, {false, false}};

bool Fits(const WarBattle& battle, const BombingCase& wanted) {
    const bool isEnemyAttacking = battle.attacker->IsEnemys();
    const bool isEnemyLosing = BattleRules::ExchangeOf(battle).isAttackerWinner != isEnemyAttacking;
    return (battle.battleType == WarBattleType::Siege) == wanted.isSiege &&
           isEnemyAttacking == wanted.isEnemyAttacking && isEnemyLosing;
}

// The one that adds most to the player's side.
Ref<WarToken> TargetIn(const WarBattle& battle) {
    const bool isPlayerAttacking = battle.attacker->IsPlayers();
    std::vector<Ref<WarToken>> candidates =
        isPlayerAttacking ? battle.attackersSupporters : battle.defendersSupporters;
    const Ref<WarToken> main = isPlayerAttacking ? battle.attacker : battle.defender;
    candidates.insert(candidates.begin(), main);
    std::erase_if(candidates, [](const Ref<WarToken>& unit) { return !unit->IsBombableByEnemy(); });
    const auto worth = [&](const Ref<WarToken>& unit) {
        const int support = BattleRules::SupportValueOf(battle, *unit);
        if (unit != main)
            return support;
        return std::max(support, isPlayerAttacking ? unit->GetCurrentAttack() : unit->GetCurrentDefence());
    };
    const auto best = std::ranges::max_element(candidates, {}, worth);
    return best == candidates.end() ? nullptr : *best;
}

} // namespace

WarBattleType BattleRules::TypeOf(const WarToken& defender) {
    if (defender.IsCity())
        return WarBattleType::Siege;
    return defender.IsNavalUnit() ? WarBattleType::Naval : WarBattleType::Land;
}

int BattleRules::SupportValueOf(const WarBattle& battle, const WarToken& supporter) {
    return battle.battleType == WarBattleType::Naval ? supporter.GetCurrentNavalSupport()
                                                     : supporter.GetCurrentLandSupport();
}

BattleRules::Totals BattleRules::TotalsOf(const WarBattle& battle) {
    Totals totals{battle.attacker->GetCurrentAttack(), battle.defender->GetCurrentDefence()};
    for (const Ref<WarToken>& supporter : battle.attackersSupporters)
        totals.attack += SupportValueOf(battle, *supporter);
    for (const Ref<WarToken>& supporter : battle.defendersSupporters)
        totals.defence += SupportValueOf(battle, *supporter);
    return totals;
}

int BattleRules::HelpFor(WarAllegiance side, const WarToken& unit, const WarToken& target) {
    std::vector<Ref<WarToken>> helpers;
    for (const WarToken* of : {&unit, &target})
        for (const Ref<WarToken>& near : of->GetCurrentWarTile()->GetAdjacentTokens())
            if (near.Get() != &unit && near.Get() != &target && near->GetTokenAllegiance() == side &&
                near->CanSupport() && std::ranges::count(helpers, near) == 0)
                helpers.push_back(near);
    int help = 0;
    for (const Ref<WarToken>& helper : helpers)
        help += target.IsNavalUnit() ? helper->GetCurrentNavalSupport() : helper->GetCurrentLandSupport();
    return help;
}

BattleRules::Exchange BattleRules::ExchangeOf(const WarBattle& battle) {
    const auto [attack, defence] = TotalsOf(battle);
    if (attack > defence)
        return {true, attack - defence};
    return {false, std::max(1, defence - attack)};
}

BattleRules::Result BattleRules::Resolve(const WarBattle& battle) {
    const Exchange exchange = ExchangeOf(battle);
    const int attackerLeft =
        battle.attacker->GetRemainingOrganization() - (exchange.isAttackerWinner ? 0 : exchange.damage);
    const int defenderLeft =
        battle.defender->GetRemainingOrganization() - (exchange.isAttackerWinner ? exchange.damage : 0);
    if (attackerLeft <= 0)
        return {exchange, Outcome::AttackerSpent, nullptr};
    if (defenderLeft > 0)
        return {exchange, Outcome::GoesOn, nullptr};
    if (battle.battleType == WarBattleType::Siege)
        return {exchange, Outcome::CityTaken, nullptr};
    const Ref<WarTile> refuge = battle.defender->IsNavalUnit() ? nullptr : RefugeOf(*battle.defender);
    return {exchange, refuge ? Outcome::DefenderFallsBack : Outcome::DefenderDies, refuge};
}

Ref<WarToken> BattleRules::FindBombTarget(const std::vector<Ref<WarBattle>>& battles) {
    for (const BombingCase& wanted : bombingCases)
        for (const Ref<WarBattle>& battle : battles)
            if (const Ref<WarToken> target = Fits(*battle, wanted) ? TargetIn(*battle) : nullptr)
                return target;
    return nullptr;
}
