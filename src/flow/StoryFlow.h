#pragma once

#include "flow/RunningPart.h"
#include "narrative/GameFlowAction.h"
#include "platform/scene/Component.h"
#include "platform/scene/Event.h"

#include <functional>
#include <string>
#include <vector>

struct PagedDecisionPanelProperties;
struct PageChoice;
class ReportData;
class StepData;
class TurnData;

// The rules by which a story goes on through its turns, their steps, and the story fragments that a step
// offers.
//
// Nothing in here waits, or needs a map and panels: GameFlowManager plays for a player, and StoryEvening
// whole stories at once. The numbers of turn and step live among the story's variables, so saves carry them.
// A step ends by itself when everything it offers is done; a turn ends when the player says so.
class StoryFlow : public Component {
public:
    using Callback = std::function<void()>;

    // That of the latest scene: the player's, or an evening that nobody sees.
    static const Ref<StoryFlow>& Current();

    // --- turns and steps

    int CurrentTurnNo();
    void SetCurrentTurnNo(int turnNo);
    int CurrentStepNo();
    void SetCurrentStepNo(int stepNo);
    const Ref<TurnData>& GetCurrentTurn() const { return currentTurnData; }

    // Ends what is over of the war, works out what the step offers, and moves the story on when all of it is
    // done and nothing runs.
    void EvaluateCurrentStep();
    // Once its prologue is told. The step has begun before that, and nothing was due yet.
    void StartFirstTurn();
    const std::vector<Ref<StoryFragmentData>>& GetEnabledNotDoneStoryFragments() const {
        return enabledNotDoneStoryFragments;
    }
    const std::vector<Ref<ReportData>>& GetAvailableReportData() const { return enabledNotDoneReportData; }

    // --- the parts of the story that run

    // The part covers what runs already. Its begin instruction runs first, and may lay another one over it.
    void OnStoryFragmentStart(const Ref<RunningPart>& part);
    bool IsStoryFragmentActive() const { return !runningParts.empty(); }
    // What it has covered plays on.
    virtual void EndPart(const Ref<RunningPart>& part);
    // The latest last: it lies on top.
    const std::vector<Ref<RunningPart>>& RunningParts() const { return runningParts; }
    bool IsOnTop(const Ref<RunningPart>& part) const;
    // What scripts change on the screen waits until the story goes on.
    void RegisterToOnNextStoryFragmentEnd(Callback callback);
    // For a decree that a script signs: it counts as soon as the fragment has ended that runs. The function
    // answers whether it has changed anything.
    void EnactAtFragmentEnd(std::function<bool()> enact);
    // What was put off until now counts, and may offer something more.
    void CatchUp();
    // What was chosen on the pages of a decision: its totals count before the first instruction runs.
    static void TakeChoices(const PagedDecisionPanelProperties& decision,
                            const std::vector<PageChoice>& choices);

    // --- script functions

    void EnableReport(const std::string& nameInDatabase);
    void EnableConversation(const std::string& nameInDatabase);
    void EnableDecision(const std::string& nameInDatabase);
    void EnableBill(const std::string& nameInDatabase);
    void EnableWarFragment(const std::string& nameInDatabase);
    void ScheduleConditionalInstruction(const std::string& nameInDatabase, float turnNo, float stepNo);
    void EvaluateConditionalInstruction(const std::string& nameInDatabase);
    void OnNextStoryFragmentEnd();

    Event<> onStepEnd;
    Event<> onCurrentStepEvaluated;

protected:
    void OnCreated() override;
    const Ref<StepData>& GetCurrentStep() const { return currentStepData; }

    // Goes on where the story's variables stand. False when it has no such turn and step.
    bool EnterPlayedTurn();
    // What the end of the old turn adds to the statistics may open or close turns. Where none is open, all of
    // it is taken back.
    bool EnterNextTurn();
    // What the first step begins with comes before what the turn does.
    void StartStep();
    void StartTurn();
    void EvaluateDueRules(GameFlowAction moment);

    // What follows once no part runs any more and the step was looked at, in this order. A player gets a
    // frame after each.
    using Consequence = void (*)(StoryFlow& flow);
    static const std::vector<Consequence> consequences;

    // What scripts put off now is forgotten: the story goes back to where it was.
    virtual bool IsTrying() const { return false; }

    // Adds a fragment to the current step, without a condition. The next evaluation finds it.
    virtual void Offer(const Ref<StoryFragmentData>& storyFragment);
    virtual void OnBusy(bool /*isBusy*/) {} // the first part begins, or the last one has ended
    virtual void OnTurnStart() {}           // after the turn's own instruction, before the rules that are due
    virtual void OnStepEvaluated() {}       // tells what comes next
    // Scripts have still to run, or parts to begin, that may offer something in this very step.
    virtual bool IsMoreToCome() const { return false; }

    enum class Next { Fragment, Step, Turn, End };
    // As the latest look at the step found it. The next step only has to wait for what is still to come.
    Next WhatIsNext() const { return next; }
    bool HasPutOffChanges() const { return !onNextStoryFragmentEnd.empty(); }
    void ForgetPutOffChanges() { onNextStoryFragmentEnd.clear(); }

private:
    // The first of that number whose condition holds.
    static Ref<TurnData> GetTurn(int turnNo);
    // The one that the save was made in, whatever has become of its condition.
    static Ref<TurnData> GetPlayedTurn(int turnNo);
    static Ref<StepData> GetStep(const Ref<TurnData>& turn, int stepNo);
    // False without a turn, or without such a step in it.
    bool EnterTurn(const Ref<TurnData>& turn, int stepNo);

    void UpdateReports();
    int CurrentStepIndex() const;
    Next WhatFollowsStep();
    void EndStep();

    int currentTurnNo = 0; // as last read or written
    int currentStepNo = 0;
    Ref<TurnData> currentTurnData;
    Ref<StepData> currentStepData;
    std::vector<Ref<StoryFragmentData>> enabledNotDoneStoryFragments;
    std::vector<Ref<ReportData>> enabledNotDoneReportData;
    std::vector<Callback> onNextStoryFragmentEnd;
    std::vector<Ref<RunningPart>> runningParts;
    Next next = Next::Fragment;
};
