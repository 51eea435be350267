#pragma once

#include "core/flow/StoryFlow.h"
#include "platform/scene/Sequence.h"

// Takes a player through the story: adds to its rules the screen, the sounds, the pauses and the saves.
class GameFlowManager : public StoryFlow {
public:
    static void Describe(Description<GameFlowManager>& description);

    // Once the active save is in the dialogue runtime.
    void InitializeTurnData();
    // The button that ends the turn was pressed.
    void EndTurn();

    // Once nothing runs any more, the story goes on and is saved.
    Sequence FinishStoryFragment(Ref<RunningPart> part);
    void EndPart(const Ref<RunningPart>& part) override;

    bool ShouldAutoSaveOnFinishStoryFragment() const { return !isGameEnding && !IsStoryFragmentActive(); }
    // At any other moment. Saved while the story is half changed, it would lack the other half for good.
    bool MaySave() const { return IsAtRest() && !turnChange.IsRunning(); }

    Event<> onTurnEnd; // before the numbers change

private:
    // No part runs, and all that the last one brings about is done.
    bool IsAtRest() const { return ShouldAutoSaveOnFinishStoryFragment() && !goingOn.IsRunning(); }

    void OnBusy(bool isBusy) override;
    void OnTurnStart() override;
    void OnTurnPlayed() override;
    void OnStoryPlayed() override { EndGame(); }

    void ShowEndTurnButton();
    Sequence ChangeTurn();
    Sequence EndGame();
    Sequence GoOn();
    Sequence FinishStoryFragmentDuringWar(Ref<RunningPart> part);

    Sequence goingOn; // after the latest end of a part
    Sequence turnChange;
};
