#include "war/operations/WarTurns.h"

#include "core/settings/BuildConfiguration.h"
#include "platform/scene/Console.h"
#include "util/Managers.h"
#include "war/WarManagers.h"
#include "war/battles/BattleTurn.h"
#include "war/battles/WarBattleManager.h"
#include "war/enemy/EnemyArrivals.h"
#include "war/enemy/EnemyTurn.h"
#include "war/operations/WarEvents.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarFragmentEnd.h"
#include "war/operations/WarObjectiveManager.h"
#include "war/operations/WarOperationManager.h"
#include "war/operations/WarScreen.h"
#include "war/units/WarTokenManager.h"
#include "war/units/WarUpkeep.h"

#include <algorithm>
#include <exception>

namespace {

// True where the phase goes on. For development it may go on for ever.
bool HasNextTurn() {
    if (!War().IsOutOfTurns())
        return true;
    if (!BuildConfiguration::DebugSettings().isOperationNotFragmented)
        return false;
    War().ResetPhaseValues();
    War().ResetEnemyBombingValues();
    WarScreen::ShowTurn();
    return true;
}

// The exercise is over once nobody is left to fight.
bool IsTutorialWon() {
    return WarOperationManager::IsTutorial() &&
           std::ranges::none_of(Units().GetWarTokens(),
                                [](const Ref<WarToken>& unit) { return unit->IsEnemys(); });
}

// The moves begin in a frame of their own: with the fights they would hold the picture up.
Sequence MoveEnemy(WarRun& run) {
    co_await run.LetSee();
    const std::vector<Ref<WarToken>> fighting = Battles().GetAllTokensIncludedInCurrentBattles();
    co_await EnemyTurn::BombBattles(run);
    WarScreen::TellEnemysTurn(); // not over the strike
    co_await BattleTurn::EvaluateAllBattles(run);
    co_await WarUpkeep::EvaluateAllTokens(run);
    co_await run.LetSee();
    if (!War().IsEnemyActionsPaused())
        co_await EnemyTurn::MoveUnits(run, fighting);
    Battles().UpdateAllBattleStats();
    War().SetIsDisplayingEnemyMoves(false);
    War().OnEnemyMoved();
    if (!War().IsEnemyActionsPaused())
        co_await EnemyArrivals::Evaluate(run);
}

// What happens while the player watches. A mistake in it ends it, and not the war.
Sequence Watch(WarRun& run, Sequence (*play)(WarRun& run)) {
    War().SetIsDisplayingEnemyMoves(true);
    WarScreen::ShowEnemysTurn();
    Units().DeselectAllTokens();
    try {
        co_await play(run);
    } catch (...) {
        Console::Exception(std::current_exception(), "the enemy's turn");
    }
    War().SetIsDisplayingEnemyMoves(false);
}

// What isn't decided then never will be, and no card may promise it.
Sequence SettleLastFights(WarRun& run) {
    co_await BattleTurn::EvaluateAllBattles(run);
    for (const Ref<WarBattle>& battle : Battles().GetCurrentBattles())
        Battles().EndBattle(battle);
}

// A phase that follows begins with the enemy's turn, which settles what still goes on.
Sequence EndPhase(WarRun& run) {
    if (WarFragmentEnd::IsOver(*War().GetWarFragment(), *War().GetOperation())) {
        co_await Watch(run, &SettleLastFights);
        Managers::Instance()->WarObjectiveManager()->TellMissed();
    }
    War().ShowEndWarFragmentButton();
    WarScreen::TellOutOfTurns();
}

} // namespace

void WarTurns::BeginPlayersTurn() {
    Battles().SetHoveredBattle(nullptr); // who came by parachute may have begun one
    WarScreen::ShowPlayersTurn();
}

Sequence WarTurns::EndPlayersTurn(WarRun& run) {
    WarScreen::RememberView();
    WarScreen::DropSelection();
    Units().EndAllModes();
    Battles().SetHoveredBattle(nullptr);
    co_await Until([] { return !War().IsWarFlowPaused(); });
    War().CountTurn();
    WarScreen::ShowTurn();
    War().CountDownCooldowns();
    if (HasNextTurn())
        co_await PlayEnemysTurn(run);
    else
        co_await EndPhase(run);
    WarEvents::EvaluateWarFlowEvents();
    War().onEndWarTurn.Raise();
    if (IsTutorialWon() && !War().IsShowingEndWarFragmentButton())
        War().ShowEndWarFragmentButton();
    WarScreen::ReturnToView();
}

Sequence WarTurns::PlayEnemysTurn(WarRun& run) {
    co_await Watch(run, &MoveEnemy);
    BeginPlayersTurn();
}
