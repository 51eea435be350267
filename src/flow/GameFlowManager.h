#pragma once

#include "flow/StoryFlow.h"
#include "platform/scene/Sequence.h"

// Takes a player through the story: adds to its rules the screen, the sounds, the pauses and the saves.
class GameFlowManager : public StoryFlow {
public:
    static void Describe(Description<GameFlowManager>& description);

    // The scene has its panels, and the player may go on. Start-up says so.
    bool IsSceneSetUp() const { return isSceneSetUp; }
    void SetIsSceneSetUp() { isSceneSetUp = true; }
    // Once the active save is in the dialogue runtime.
    void InitializeTurnData();
    // The button that ends the turn was pressed.
    void EndTurn();

    // Once nothing runs any more, the story goes on and is saved.
    Sequence FinishStoryFragment(Ref<RunningPart> part);
    void EndPart(const Ref<RunningPart>& part) override;
    // Saves at once that it was played, for one that took too long to be played again. What its end brings
    // about may take as long as a conversation: whoever loads the save begins that end anew.
    void KeepPart(const Ref<RunningPart>& part);

    // No part runs, no script waits, and all is done that the last part or the new turn brings about. A save
    // of any other moment would lack the rest for good.
    bool IsAtRest() const { return IsQuiet() && !turnStart.IsRunning(); }
    // The player has answered, but the story doesn't know it yet, or no save does. Never while another part
    // waits for him.
    bool IsAnswerOnItsWay() const;
    // Until then, and until nothing is put off.
    Sequence Rest();

    Event<> onTurnEnd; // before the numbers change

private:
    bool IsQuiet() const;
    // Nor is anything to be saved.
    bool MayLeave() const;

    void OnBusy(bool isBusy) override;
    void OnTurnStart() override;
    void OnStepEvaluated() override;
    bool IsMoreToCome() const override;

    Sequence FinishStoryFragmentDuringWar(Ref<RunningPart> part);
    Sequence GoOn();
    void ShowEndTurnButton();
    Sequence ChangeTurn();
    Sequence BeginTurn();
    Sequence EndGame();

    Sequence partEnd; // the latest
    Sequence turnChange;
    Sequence turnStart; // its greater part
    Sequence gameEnd;
    bool isGameEnding = false;
    bool isSceneSetUp = false;
};
