#pragma once

#include "narrative/checks/EveningPapers.h"
#include "platform/dialogue/ConversationListener.h"
#include "platform/scene/Component.h"

#include <compare>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

class BillData;
class DecisionData;
class DialogueDatabase;
class DialogueRuntimeController;
class StepData;
class StoryFragmentData;
class TurnData;
class WarFragmentData;

// Plays stories from the prologue to the end without a screen and without time: the flow of turns and steps
// in its plainest form, with the real conversations, conditions and scripts.
class StoryEvening : public Component, public ConversationListener {
public:
    // Makes the scene that it needs. The stories are those that begin in the given scenes of the game.
    static StoryEvening& Create(std::shared_ptr<const DialogueDatabase> story,
                                std::vector<std::string> sceneNames);
    static void Describe(Description<StoryEvening>& description);

    // Answers with one of so many.
    using Choose = std::function<std::size_t(std::size_t count)>;

    // All stories, one after the other: each finds what those before it have left.
    void Play(Choose choose);
    // From where the variables stand.
    void PlayConversation(const std::string& title);
    // After the one that runs, if one does.
    void PlayNext(const std::string& title) { waiting.push_back(title); }
    // Where the story stands that is played.
    static int CurrentTurnNo();
    static int CurrentStepNo();
    // About what is being played.
    void Complain(std::string message) { complaints.insert({title, lastLine, std::move(message)}); }

    Choose choose;
    std::function<void(const std::string& title)> onConversation; // before it starts

    std::set<std::string> heard;                 // every text and answer, with its conversation
    std::map<std::string, std::set<int>> played; // the conversations, with those of their entries
    EveningPapers papers{*this};
    std::set<std::string> reachedTurns;
    std::set<std::string> displaced;    // what was due while its place wasn't on the map
    std::vector<std::string> fragments; // of this evening, in the order in which they were played
    std::vector<std::string> turns;

    // What went wrong, in which conversation or record, and in a conversation at which entry.
    struct Complaint {
        std::string subject;
        int entryId = 0;
        std::string message;
        auto operator<=>(const Complaint&) const = default;
    };
    std::set<Complaint> complaints; // of all evenings

private:
    using Fragments = std::vector<Ref<StoryFragmentData>>;

    void OnConversationLine(Ref<ConversationLine> line) override;
    void OnConversationResponseMenu(const std::vector<ConversationResponse>& responses) override;

    void RegisterFunctions();
    int ClosedAnswer() const;
    void PlayWaiting();
    void PlayStory(const std::string& sceneName);
    void PlayTurn(const TurnData& turn);
    void PlayStep(const std::string& name);
    Fragments FindOffered(const StepData& step, const Fragments& all);
    void PlayFragment(const Ref<StoryFragmentData>& fragment);
    void Decide(const DecisionData& decision);
    void SignOrVeto(const BillData& bill);
    void Answer(const StoryFragmentData& question, const std::string& text, const std::string& instruction);
    void PlayWar(const WarFragmentData& phase);
    bool IsThere(const std::string& name, const Ref<StoryFragmentData>& fragment);
    static bool IsFoughtOut(const Ref<StoryFragmentData>& fragment);
    void EndTurn();
    static void LimitFigures();

    std::shared_ptr<const DialogueDatabase> story;
    std::vector<std::string> sceneNames;
    Ref<DialogueRuntimeController> controller;
    std::vector<ConversationResponse> menu;
    std::string title;
    int lastLine = 0;  // an entry with a text
    int lastEntry = 0; // or without one
    std::vector<std::string> waiting;
    bool isEndCalled = false;
};
