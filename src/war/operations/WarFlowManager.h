#pragma once

#include "flow/RunningPart.h"
#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/scene/Sequence.h"
#include "saves/WarSaveData.h"
#include "war/WarResources.h"

#include <string>

class OperationData;
class WarFragmentData;
class WarTile;
class WarUnitTypeData;

// Owns everything that a war fragment does over several frames. The next set-up replaces it, and with it ends
// whatever still runs or waits.
class WarRun : public Component {
public:
    // Time to see what has just happened, one frame at the least. Nothing more does behind a menu, or behind
    // what the story tells.
    Sequence LetSee(float seconds = 0.0f);
};

// Leads through the phases of an operation: each is a fragment of the story, fought on the war map.
//
// It keeps how far the war is. Setting a fragment up and ending it stand in WarFragmentSetup and
// WarFragmentEnd, the turns in WarTurns, the story's events in WarEvents.
class WarFlowManager : public Component, public WarResources {
public:
    enum class WarState { InitialDeployment = 0, Operation = 1, Reinforcement = 2 };

    static void Describe(Description<WarFlowManager>& description);

    // Before the story goes on from a save: a phase that was fought isn't fought again.
    void TakeUpEnd();
    // Once a story has started: units of a war that never ended come home.
    void Setup();
    void SetupWarFragment(const Ref<WarFragmentData>& warFragment);
    void SetupDebugWar(const std::string& debugOperationName);
    void RestartWarFragment();

    // The story's fragment is played from here on, and until LeavePhase.
    void EnterPhase(const Ref<WarFragmentData>& fragment, const Ref<OperationData>& operation, int phaseNo);
    void OnSetupFinished() { phase.isSetupFinished = true; }
    // It was fought in another run of the program. Nothing but its end is played, on the country's map.
    void ResumePhase(const Ref<WarFragmentData>& fragment, const Ref<OperationData>& operation);
    void KeepPart();   // it is fought
    void FinishPart(); // the story goes on
    void LeavePhase();
    // The first turn, with everything at hand.
    void ResetPhaseValues();

    // --- deployment

    void OnInitialDeploymentFinished();
    void OnReinforcementFinished();
    bool IsDeploying() const { return phase.state != WarState::Operation; }
    bool CanDeploySelectedUnitToTile(const WarTile& tile) const;
    void RefundDeployedTokens();
    // Those of a war that never ended. Without any, the dead stay counted.
    void RefundLostTokens();
    // As the player chose.
    const Ref<WarUnitTypeData>& GetUnitTypeToDeploy() const { return unitTypeToDeploy; }
    void SetUnitTypeToDeploy(const Ref<WarUnitTypeData>& unitType) { unitTypeToDeploy = unitType; }

    // --- turns

    void EndWarTurn(); // nothing while a turn still ends
    bool IsEndingTurn() const { return turn.IsRunning(); }
    void CountTurn(); // and the player has its points again
    void SetIsDisplayingEnemyMoves(bool state) { phase.isDisplayingEnemyMoves = state; }
    void ShowEndWarFragmentButton();
    bool IsShowingEndWarFragmentButton() const;

    // --- how far it is

    const Ref<WarFragmentData>& GetWarFragment() const { return phase.fragment; } // none while none is played
    const Ref<OperationData>& GetOperation() const { return phase.operation; }    // kept after its end
    WarState GetWarState() const { return phase.state; }
    void SetWarState(WarState state) { phase.state = state; }
    int GetCurrentWarTurn() const { return phase.turn; }
    bool IsOutOfTurns() const; // in this phase
    int GetCurrentPhaseNo() const { return phase.phaseNo; }
    bool IsSetupFinished() const { return phase.isSetupFinished; }
    bool IsDisplayingEnemyMoves() const { return phase.isDisplayingEnemyMoves; }
    bool IsFighting() const { return part && !part->isKept; } // whoever is stopped begins the phase anew
    // While the story plays an event of the war, or a menu or a page over the map hides what the enemy does.
    bool IsWarFlowPaused() const;
    bool IsEventOpen() const { return isWarFlowPaused; }
    void SetIsWarFlowPaused(bool state) { isWarFlowPaused = state; }
    WarSaveData GetWarSaveData() const;

    Event<> onStartWarFragment;
    Event<> onEndWarTurn;
    Event<> onEndWarFragment;

    // What runs now. BeginRun ends that.
    WarRun& Run();
    WarRun& BeginRun();

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    struct Phase {
        Ref<WarFragmentData> fragment;
        Ref<OperationData> operation;
        int phaseNo = 0; // from 1
        int turn = 1;
        WarState state = WarState::InitialDeployment;
        bool isSetupFinished = false;
        bool isDisplayingEnemyMoves = false;
    };

    void PauseEnemyActions() { isEnemyActionsPaused = true; }
    void UnpauseEnemyActions() { isEnemyActionsPaused = false; }
    void BeginPart();

    Phase phase;
    Ref<RunningPart> part; // of the story: the fragment that is fought
    bool isWarFlowPaused = false;
    Ref<WarUnitTypeData> unitTypeToDeploy;
    Ref<WarRun> run;
    Sequence turn;
};
