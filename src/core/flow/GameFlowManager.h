#pragma once

#include "core/flow/RunningPart.h"
#include "core/flow/StepOffer.h"
#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/scene/Sequence.h"

#include <functional>
#include <string>
#include <vector>

class ReportData;
class StepData;
class StoryFragmentData;
class TurnData;

// Drives a story through its turns, their steps, and the story fragments that a step offers.
//
// The numbers of turn and step live among the story's variables, so saves carry them. A step ends by itself
// when everything it offers is done; a turn ends when the player says so.
class GameFlowManager : public Component {
public:
    using Callback = std::function<void()>;

    static void Describe(Description<GameFlowManager>& description);

    // --- turns and steps

    int CurrentTurnNo();
    void SetCurrentTurnNo(int turnNo);
    int CurrentStepNo();
    void SetCurrentStepNo(int stepNo);
    const Ref<TurnData>& GetCurrentTurn() const { return currentTurnData; }

    // Once the active save is in the dialogue runtime.
    void InitializeTurnData();
    // Works out what the step offers, and moves the story on when all of it is done and nothing runs.
    void EvaluateCurrentStep();
    const std::vector<Ref<StoryFragmentData>>& GetEnabledNotDoneStoryFragments() const {
        return offer.fragments;
    }
    const std::vector<Ref<ReportData>>& GetAvailableReportData() const { return enabledNotDoneReportData; }
    // The button that ends the turn was pressed.
    void EndTurn();

    // --- the parts of the story that run

    // The part covers what runs already. Its begin instruction runs first, and may lay another one over it.
    void OnStoryFragmentStart(const Ref<RunningPart>& part);
    bool IsStoryFragmentActive() const { return !runningParts.empty(); }
    // What it has covered plays on. Once nothing runs any more, the story goes on and is saved.
    Sequence FinishStoryFragment(Ref<RunningPart> part);
    // For a part that makes way for another one, which runs already.
    void EndPart(const Ref<RunningPart>& part);
    // The latest last: it lies on top.
    const std::vector<Ref<RunningPart>>& RunningParts() const { return runningParts; }
    bool IsOnTop(const Ref<RunningPart>& part) const;
    bool ShouldAutoSaveOnFinishStoryFragment() const { return !isGameEnding && !IsStoryFragmentActive(); }
    // What scripts change on the screen waits until the story goes on.
    void RegisterToOnNextStoryFragmentEnd(Callback callback);

    // --- script functions

    void EnableReport(const std::string& nameInDatabase);
    void EnableConversation(const std::string& nameInDatabase);
    void EnableDecision(const std::string& nameInDatabase);
    void EnableBill(const std::string& nameInDatabase);
    void EnableWarFragment(const std::string& nameInDatabase);
    void ScheduleConditionalInstruction(const std::string& nameInDatabase, float turnNo, float stepNo);
    void EvaluateConditionalInstruction(const std::string& nameInDatabase);
    void OnNextStoryFragmentEnd();

    Event<> onTurnEnd; // before the numbers change
    Event<> onStepEnd;
    Event<> onCurrentStepEvaluated;

protected:
    void OnCreated() override;

private:
    // The first of that number whose condition holds.
    static Ref<TurnData> GetTurn(int turnNo);
    // The one that the save was made in, whatever has become of its condition.
    static Ref<TurnData> GetPlayedTurn(int turnNo);
    static Ref<StepData> GetStep(const Ref<TurnData>& turn, int stepNo);
    // False without a turn, or without such a step in it.
    bool EnterTurn(const Ref<TurnData>& turn, int stepNo);

    void SetCurrentTurnReports();
    void UpdateReports();
    int CurrentStepIndex() const;
    void EndStep();
    void ShowEndTurnButton();
    Sequence ChangeTurn(int turnNo);
    bool BeginTurn(int turnNo);
    void StartTurn();
    Sequence EndGame();

    Sequence FinishStoryFragmentDuringWar(Ref<RunningPart> part);
    static void SetStoryFragmentAsDone(const Ref<StoryFragmentData>& storyFragment);
    void Offer(const Ref<StoryFragmentData>& storyFragment);

    int currentTurnNo = 0; // as last read or written
    int currentStepNo = 0;
    Ref<TurnData> currentTurnData;
    Ref<StepData> currentStepData;
    StepOffer offer;
    std::vector<Ref<ReportData>> currentTurnReports;
    std::vector<Ref<ReportData>> enabledNotDoneReportData;
    std::vector<Callback> onNextStoryFragmentEnd;
    std::vector<Ref<RunningPart>> runningParts;
    bool isGameEnding = false;
};
