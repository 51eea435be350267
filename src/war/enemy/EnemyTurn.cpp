#include "war/enemy/EnemyTurn.h"

#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/battles/BattleRules.h"
#include "war/battles/WarBattleManager.h"
#include "war/enemy/EnemyRules.h"
#include "war/operations/WarFlowManager.h"
#include "war/tiles/WarTile.h"
#include "war/units/UnitActions.h"
#include "war/units/UnitOffers.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>

namespace {

struct EnemyTokenAction {
    Ref<WarToken> unit;
    Ref<WarTile> goal;
};

EnemyRules::Decision DecideFor(const WarToken& unit) {
    if (!unit.IsNavalUnit())
        return EnemyRules::DecideForLandUnit(unit);
    const EnemyRules::Decision decision =
        EnemyRules::DecideForShip(unit, Units().Enemy().NextNavyAttackTarget());
    if (decision.isPreyGivenUp)
        Units().Enemy().GiveUpNavyAttackTarget();
    return decision;
}

std::vector<EnemyTokenAction> PlanMoves(const std::vector<Ref<WarToken>>& fighting) {
    std::vector<EnemyTokenAction> plan;
    for (const Ref<WarToken>& unit : Units().GetWarTokens()) {
        if (!unit->IsEnemys() || unit->IsCity() || std::ranges::count(fighting, unit) > 0)
            continue;
        const EnemyRules::Decision decision = DecideFor(*unit);
        if (decision.action.actionType != TokenActionType::None)
            plan.push_back({unit, decision.action.tile});
    }
    return plan;
}

// Whoever stands next to one of the two, also across a shore.
std::vector<Ref<WarToken>> UnitsBeside(const WarBattle& battle, WarAllegiance side) {
    std::vector<Ref<WarToken>> units;
    for (const Ref<WarToken>& main : {battle.attacker, battle.defender})
        for (const Ref<WarToken>& unit : main->GetCurrentWarTile()->GetAllAdjacentTokens())
            if (unit->GetTokenAllegiance() == side && unit->CanSupport() &&
                std::ranges::count(units, unit) == 0)
                units.push_back(unit);
    return units;
}

void SortBySupport(std::vector<Ref<WarToken>>& units, const WarBattle& battle) {
    const int direction = WarConfiguration::Instance()->autoSupportPickHighestFirst ? -1 : 1;
    std::ranges::stable_sort(units, {}, [&](const Ref<WarToken>& unit) {
        return direction * BattleRules::SupportValueOf(battle, *unit);
    });
}

void Join(WarToken& unit, const WarBattle& battle) {
    const Ref<WarTile>& attackers = battle.attacker->GetCurrentWarTile();
    const bool isBesideAttacker = unit.GetCurrentWarTile()->IsBeside(*attackers);
    const WarToken::TokenAction action =
        unit.GetAvailableActionToTile(*(isBesideAttacker ? attackers : battle.defender->GetCurrentWarTile()));
    if (UnitOffers::IsSupport(action.actionType))
        unit.ExecuteAction(action);
}

Sequence Bomb(WarRun& run, Ref<WarToken> target) {
    if (!target)
        co_return;
    War().OnEnemyBombFell();
    Units().Enemy().AddBombed(*target);
    UnitActions::Bomb(*target);
    co_await run.LetSee(Units().strikeWaitTime);
}

} // namespace

Sequence EnemyTurn::MoveUnits(WarRun& run, std::vector<Ref<WarToken>> fighting) {
    if (War().CanEnemyBomb())
        co_await Bomb(run, EnemyRules::FindBombTarget(fighting));
    const std::vector<EnemyTokenAction> plan = PlanMoves(fighting);
    for (const EnemyTokenAction& planned : plan) {
        if (!planned.unit || planned.unit->IsDead())
            continue;
        // The board may have changed meanwhile.
        const WarToken::TokenAction action = planned.unit->GetAvailableActionToTile(*planned.goal);
        if (action.actionType == TokenActionType::None)
            continue;
        planned.unit->ExecuteAction(action);
        co_await run.LetSee(Units().tokenAIWaitTime);
    }
}

void EnemyTurn::SendHelp(const Ref<WarBattle>& battle) {
    const std::vector<Ref<WarToken>> opponents = UnitsBeside(*battle, WarAllegiance::Player);
    std::vector<Ref<WarToken>> helpers = UnitsBeside(*battle, WarAllegiance::Enemy);
    SortBySupport(helpers, *battle);
    for (const Ref<WarToken>& helper : helpers) {
        const EnemyRules::Help help = EnemyRules::DecideToHelp(*helper, *battle, opponents);
        if (help == EnemyRules::Help::IsEnough)
            return;
        if (help == EnemyRules::Help::Joins)
            Join(*helper, *battle);
    }
}

Sequence EnemyTurn::BombBattles(WarRun& run) {
    if (War().CanEnemyBomb())
        co_await Bomb(run, BattleRules::FindBombTarget(Battles().GetCurrentBattles()));
}
