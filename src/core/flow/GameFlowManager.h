#pragma once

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
    // Works out what the step offers, and moves the story on when all of it is done.
    void EvaluateCurrentStep();
    const std::vector<Ref<StoryFragmentData>>& GetEnabledNotDoneStoryFragments() const {
        return offer.fragments;
    }
    const std::vector<Ref<ReportData>>& GetAvailableReportData() const { return enabledNotDoneReportData; }
    // The button that ends the turn was pressed.
    void EndTurn();

    // --- story fragments

    void OnStoryFragmentStart() { isStoryFragmentActive = true; }
    bool IsStoryFragmentActive() const { return isStoryFragmentActive; }
    Sequence FinishStoryFragment(Ref<StoryFragmentData> storyFragment);
    // For fragments that an operation of the war mode has opened: the story stands still until that is over.
    Sequence FinishStoryFragmentDuringWar(Ref<StoryFragmentData> storyFragment);
    bool ShouldAutoSaveOnFinishStoryFragment() const { return !isGameEnding; }
    // All that happens for a fragment that another one has replaced: the story goes on with that one's end.
    void SetStoryFragmentAsDone(const Ref<StoryFragmentData>& storyFragment);
    // What scripts change on the screen waits until the fragment is over.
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
    static Ref<TurnData> GetTurn(int turnNo);
    static Ref<StepData> GetStep(const Ref<TurnData>& turn, int stepNo);
    // Takes the turn's number and the step's for the current ones. False when the story has no such turn.
    bool EnterTurn(int turnNo, int stepNo);

    void SetCurrentTurnReports();
    void UpdateReports();
    int CurrentStepIndex() const;
    void EndStep();
    void ShowEndTurnButton();
    Sequence ChangeTurn(int turnNo);
    bool BeginTurn(int turnNo);
    void StartTurn();
    Sequence EndGame();

    void Offer(const Ref<StoryFragmentData>& storyFragment);

    int currentTurnNo = 0; // as last read or written
    int currentStepNo = 0;
    Ref<TurnData> currentTurnData;
    Ref<StepData> currentStepData;
    StepOffer offer;
    std::vector<Ref<ReportData>> currentTurnReports;
    std::vector<Ref<ReportData>> enabledNotDoneReportData;
    std::vector<Callback> onNextStoryFragmentEnd;
    bool isStoryFragmentActive = false;
    bool isGameEnding = false;
};
