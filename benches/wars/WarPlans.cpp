#include "wars/WarPlans.h"

#include "war/WarManagers.h"
#include "war/operations/WarFlowManager.h"
#include "war/tiles/WarTile.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/WarToken.h"

#include <algorithm>
#include <iterator>

namespace {

using Aims = WarPlan::Aims;
using Commit = WarPlayer::Commit;
using Test = bool (*)(const Commit& commit);

bool IsHelp(const Commit& commit) {
    return commit.action == TileActionType::Support;
}

void FightToward(const std::string& goal, const std::function<bool(const Commit&)>& isAllowed) {
    for (int i = 0; i < 30; ++i) {
        const std::optional<Commit> commit = WarPlayer::BestToward(goal, isAllowed);
        if (!commit)
            return;
        if (commit->mode == "reinforce")
            WarPlayer::Reinforce(goal);
        else
            WarPlayer::Do(*commit);
    }
}

std::function<bool(const Commit&)> AllBut(const std::string& order) {
    return [order](const Commit& commit) {
        return order.empty() || (order == "help" ? !IsHelp(commit) : commit.mode != order);
    };
}

void DoAnyOf(WarPlayer& player, Test isWanted) {
    for (int i = 0; i < 12; ++i) {
        std::vector<Commit> wanted;
        std::ranges::copy_if(WarPlayer::Commits(), std::back_inserter(wanted), isWanted);
        if (wanted.empty())
            return;
        WarPlayer::Do(player.AnyOf(wanted));
    }
}

// --- the plans

void Idle(WarPlayer&, const Aims&) {}

void Random(WarPlayer& player, const Aims&) {
    player.PlayAtRandom();
}

// Goes by the numbers at the units, and has learned in the exercise what a strike does.
void Beginner(WarPlayer& player, const Aims&) {
    DoAnyOf(player, [](const Commit& commit) {
        const Ref<WarToken>& there = commit.tile->GetCurrentToken();
        if (commit.unit && commit.unit->IsInBattle())
            return false;
        const bool looksWeaker =
            there && commit.unit && commit.unit->GetCurrentAttack() > there->GetCurrentDefence();
        return (commit.action == TileActionType::Attack && looksWeaker) || IsHelp(commit) ||
               commit.action == TileActionType::Overrun ||
               (commit.action == TileActionType::Move && commit.tile->IsHeldBy(WarAllegiance::Enemy)) ||
               (commit.mode == "bomb" && there && there->IsInBattle()) || commit.mode == "marine" ||
               commit.mode == "paratrooper";
    });
    if (!War().IsOutOfActionPoints())
        WarPlayer::Reinforce("");
}

void Straight(WarPlayer&, const Aims& aims) {
    FightToward(aims.town, AllBut(aims.without));
}

void Sensible(WarPlayer&, const Aims& aims) {
    const bool isFed = Map().GetTileByName(aims.supply)->IsHeldBy(WarAllegiance::Enemy) &&
                       Map().GetTileByName(aims.town)->IsHeldBy(WarAllegiance::Enemy);
    FightToward(isFed ? aims.supply : aims.town, AllBut(aims.without));
}

void Ships(WarPlayer& player, const Aims&) {
    DoAnyOf(player, [](const Commit& commit) {
        return commit.unit && commit.unit->IsNavalUnit() && !commit.unit->IsInBattle() &&
               (commit.action == TileActionType::Attack || IsHelp(commit));
    });
}

} // namespace

const std::vector<WarPlan>& WarPlan::All() {
    static const std::vector<WarPlan> plans = {
        {"idle", "only ends turns", Idle},
        {"random", "gives any order", Random},
        {"ships", "sends only ships", Ships},
        {"beginner", "strikes what looks weaker", Beginner},
        {"straight", "goes straight at the town", Straight},
        {"sensible", "cuts the town's supply first", Sensible},
    };
    return plans;
}

std::vector<std::string> WarPlan::Orders() {
    return {"bomb", "support", "help", "paratrooper", "marine", "reinforce"};
}
