#include "war/battles/WarBattleManager.h"

#include "platform/scene/Description.h"
#include "platform/scene/Transform.h"
#include "util/Managers.h"
#include "war/WarManagers.h"
#include "war/battles/BattleRules.h"
#include "war/enemy/EnemyTurn.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTile.h"
#include "war/units/UnitActions.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>

static const ComponentClass<WarBattleManager> registration;
static const ManagerClass<WarBattleManager> slot;

namespace {

using Effect = WarTokenStatusEffectType;

// A battle holds whoever fights on land. Ships may always sail off.
void Hold(WarToken& unit) {
    if (!unit.IsNavalUnit())
        unit.AddTokenStatusEffect(Effect::MovementLocked);
}

void Release(WarToken& unit) {
    if (!unit.IsBombed() && !unit.IsFortified() && !unit.IsHeldByMountains())
        unit.RemoveTokenStatusEffect(Effect::MovementLocked);
}

bool AreFacingEachOther(const Ref<WarToken>& attacker, const Ref<WarToken>& defender) {
    return attacker && defender && !attacker->IsDead() && !defender->IsDead() &&
           !attacker->IsFriendlyTo(*defender) &&
           attacker->GetCurrentWarTile()->IsNextTo(*defender->GetCurrentWarTile());
}

std::vector<std::string> GuidsOf(const std::vector<Ref<WarToken>>& units) {
    std::vector<std::string> guids;
    for (const Ref<WarToken>& unit : units)
        guids.push_back(unit->GetCurrentGuid());
    return guids;
}

} // namespace

void WarBattleManager::Describe(Description<WarBattleManager>& description) {
    description.Fields<&WarBattleManager::battleStartDelay, &WarBattleManager::retreatDelay,
                       &WarBattleManager::battleEvaluationDelay>();
}

// --- set-up and saves

void WarBattleManager::Setup() {
    for (const Ref<WarBattle>& battle : currentBattles)
        WarScreen::RemoveBattle(battle);
    currentBattles.clear();
    hoveredBattle = nullptr;
}

void WarBattleManager::SetupFromSaveData(const std::vector<WarSaveData::WarBattleSaveData>& saved) {
    Setup();
    for (const WarSaveData::WarBattleSaveData& record : saved) {
        const Ref<WarToken> attacker = Units().FindToken(record.attackerGuid);
        const Ref<WarToken> defender = Units().FindToken(record.defenderGuid);
        if (!AreFacingEachOther(attacker, defender) || attacker->IsInBattle() || defender->IsInBattle())
            continue;
        const Ref<WarBattle> battle = Begin(attacker, defender);
        for (const bool isForAttacker : {true, false})
            for (const std::string& guid :
                 isForAttacker ? record.attackersSupportersGuid : record.defendersSupportersGuid)
                if (const Ref<WarToken> supporter = Units().FindToken(guid);
                    supporter && !supporter->IsInBattle())
                    Support(battle, supporter, isForAttacker, false);
    }
}

WarSaveData::WarBattleSaveData WarBattleManager::GetWarBattleSaveData(const WarBattle& battle) {
    return {.battleType = battle.battleType,
            .attackerGuid = battle.attacker->GetCurrentGuid(),
            .defenderGuid = battle.defender->GetCurrentGuid(),
            .attackersSupportersGuid = GuidsOf(battle.attackersSupporters),
            .defendersSupportersGuid = GuidsOf(battle.defendersSupporters)};
}

std::vector<Ref<WarBattle>> WarBattleManager::GetCurrentBattles() const {
    std::vector<Ref<WarBattle>> ongoing;
    std::ranges::copy_if(currentBattles, std::back_inserter(ongoing),
                         [](const Ref<WarBattle>& battle) { return !battle->isBattleOver; });
    return ongoing;
}

void WarBattleManager::RemoveEndedBattles() {
    std::erase_if(currentBattles, [](const Ref<WarBattle>& battle) { return battle->isBattleOver; });
}

std::vector<Ref<WarToken>> WarBattleManager::GetAllTokensIncludedInCurrentBattles() const {
    std::vector<Ref<WarToken>> included;
    for (const Ref<WarBattle>& battle : currentBattles) {
        const std::vector<Ref<WarToken>> units = battle->Units();
        included.insert(included.end(), units.begin(), units.end());
    }
    return included;
}

// --- beginning and joining

void WarBattleManager::StartBattle(const Ref<WarToken>& attacker, const Ref<WarToken>& defender,
                                   bool shouldSpendActionPoints) {
    if (War().IsDisplayingEnemyMoves())
        WarScreen::LookAt(defender->GetCurrentWarTile());
    if (War().IsWarFlowPaused())
        FightAfterStory(War().Run(), attacker, defender, shouldSpendActionPoints);
    else
        Fight(attacker, defender, shouldSpendActionPoints);
}

Sequence WarBattleManager::FightAfterStory(WarRun&, Ref<WarToken> attacker, Ref<WarToken> defender,
                                           bool shouldSpendActionPoints) {
    co_await Until([] { return !War().IsWarFlowPaused(); });
    Battles().Fight(attacker, defender, shouldSpendActionPoints);
}

void WarBattleManager::Fight(const Ref<WarToken>& attacker, const Ref<WarToken>& defender,
                             bool shouldSpendActionPoints) {
    if (!AreFacingEachOther(attacker, defender))
        return;
    const Ref<WarBattle> battle = Begin(attacker, defender);
    if (!War().IsDisplayingEnemyMoves())
        SetHoveredBattle(battle);                      // its card is unfolded until something else is chosen
    WarScreen::Play(WarScreen::Sound::War_UnitAttack); // battles that come back with a save are silent
    EnemyTurn::SendHelp(battle);
    if (attacker->IsPlayers() && shouldSpendActionPoints)
        War().SpendActionPoints(1);
    attacker->GetCurrentWarTile()->Events().OnBattleStarted(*attacker->GetCurrentWarTile());
    defender->GetCurrentWarTile()->Events().OnBattleStarted(*defender->GetCurrentWarTile());
}

Ref<WarBattle> WarBattleManager::Begin(const Ref<WarToken>& attacker, const Ref<WarToken>& defender) {
    UnitActions::LeaveBattle(*defender); // a supporter that is attacked fights for itself
    const Ref<WarBattle> battle = MakeShared<WarBattle>();
    battle->battleType = BattleRules::TypeOf(*defender);
    battle->attacker = attacker;
    battle->defender = defender;
    currentBattles.push_back(battle);
    attacker->SetCurrentBattle(battle);
    defender->SetCurrentBattle(battle);
    Hold(*attacker);
    Hold(*defender);
    attacker->RemoveTokenStatusEffect(Effect::Fortify);

    attacker->LookAtPosition(defender->Transform().Position());
    defender->LookAtPosition(attacker->Transform().Position());
    attacker->PlayTokenAnimation(TokenAnimationType::InitiateBattle);
    WarScreen::GoodNews(attacker, "Attacking!");
    WarScreen::GoodNews(defender, "Defending!");
    WarScreen::ShowBattle(battle);
    UpdateAllBattleStats();
    return battle;
}

void WarBattleManager::Support(const Ref<WarBattle>& battle, const Ref<WarToken>& supporter,
                               bool isForAttacker, bool shouldSpendActionPoints) {
    (isForAttacker ? battle->attackersSupporters : battle->defendersSupporters).push_back(supporter);
    supporter->SetCurrentBattle(battle);
    supporter->LookAtPosition((isForAttacker ? battle->defender : battle->attacker)->Transform().Position());
    WarScreen::GoodNews(supporter, "Supporting!");
    Hold(*supporter);
    supporter->RemoveTokenStatusEffect(Effect::Fortify);
    if (supporter->IsPlayers() && shouldSpendActionPoints)
        War().SpendActionPoints(1);
    UpdateAllBattleStats();
}

// --- leaving and ending

void WarBattleManager::RemoveSupporterFromBattle(const Ref<WarBattle>& battle,
                                                 const Ref<WarToken>& supporter) {
    std::erase(battle->attackersSupporters, supporter);
    std::erase(battle->defendersSupporters, supporter);
    supporter->SetCurrentBattle(nullptr);
    Hold(*supporter);
    supporter->RemoveTokenStatusEffect(Effect::Fortify);
    UpdateAllBattleStats();
}

void WarBattleManager::EndBattle(const Ref<WarBattle>& battle) {
    battle->isBattleOver = true;
    WarScreen::RemoveBattle(battle);
    for (const Ref<WarToken>& unit : battle->Units()) {
        if (!unit || (unit->IsInBattle() && unit->GetCurrentBattle() != battle))
            continue;
        unit->SetCurrentBattle(nullptr);
        Release(*unit);
    }
    UpdateAllBattleStats();
    WarScreen::RefreshCities();
}

void WarBattleManager::DestroyTokenInBattle(const Ref<WarBattle>& battle, const Ref<WarToken>& winner) {
    const Ref<WarToken> loser = winner == battle->attacker ? battle->defender : battle->attacker;
    const Ref<WarTile> tile = loser->GetCurrentWarTile();
    loser->Kill(true);
    if (winner != battle->attacker)
        return;
    UnitActions::Move(*winner, tile, true, TokenAnimationType::BattleWin);
    WarScreen::Play(winner->IsPlayers() ? WarScreen::Sound::War_UnitMovePlayer
                                        : WarScreen::Sound::War_UnitMove);
    EndBattle(battle);
}

// --- what is shown

void WarBattleManager::UpdateAllBattleStats() {
    Units().SetAllTokenActions();
    const std::vector<Ref<WarBattle>> ongoing = GetCurrentBattles();
    for (const Ref<WarBattle>& battle : ongoing) {
        const auto [attack, defence] = BattleRules::TotalsOf(*battle);
        battle->totalAttack = attack;
        battle->totalDefence = defence;
    }
    WarScreen::RefreshBattles();
}

void WarBattleManager::SetHoveredBattle(const Ref<WarBattle>& battle) {
    if (hoveredBattle == battle)
        return;
    hoveredBattle = battle;
    WarScreen::HoverBattle(battle);
}

// A ship may still be on its way there.
glm::vec3 WarBattleManager::GetBattleCenterPosition(const WarBattle& battle) const {
    const glm::vec3 defender = battle.defender->GetCurrentWarTile()->GetTilePosition();
    const glm::vec3 attacker = battle.attacker->GetCurrentWarTile()->GetTilePosition();
    return battle.defender->IsCity() ? defender : (attacker + defender) * 0.5f;
}
