#pragma once

#include "checks/EveningPapers.h"
#include "checks/EveningWar.h"
#include "flow/StoryFlow.h"
#include "platform/dialogue/ConversationListener.h"
#include "platform/dialogue/DialogueValue.h"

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

// Plays stories from the prologue to the end without a screen and without time: by the game's own rules, with
// the real conversations, conditions and scripts, and with answers by chance.
class StoryEvening : public StoryFlow, public ConversationListener {
public:
    // Makes the scene that it needs. The stories are those that begin in the given scenes of the game.
    static StoryEvening& Create(std::shared_ptr<const DialogueDatabase> story,
                                std::vector<std::string> sceneNames);
    static void Describe(Description<StoryEvening>& description);

    // Answers with one of so many.
    using Choose = std::function<std::size_t(std::size_t count)>;

    // All stories, one after the other: each finds what those before it have left.
    void Play(Choose choose);
    // All that this evening has changed in the story so far, as a save holds it.
    struct Moment {
        DialogueValue variables;
        std::map<std::pair<std::string, std::string>, std::string> fields; // by record and title
    };
    Moment Now() const;
    void GoBackTo(const Moment& moment);
    // From where the variables stand.
    void PlayConversation(const std::string& title);
    // After the conversation that runs, if one does.
    void PlayNext(const Ref<StoryFragmentData>& fragment);
    // What is told during a war.
    void PlayEvent(const std::string& fragment);
    const std::string& SceneName() const { return sceneName; }
    // About what is being played.
    void Complain(std::string message) { complaints.insert({title, lastLine, std::move(message)}); }

    Choose choose;
    std::function<void(const std::string& title)> onConversation; // before it starts
    bool isTrying = false;                                        // conversations: what they open is left out

    std::set<std::string> heard;                 // every text and answer, with its conversation
    std::map<std::string, std::set<int>> played; // the conversations, with those of their entries
    std::set<std::string> playedFragments;       // by the names of their records
    EveningPapers papers{*this};
    EveningWar war{*this};
    std::set<std::string> reachedTurns;
    std::set<std::string> displaced; // what was due while its place wasn't on the map
    std::set<std::string> offered;   // what the map showed to the player

    // What went wrong, in which conversation or record, and in a conversation at which entry.
    struct Complaint {
        std::string subject;
        int entryId = 0;
        std::string message;
        auto operator<=>(const Complaint&) const = default;
    };
    std::set<Complaint> complaints; // of all evenings

private:
    void OnCreated() override;
    void Offer(const Ref<StoryFragmentData>& storyFragment) override;
    bool IsMoreToCome() const override { return !waiting.empty(); }
    void OnConversationLine(Ref<ConversationLine> line) override;
    void OnConversationResponseMenu(const std::vector<ConversationResponse>& responses) override;
    void LookAtSpeaker(const std::string& speaker);
    int CountKeepsakes(const std::string& storyPack);

    // One of the menu's answers. Whatever was asked often is left alone as long as there is something else:
    // so a way out is found where there is one. Answers that no evening has given yet come first: some are
    // open on one of hundreds only.
    int ChooseAnswer(std::vector<ConversationResponse> answers);
    int ClosedAnswer() const;
    void PlayWaiting();
    void PlayStory(const std::string& scene);
    // The prologue or the epilogue, whose lines follow each other on one page.
    void PlayYears(const std::string& conversation);
    void TellUnread();
    // A fragment that is offered, or the next turn. False at the end of the story.
    bool GoOn();
    bool IsPlaceThere(const std::string& place);
    bool IsThere(const std::string& name, const Ref<StoryFragmentData>& fragment);
    void LookAtStep();
    void PlayFragment(const Ref<StoryFragmentData>& fragment);
    void ForceStart(const std::string& nameInDatabase);
    void Decide(const DecisionData& decision);
    void SignOrVeto(const BillData& bill);
    void Answer(const StoryFragmentData& question, const std::string& text, const std::string& instruction);
    void RefreshFigures();
    bool IsTrying() const override { return isTrying; }

    std::shared_ptr<const DialogueDatabase> story;
    std::vector<std::string> sceneNames;
    std::string sceneName; // of the story that is played
    decltype(Moment::fields) changedFields;
    Ref<DialogueRuntimeController> controller;
    std::vector<ConversationResponse> menu;
    std::map<int, int> given; // how often each answer, in this conversation
    std::string title;
    int lastLine = 0;  // an entry with a text
    int lastEntry = 0; // or without one
    std::vector<Ref<StoryFragmentData>> waiting;
    std::map<std::string, int> keepsakes; // how many, by their story pack
    bool isEndCalled = false;
    bool hasMadeWay = false; // for another conversation
    bool waitsAtMenusOnly = false;
    bool isUnread = false; // the last line, as long as no menu follows
};
