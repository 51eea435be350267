#include "wars/SimulatedWar.h"

#include "core/GameManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/OperationData.h"
#include "platform/assets/AssetFiles.h"
#include "platform/device/Device.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Time.h"
#include "saves/PersistenceManager.h"
#include "support/WarPlayer.h"
#include "war/WarManagers.h"
#include "war/operations/WarFlowManager.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/WarTokenManager.h"

#include <stdexcept>

SimulatedWar::SimulatedWar(const std::string& assets, const std::string& operation) {
    auto made = std::make_unique<ManualClock>();
    clock = made.get();
    Time::SetClock(std::move(made));
    std::vector<std::string> roots{"tests/war/game", "assets", "build/art"};
    if (!assets.empty())
        roots.insert(roots.begin(), assets);
    AssetFiles::SetRoots(roots);
    Device::SetDataFolder(folder.Path());

    Scenes::Load("scenes/Main Menu.xml");
    WaitFor(&GameManager::IsReady);
    PersistenceManager::Instance()->CreateNewCampaign("Wars");
    game.Forget(1);
    GameManager::Instance()->LoadScene("Vexla", {});
    Step(1.0);
    WaitFor(&GameManager::IsReady);

    const Ref<OperationData> record = ArticyDataManager::Find<OperationData>(operation);
    if (!record)
        throw std::runtime_error("there is no operation \"" + operation + "\"");
    phases = record->operationProperties.phases;
    game.Begin(phases.front());
    FindTowns();
}

void SimulatedWar::Step(double seconds) {
    clock->Advance(seconds);
    FrameLoop::Step();
}

void SimulatedWar::WaitFor(const std::function<bool()>& condition) {
    for (int i = 0; i < 600 && !condition(); ++i)
        Step(0.1);
    if (!condition())
        throw std::runtime_error("the game doesn't start");
}

void SimulatedWar::FindTowns() {
    for (const Ref<WarToken>& city : Units().GetCityTokens())
        (city->IsEnemys() ? town : home) = city->GetCurrentWarTile()->TileName();
    if (town.empty())
        throw std::runtime_error("the enemy has no town that could be taken");
}

SimulatedWar::Result SimulatedWar::Fight(unsigned seed, const Turn& turn, bool isTimed) {
    game.Forget(seed);
    WarPlayer player(seed);
    Result result;
    int turns = 0;
    for (const std::string& phase : phases) {
        game.Begin(phase);
        if (War().IsDeploying())
            WarGame::Deploy();
        while (!War().IsShowingEndWarFragmentButton()) {
            turn(player);
            const double before = clock->Seconds();
            secondsPerFrame = isTimed ? 0.05 : 2.0;
            game.EndTurn();
            secondsPerFrame = 2.0;
            result.enemySeconds += isTimed ? clock->Seconds() - before : 0.0;
            ++result.enemyTurns;
            ++turns;
            result.isTaken = Map().GetTileByName(town)->IsHeldBy(WarAllegiance::Player);
            if (result.isTaken && !result.wasTaken)
                result.turn = turns;
            result.wasTaken |= result.isTaken;
        }
        result.isHomeLost = !home.empty() && !Map().GetTileByName(home)->IsHeldBy(WarAllegiance::Player);
        game.EndPhase();
    }
    return result;
}
