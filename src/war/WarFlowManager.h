#pragma once

#include "core/flow/RunningPart.h"
#include "core/saves/WarSaveData.h"
#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/scene/Sequence.h"
#include "war/WarResources.h"

#include <string>

class OperationData;
class WarFragmentData;
class WarTile;
class WarUnitTypeData;

// Owns everything that a war fragment does over several frames. The next set-up replaces it, and with it ends
// whatever still runs or waits.
class WarRun : public Component {};

// Leads through the phases of an operation: each is a fragment of the story, fought on the war map.
//
// It keeps how far the war is. Setting a fragment up and ending it stand in WarFragmentSetup and
// WarFragmentEnd, the turns in WarTurns, the story's events in WarEvents.
class WarFlowManager : public Component, public WarResources {
public:
    enum class WarState { InitialDeployment = 0, Operation = 1, Reinforcement = 2 };

    // How far it is.
    struct Phase {
        Ref<WarFragmentData> fragment; // none while no fragment is played
        Ref<OperationData> operation;  // kept after its end
        int phaseNo = 0;               // from 1
        int turn = 1;
        WarState state = WarState::InitialDeployment;
        bool isSetupFinished = false;
        bool isDisplayingEnemyMoves = false;
    };

    static void Describe(Description<WarFlowManager>& description);

    // Once a story has started: units of a war that never ended come home.
    void Setup();
    void SetupWarFragment(const Ref<WarFragmentData>& warFragment);
    void SetupDebugWar(const std::string& debugOperationName);
    void RestartWarFragment();

    // The first turn, with everything at hand.
    void ResetPhaseValues();

    // --- deployment

    void OnInitialDeploymentFinished();
    void OnReinforcementFinished();
    bool IsDeploying() const { return phase.state != WarState::Operation; }
    bool CanDeploySelectedUnitToTile(const WarTile& tile) const;
    void RefundDeployedTokens();
    Ref<WarUnitTypeData> unitTypeToDeploy; // as the player chose

    // --- turns

    void EndWarTurn(); // nothing while a turn still ends
    bool IsEndingTurn() const { return turn.IsRunning(); }
    void ShowEndWarFragmentButton();
    bool IsShowingEndWarFragmentButton() const;

    // --- how far it is

    WarState GetWarState() const { return phase.state; }
    void SetWarState(WarState state) { phase.state = state; }
    int GetCurrentWarTurn() const { return phase.turn; }
    int GetCurrentPhaseNo() const { return phase.phaseNo; }
    bool IsSetupFinished() const { return phase.isSetupFinished; }
    bool IsDisplayingEnemyMoves() const { return phase.isDisplayingEnemyMoves; }
    bool IsInOperationPhase() const { return isInOperationPhase; }
    bool IsWarFlowPaused() const; // also while a menu hides what the enemy does
    WarSaveData GetWarSaveData() const;

    Event<> onStartWarFragment;
    Event<> onEndWarTurn;
    Event<> onEndWarFragment;

    Phase phase;
    Ref<RunningPart> part;        // of the story: the fragment that is fought
    bool isWarFlowPaused = false; // while the story plays an event of the war
    bool isInOperationPhase = false;

    // What runs now. BeginRun ends that.
    WarRun& Run();
    WarRun& BeginRun();

protected:
    void OnCreated() override;

private:
    void PauseEnemyActions() { isEnemyActionsPaused = true; }
    void UnpauseEnemyActions() { isEnemyActionsPaused = false; }

    Ref<WarRun> run;
    Sequence turn;
};
