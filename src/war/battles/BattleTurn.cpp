#include "war/battles/BattleTurn.h"

#include "war/WarManagers.h"
#include "war/battles/BattleRules.h"
#include "war/battles/WarBattleManager.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTile.h"
#include "war/units/UnitActions.h"

namespace {

using Outcome = BattleRules::Outcome;
using Sound = WarScreen::Sound;

void ShowExchange(const WarBattle& battle, const BattleRules::Exchange& exchange) {
    battle.attacker->PlayTokenAnimation(exchange.isAttackerWinner ? TokenAnimationType::DealDamage
                                                                  : TokenAnimationType::TakeDamage);
    battle.defender->PlayTokenAnimation(exchange.isAttackerWinner ? TokenAnimationType::TakeDamage
                                                                  : TokenAnimationType::DealDamage);
    WarScreen::Play(Sound::War_UnitStrike);
}

void FallBack(WarToken& unit, const Ref<WarTile>& refuge) {
    unit.SetCurrentBattle(nullptr);
    UnitActions::Move(unit, refuge, true, TokenAnimationType::BattleLoss);
    WarScreen::Play(Sound::War_UnitMove);
}

void TakeCity(const WarBattle& battle) {
    const WarAllegiance side = battle.attacker->GetTokenAllegiance();
    battle.defender->SetTokenAllegiance(side);
    battle.defender->GetCurrentWarTile()->SetTileAllegiance(side, true);
}

void MoveIn(const WarBattle& battle, const Ref<WarTile>& tile) {
    if (!battle.attacker || battle.attacker->IsDead() || tile->GetCurrentToken())
        return; // the story has interfered
    UnitActions::Move(*battle.attacker, tile, true, TokenAnimationType::BattleWin);
    WarScreen::Play(battle.attacker->IsPlayers() ? Sound::War_FriendlyUnitTakeTerritory
                                                 : Sound::War_EnemyUnitTakeTerritory);
    if (!battle.defender || battle.defender->IsNavalUnit())
        return; // that has sunk, and said so
    if (battle.defender->IsDead())
        WarScreen::BadNews(battle.defender, "Overrun!");
    else
        WarScreen::GoodNews(battle.defender, "Fleeing!");
}

// The banner and notes lie over the upper part of the map: whoever stands farther up comes to the middle.
void LookAt(const WarBattle& battle) {
    const Ref<WarTile> attackers = battle.attacker->GetCurrentWarTile();
    const Ref<WarTile> defenders = battle.defender->GetCurrentWarTile();
    const bool isDefenderAbove = defenders->GetTilePosition().z > attackers->GetTilePosition().z;
    WarScreen::LookAt(isDefenderAbove ? defenders : attackers);
}

Sequence EvaluateBattle(WarRun& run, Ref<WarBattle> battle) {
    LookAt(*battle);
    co_await run.LetSee(Battles().battleStartDelay);
    if (battle->isBattleOver)
        co_return;
    const BattleRules::Result result = BattleRules::Resolve(*battle);
    const Ref<WarTile> tile = battle->defender->GetCurrentWarTile();
    ShowExchange(*battle, result.exchange);
    (result.exchange.isAttackerWinner ? battle->defender : battle->attacker)
        ->TakeDamage(result.exchange.damage);
    if (result.outcome == Outcome::GoesOn)
        co_return;
    if (result.outcome == Outcome::CityTaken)
        TakeCity(*battle);
    if (result.outcome == Outcome::DefenderFallsBack)
        FallBack(*battle->defender, result.refuge);
    if (result.outcome == Outcome::DefenderDies)
        battle->defender->Kill(true);
    if (result.outcome == Outcome::DefenderFallsBack || result.outcome == Outcome::DefenderDies) {
        co_await run.LetSee(Battles().retreatDelay);
        MoveIn(*battle, tile);
    }
    Battles().EndBattle(battle);
}

} // namespace

Sequence BattleTurn::EvaluateAllBattles(WarRun& run) {
    const std::vector<Ref<WarBattle>> all = Battles().AllBattles();
    for (const Ref<WarBattle>& battle : all) {
        if (battle->isBattleOver)
            continue;
        co_await EvaluateBattle(run, battle);
        co_await run.LetSee(Battles().battleEvaluationDelay);
    }
    Battles().RemoveEndedBattles();
    Battles().UpdateAllBattleStats();
}
