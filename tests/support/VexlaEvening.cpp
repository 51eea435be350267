#include "support/VexlaEvening.h"

#include "core/GameManager.h"
#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/flow/StepData.h"
#include "narrative/records/flow/TurnData.h"
#include "narrative/records/people/CharacterCustomizationPanelData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/EnumName.h"
#include "saves/PersistenceManager.h"
#include "startup/StartupManager.h"
#include "support/WarPlayer.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/panels/Panels.h"
#include "ui/story/ConversationPanel.h"
#include "util/Managers.h"
#include "war/WarConfiguration.h"
#include "war/operations/WarFlowManager.h"
#include "war/tiles/WarTile.h"
#include "war/tiles/WarTileManager.h"

#include <algorithm>

namespace {

constexpr double longestTurn = 60.0; // of the enemy, who shows each battle
constexpr double holdSeconds = 0.6;  // longer than an order needs

void Enter(TestGame& game) {
    game.WaitUntil([] { return GameManager::IsReady() && GameManager::Instance()->IsInMainMenu(); },
                   "the main menu");
    PersistenceManager::Instance()->CreateNewCampaign("Eleven Ships");
    game.Step(3);
    DialogueState::WriteVariable("VexlaDLCSetup.IsPrologueFinished", true);
    for (const auto& portrait : ArticyDataManager::CharacterCustomizationPanelsData())
        portrait->SetIsDone(true);
    PersistenceManager::Instance()->ManualSave("Eleven Ships");
    game.Step(3);
    GameManager::Instance()->LoadScene("Vexla", [] {
        PersistenceManager::Instance()->LoadSaveFile(PersistenceManager::Instance()->ActiveSaveFile());
    });
    game.WaitUntil(
        [] {
            const Ref<StartupManager> startup = Managers::Instance()->StartupManager();
            return GameManager::IsReady() && startup && startup->IsStartupCompleted() &&
                   !FadePanel::Instance()->IsShowing();
        },
        "the map");
}

// Where the story offers it, as if nothing before had left a trace.
void GoToStepOf(const std::string& fragment) {
    GameFlowManager& flow = *Managers::Instance()->GameFlowManager();
    for (const Ref<TurnData>& turn : ArticyDataManager::TurnsData()) {
        if (turn->turnProperties.assignedStoryPack != "StoryPack_Vexla")
            continue;
        flow.SetCurrentTurnNo(turn->turnProperties.turnNo);
        flow.SetCurrentStepNo(0);
        ArticyLuaHelper::Run(turn->turnProperties.onTurnStartInstruction);
        for (const std::string& name : turn->turnProperties.steps) {
            const Ref<StepData> step = ArticyDataManager::Find<StepData>(name);
            flow.SetCurrentStepNo(flow.CurrentStepNo() + 1);
            ArticyLuaHelper::Run(step->stepProperties.onStepStartInstruction);
            if (std::ranges::count(step->StoryFragments(), fragment) > 0)
                return flow.InitializeTurnData();
        }
    }
}

// Moves the map until the tile is clear of the panels at the edges, where the map goes that far.
std::string Find(TestGame& game, const WarTile& tile) {
    constexpr glm::vec2 clear(0.25f, 0.2f); // of the screen, to both sides of its middle
    const glm::vec2 size = Screen::Size();
    for (int i = 0; i < 40; ++i) {
        game.WaitUntil([] { return Camera::Main() != nullptr; }, "the map");
        const glm::vec2 way =
            (glm::vec2(Camera::Main()->ToScreen(tile.GetTilePosition())) / size - 0.5f) / clear;
        if (std::max(std::abs(way.x), std::abs(way.y)) < 1.0f)
            break;
        game.Point(size * 0.5f); // over a panel it wouldn't move
        if (std::abs(way.x) > std::abs(way.y))
            game.HoldKey(way.x > 0.0f ? "d" : "a", 0.1);
        else
            game.HoldKey(way.y > 0.0f ? "w" : "s", 0.1);
    }
    return "Tile_" + std::string(tile.TileName());
}

void BringUpUnits(TestGame& game) {
    game.Click("Commands/Reinforcements");
    for (const char* type : {"Army_Tanks", "Dovrek_Rifles", "Army_Infantry"}) {
        const Ref<WarUnitTypeData> unit = WarConfiguration::Instance()->FindUnitType(type);
        if (unit->UnitTotalCount() == 0)
            continue;
        game.Click(unit->unitName);
        for (const Ref<WarTile>& tile : Managers::Instance()->WarTileManager()->GetEnabledTiles())
            if (tile->GetTileActionType() == TileActionType::Deploy && unit->UnitTotalCount() > 0)
                game.Hold(Find(game, *tile), holdSeconds);
    }
    game.Click("Deploy");
}

void GiveOrder(TestGame& game, const WarPlayer::Commit& order) {
    constexpr std::pair<const char*, const char*> commands[] = {{"bomb", "Commands/Air Strike"},
                                                                {"support", "Commands/Air Support"},
                                                                {"paratrooper", "Commands/Paratroopers"},
                                                                {"marine", "Commands/Naval Invasion"}};
    for (const auto& [mode, button] : commands)
        if (order.mode == mode)
            game.Click(button);
    if (order.unit)
        game.Click(Find(game, *order.unit->GetCurrentWarTile()));
    if (order.action == TileActionType::Fortify)
        game.Click("Commands/Fortify");
    else
        game.Hold(Find(game, *order.tile), holdSeconds);
}

} // namespace

void EnterVexla(TestGame& game) {
    Enter(game);
    for (const auto& event : ArticyDataManager::ConversationsData())
        event->SetIsDone(true);
}

void EnterWar(TestGame& game, const std::string& fragment) {
    Enter(game);
    GoToStepOf(fragment);
    game.Step(3);
    const Ref<WarFlowManager> war = Managers::Instance()->WarFlowManager();
    war->SetupDebugWar(fragment);
    game.WaitUntil([war] { return war->IsSetupFinished(); }, "the operation");
}

void EndWarTurn(TestGame& game) {
    const Ref<WarFlowManager> war = Managers::Instance()->WarFlowManager();
    const std::string areMovesLeft = "You still have moves left.";
    const int turn = war->GetCurrentWarTurn();
    const auto hasEnded = [&] { return war->IsEndingTurn() || war->GetCurrentWarTurn() > turn; };
    Input::LastUsed() == DeviceKind::Gamepad ? game.Pad("north") : game.Use("End Turn");
    game.WaitUntil([&] { return hasEnded() || ScreenReader::Shows(areMovesLeft); }, "the turn to end");
    if (!hasEnded())
        game.Use("Yes");
    do {
        game.WaitUntil([&] { return !war->IsEndingTurn() || war->IsWarFlowPaused(); },
                       "the enemy's turn to end", longestTurn);
        game.Step(2);
        if (Panels::Instance()->ConversationPanel()->IsShowing())
            game.Listen();
    } while (war->IsEndingTurn());
}

void FightToward(TestGame& game, const std::string& goal) {
    const Ref<WarFlowManager> war = Managers::Instance()->WarFlowManager();
    game.Wait(1.0); // the view may still come back from the enemy
    while (const std::optional<WarPlayer::Commit> order = WarPlayer::BestToward(goal)) {
        const int points = war->GetCurrentActionPoints();
        const std::string_view place = order->tile ? order->tile->TileName() : order->mode;
        if (order->mode == "reinforce")
            BringUpUnits(game);
        else
            GiveOrder(game, *order);
        game.WaitUntil([&] { return war->GetCurrentActionPoints() < points; },
                       "to " + std::string(EnumName(order->action)) + " at " + std::string(place));
        game.Wait(1.0);
        if (Panels::Instance()->ConversationPanel()->IsShowing())
            game.Listen();
    }
}
