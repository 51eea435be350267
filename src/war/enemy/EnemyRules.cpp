#include "war/enemy/EnemyRules.h"

#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/battles/BattleRules.h"
#include "war/battles/WarBattleManager.h"
#include "war/battles/WarDice.h"
#include "war/operations/WarOperationManager.h"
#include "war/tiles/WarTile.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>
#include <optional>

namespace {

using Decision = EnemyRules::Decision;
using Choice = std::optional<Decision>; // nothing where the next rule decides

struct Situation {
    const WarToken& unit;
    const WarTile& tile;
    Ref<WarTile> prey;

    Decision GoTo(const Ref<WarTile>& goal) const { return {unit.GetAvailableActionToTile(*goal)}; }
    // Only where there is a way.
    Choice GoIfPossible(const Ref<WarTile>& goal) const {
        return goal && unit.IsTileMovable(*goal) ? Choice(GoTo(goal)) : std::nullopt;
    }
};

template <typename Test>
Ref<WarTile> FirstOf(const std::vector<Ref<WarTile>>& tiles, Test&& test) {
    const auto found = std::ranges::find_if(tiles, [&](const Ref<WarTile>& tile) { return test(*tile); });
    return found == tiles.end() ? nullptr : *found;
}

bool HasPlayersUnit(const WarTile& tile) {
    return tile.GetCurrentToken() && tile.GetCurrentToken()->IsPlayers();
}

// --- land units

Choice RestWhenExhausted(const Situation& at) {
    return at.unit.IsOrganizationDepleted() ? Choice(at.GoTo(at.unit.GetCurrentWarTile())) : std::nullopt;
}

Choice TakeFreeGround(const Situation& at) {
    const Ref<WarTile> free = FirstOf(at.tile.GetAdjacentTiles(1), [](const WarTile& tile) {
        return !tile.GetCurrentToken() && tile.IsHeldBy(WarAllegiance::Player);
    });
    return free ? Choice(at.GoTo(free)) : std::nullopt;
}

bool IsWorthAttacking(const WarToken& unit, const WarToken& target) {
    const int attack = unit.GetCurrentAttack() + BattleRules::HelpFor(WarAllegiance::Enemy, unit, target);
    const int defence =
        target.GetCurrentDefence() + BattleRules::HelpFor(WarAllegiance::Player, unit, target);
    return defence < attack || WarDice::Roll() < WarConfiguration::Instance()->randomAttackPercentage;
}

Choice FightWhoIsNear(const Situation& at) {
    const std::vector<Ref<WarToken>> near = at.tile.GetAdjacentTokens();
    if (std::ranges::none_of(near, &WarToken::IsPlayers))
        return std::nullopt;
    for (const Ref<WarToken>& target : near) {
        if (!target->IsPlayers() || target->IsInBattle() ||
            !at.unit.IsTileMovable(*target->GetCurrentWarTile()))
            continue;
        if (target->IsOrganizationDepleted() || IsWorthAttacking(at.unit, *target))
            return at.GoTo(target->GetCurrentWarTile());
    }
    return Decision();
}

Choice GoToDefencePoint(const Situation& at) {
    if (at.tile.IsDefencePointTile())
        return std::nullopt;
    return at.GoIfPossible(FirstOf(at.tile.GetAdjacentTiles(1), [](const WarTile& tile) {
        return tile.IsDefencePointTile() && (!tile.GetCurrentToken() || HasPlayersUnit(tile));
    }));
}

// --- ships

Choice StayAtPost(const Situation& at) {
    const bool isPost = at.tile.IsCoastalArtilleryTile() || at.tile.IsDefencePointTile();
    return isPost ? Choice(Decision()) : std::nullopt;
}

// Water beside a battery at sea that the player doesn't hold.
Choice SeekShelter(const Situation& at) {
    for (const Ref<WarTile>& battery : Map().GetCoastalArtilleryTiles()) {
        if (battery->IsHeldBy(WarAllegiance::Player))
            continue;
        if (battery->IsNextTo(at.tile))
            return std::nullopt; // lies there already
        const Ref<WarTile> shelter = FirstOf(battery->GetAdjacentTiles(1), [](const WarTile& tile) {
            return tile.IsSea() && !tile.GetCurrentToken() && tile.IsInCoastalArtilleryRange();
        });
        if (shelter)
            return at.GoIfPossible(shelter);
    }
    return std::nullopt;
}

Choice BreakSupport(const Situation& at) {
    for (const Ref<WarBattle>& battle : Battles().GetCurrentBattles())
        for (const auto* supporters : {&battle->attackersSupporters, &battle->defendersSupporters})
            for (const Ref<WarToken>& supporter : *supporters)
                if (supporter->IsPlayers() && supporter->IsNavalUnit())
                    return at.GoIfPossible(supporter->GetCurrentWarTile());
    return std::nullopt;
}

Choice Hunt(const Situation& at) {
    if (!at.prey)
        return std::nullopt;
    return Decision{at.unit.GetAvailableActionToTile(*at.prey), true};
}

using Rule = Choice (*)(const Situation& at);
constexpr Rule landRules[] = {RestWhenExhausted, TakeFreeGround, FightWhoIsNear, GoToDefencePoint};
constexpr Rule shipRules[] = {StayAtPost, SeekShelter, BreakSupport, Hunt};

template <std::size_t Count>
Decision Decide(const Rule (&rules)[Count], const Situation& at) {
    for (const Rule rule : rules)
        if (const Choice choice = rule(at))
            return *choice;
    return {};
}

} // namespace

EnemyRules::Decision EnemyRules::DecideForLandUnit(const WarToken& unit) {
    return Decide(landRules, {unit, *unit.GetCurrentWarTile(), nullptr});
}

EnemyRules::Decision EnemyRules::DecideForShip(const WarToken& ship, const Ref<WarTile>& prey) {
    return Decide(shipRules, {ship, *ship.GetCurrentWarTile(), prey});
}

EnemyRules::Help EnemyRules::DecideToHelp(const WarToken& unit, const WarBattle& battle,
                                          const std::vector<Ref<WarToken>>& opponents) {
    // The exercise says that neighbours join.
    if (!WarOperationManager::IsTutorial() &&
        WarDice::Roll() < WarConfiguration::Instance()->randomDontSupportPercentage)
        return Help::Stays;
    const bool isEnemyAttacking = battle.attacker->IsEnemys();
    const Ref<WarToken>& friendOfUnit = isEnemyAttacking ? battle.attacker : battle.defender;
    if (unit.IsNavalUnit() ? !unit.GetCurrentWarTile()->IsBeside(*friendOfUnit->GetCurrentWarTile())
                           : battle.attacker->IsNavalUnit())
        return Help::Stays;
    WarBattle expected = battle;
    (isEnemyAttacking ? expected.defendersSupporters : expected.attackersSupporters) = opponents;
    const bool isWon = BattleRules::ExchangeOf(expected).isAttackerWinner == isEnemyAttacking;
    return isWon && (isEnemyAttacking || !unit.IsNavalUnit()) ? Help::IsEnough : Help::Joins;
}

Ref<WarToken> EnemyRules::FindBombTarget(const std::vector<Ref<WarToken>>& fighting) {
    Ref<WarToken> best;
    for (const Ref<WarToken>& spotter : Units().GetWarTokens()) {
        if (!spotter->IsEnemys() || std::ranges::count(fighting, spotter) > 0)
            continue;
        for (const Ref<WarToken>& target : spotter->GetCurrentWarTile()->GetAdjacentTokens())
            if (target->IsBombableByEnemy() && !target->IsInBattle() && !target->IsBombed() &&
                (!best || target->GetCurrentDefence() > best->GetCurrentDefence()))
                best = target;
    }
    return best;
}
