#include "support/WarPlayer.h"

#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/battles/BattleRules.h"
#include "war/battles/WarBattleManager.h"
#include "war/operations/WarFlowManager.h"
#include "war/tiles/WarTile.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>
#include <map>

namespace {

constexpr const char* landTypes[] = {"Army_Tanks", "Dovrek_Rifles", "Army_Infantry"};

struct Mode {
    const char* name;
    void (WarTokenManager::*toggle)(bool state);
    TileActionType action;
    bool (*isReady)();
};
const Mode modes[] = {
    {"bomb", &WarTokenManager::ToggleBombingMode, TileActionType::Bomb,
     [] { return War().CanPlayerAirStrike() && War().CurrentAirStrikeCooldown() == 0; }},
    {"support", &WarTokenManager::ToggleAirSupportMode, TileActionType::AirSupport,
     [] { return War().CanPlayerAirSupport() && War().CurrentAirSupportCooldown() == 0; }},
    {"paratrooper", &WarTokenManager::ToggleParatrooperMode, TileActionType::DeployParatrooper,
     [] { return War().GetWarPlayerActionsValues().paratrooperCount > 0; }},
    {"marine", &WarTokenManager::ToggleNavalInvasionMode, TileActionType::DeployMarine,
     [] { return War().GetWarPlayerActionsValues().marineCount > 0; }},
};

int StepsBetween(const WarTile& from, const WarTile& to) {
    std::map<const WarTile*, int> steps = {{&to, 0}};
    std::vector<const WarTile*> next = {&to};
    for (std::size_t i = 0; i < next.size(); ++i)
        for (const Ref<WarTile>& tile : next[i]->GetAdjacentTiles(1))
            if (steps.emplace(tile.Get(), steps[next[i]] + 1).second)
                next.push_back(tile.Get());
    const auto found = steps.find(&from);
    return found == steps.end() ? 99 : found->second;
}

double WorthOfAttack(const WarToken& unit, const WarToken& target, int away) {
    const int help = std::min(BattleRules::HelpFor(WarAllegiance::Player, unit, target),
                              (War().GetCurrentActionPoints() - 1) * 2);
    const double margin = unit.GetCurrentAttack() + help - target.GetCurrentDefence() -
                          0.6 * BattleRules::HelpFor(WarAllegiance::Enemy, unit, target);
    if (margin <= 0)
        return 0;
    return unit.IsNavalUnit() ? 6 + margin : 4 + margin + (target.IsCity() ? 3 : 0) - 0.3 * away;
}

double WorthOfSupport(const WarToken& target) {
    const WarBattle& battle = *target.GetCurrentBattle();
    const auto [isAttackerWinner, damage] = BattleRules::ExchangeOf(battle);
    if (isAttackerWinner != battle.attacker->IsPlayers())
        return 6;
    return damage < 3 ? 1.5 : 0;
}

bool IsFightingOnShore(const WarTile& water) {
    return std::ranges::any_of(water.GetAdjacentTilesOfType(TileType::Land, 1), [](const Ref<WarTile>& land) {
        return static_cast<bool>(land->GetCurrentBattle());
    });
}

double WorthOfSailing(const WarTile& from, const WarTile& to) {
    const auto isNarrows = [](const WarTile& tile) { return tile.TileName().ends_with("Narrows"); };
    if (isNarrows(to) && !isNarrows(from))
        return 1.5;
    return IsFightingOnShore(to) && !IsFightingOnShore(from) ? 1.2 : 0;
}

double WorthOf(const WarPlayer::Commit& commit, const WarTile& goal) {
    const WarTile& tile = *commit.tile;
    const Ref<WarToken>& there = tile.GetCurrentToken();
    const int away = StepsBetween(tile, goal);
    if (commit.unit && commit.unit->IsNavalUnit() && commit.unit->IsInBattle())
        return 0;
    switch (commit.action) {
    case TileActionType::Attack:
        return WorthOfAttack(*commit.unit, *there, away);
    case TileActionType::Overrun:
        return 12;
    case TileActionType::Support:
        return WorthOfSupport(*there);
    case TileActionType::Move: {
        const WarTile& from = *commit.unit->GetCurrentWarTile();
        if (commit.unit->IsNavalUnit())
            return WorthOfSailing(from, tile);
        const int gain = StepsBetween(from, goal) - away;
        const bool isHoldingLine = from.IsBorderTile() && from.IsSupplied();
        return (tile.IsHeldBy(WarAllegiance::Enemy) ? 2 + 1.2 * gain : 0.8 * gain) -
               (isHoldingLine ? 0.5 : 0);
    }
    case TileActionType::Fortify:
        return std::ranges::any_of(tile.GetAdjacentTokens(), &WarToken::IsEnemys) ? 0.6 : 0;
    case TileActionType::Bomb:
        return there ? 3 + (there->IsCity() ? 4 : 0) - 0.2 * away + (there->IsInBattle() ? 2 : 0) : 0;
    case TileActionType::AirSupport:
        return there->IsInBattle() ? 3 : 0;
    case TileActionType::DeployParatrooper:
        return 3 + (!tile.GetCurrentSupplyLines().empty() && tile.IsHeldBy(WarAllegiance::Enemy) ? 2 : 0);
    case TileActionType::DeployMarine:
        return 5 - 0.5 * away;
    default:
        return 0;
    }
}

// All that find room cost one point together.
double WorthOfReinforcements() {
    const auto isFree = [](const char* type) {
        return WarConfiguration::Instance()->FindUnitType(type)->UnitTotalCount() > 0;
    };
    if (std::ranges::none_of(landTypes, isFree))
        return 0;
    const auto room = std::ranges::count_if(Map().GetEnabledTiles(), [](const Ref<WarTile>& tile) {
        return tile->IsLand() && tile->IsReinforcementTile() && tile->IsHeldBy(WarAllegiance::Player) &&
               !tile->GetCurrentToken();
    });
    return room >= 2 ? 5 : static_cast<double>(room);
}

} // namespace

std::vector<WarPlayer::Commit> WarPlayer::Commits() {
    std::vector<Commit> commits;
    if (War().IsOutOfActionPoints() || War().IsShowingEndWarFragmentButton())
        return commits;
    Units().DeselectAllTokens();
    for (const Ref<WarToken>& unit : Units().GetWarTokens())
        if (unit->IsSelectable())
            for (const WarToken::TokenAction& action : unit->GetAvailableActions()) {
                Units().SelectToken(unit);
                commits.push_back({"", unit, action.tile, action.tile->GetTileActionType()});
            }
    Units().DeselectAllTokens();
    for (const Mode& mode : modes) {
        if (!mode.isReady())
            continue;
        (Units().*mode.toggle)(true);
        for (const Ref<WarTile>& tile : Map().GetEnabledTiles())
            if (tile->GetTileActionType() == mode.action)
                commits.push_back({mode.name, nullptr, tile, mode.action});
        (Units().*mode.toggle)(false);
    }
    return commits;
}

void WarPlayer::Do(const Commit& commit) {
    Units().DeselectAllTokens();
    if (commit.unit)
        Units().SelectToken(commit.unit);
    const auto mode =
        std::ranges::find(modes, commit.mode, [](const Mode& one) { return std::string(one.name); });
    if (mode != std::end(modes))
        (Units().*mode->toggle)(true);
    commit.tile->OnTileCommitAction();
    Units().EndAllModes();
}

void WarPlayer::PlayAtRandom() {
    if (chance() % 4 == 0 && !War().IsOutOfActionPoints())
        Reinforce("");
    for (int i = 0; i < 12; ++i) {
        const std::vector<Commit> commits = Commits();
        if (commits.empty() || chance() % 20 == 0)
            return;
        Do(AnyOf(commits));
    }
}

std::optional<WarPlayer::Commit> WarPlayer::BestToward(const std::string& goalName,
                                                       const std::function<bool(const Commit&)>& isAllowed) {
    const Ref<WarTile> goal = Map().GetTileByName(goalName);
    std::optional<Commit> best;
    double worthOfBest = 0.5;
    const Commit reinforcement{"reinforce", nullptr, nullptr, TileActionType::None};
    if (!War().IsOutOfActionPoints() && isAllowed(reinforcement) && WorthOfReinforcements() > 0) {
        best = reinforcement;
        worthOfBest = std::max(worthOfBest, WorthOfReinforcements());
    }
    for (const Commit& commit : Commits())
        if (const double worth = isAllowed(commit) ? WorthOf(commit, *goal) : 0; worth > worthOfBest) {
            worthOfBest = worth;
            best = commit;
        }
    return best;
}

void WarPlayer::PlayToward(const std::string& goal) {
    for (int i = 0; i < 30; ++i) {
        const std::optional<Commit> commit = BestToward(goal);
        if (!commit)
            return;
        if (commit->mode == "reinforce")
            Reinforce(goal);
        else
            Do(*commit);
    }
}

void WarPlayer::Reinforce(const std::string& goalName) {
    const Ref<WarTile> goal = Map().GetTileByName(goalName);
    std::vector<Ref<WarTile>> tiles = Map().GetEnabledTiles();
    if (goal)
        std::ranges::stable_sort(tiles, {},
                                 [&](const Ref<WarTile>& tile) { return StepsBetween(*tile, *goal); });
    War().SetWarState(WarFlowManager::WarState::Reinforcement);
    for (const Ref<WarTile>& tile : tiles)
        for (const char* type :
             {"Army_Tanks", "Dovrek_Rifles", "Army_Infantry", "Army_Cruiser", "Army_Gunboat"}) {
            War().SetUnitTypeToDeploy(WarConfiguration::Instance()->FindUnitType(type));
            if (tile->GetTileActionType() == TileActionType::Deploy)
                tile->OnTileCommitAction();
        }
    War().OnReinforcementFinished();
}
