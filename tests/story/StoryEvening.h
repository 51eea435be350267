#pragma once

#include "platform/dialogue/ConversationListener.h"
#include "platform/scene/Component.h"

#include <functional>
#include <set>
#include <string>
#include <vector>

class DialogueRuntimeController;
class StoryFragmentData;
class TurnData;

// Plays Kastmoor from the prologue to the end without a screen and without time: the flow of turns and steps
// in its plainest form, with the real conversations, conditions and scripts.
class StoryEvening : public Component, public ConversationListener {
public:
    // Makes the scene that it needs.
    static StoryEvening& Create();
    static void Describe(Description<StoryEvening>& description);

    // Answers with one of so many.
    using Choose = std::function<std::size_t(std::size_t count)>;

    // The whole story, from its beginning.
    void Play(Choose choose);
    // From where the variables stand. Fails the test when it breaks off.
    void PlayConversation(const std::string& title);

    Choose choose;
    std::function<void(const std::string& title)> onConversation; // before it starts

    std::set<std::string> heard;        // every text and answer, with its conversation
    std::vector<std::string> fragments; // of this evening, in the order in which they were played
    std::vector<std::string> turns;

private:
    void OnConversationLine(Ref<ConversationLine> line) override;
    void OnConversationResponseMenu(const std::vector<ConversationResponse>& responses) override;

    void RegisterFunctions();
    void PlayTurn(const TurnData& turn);
    void PlayStep(const std::string& name);
    void PlayFragment(const Ref<StoryFragmentData>& fragment);
    void EndTurn();
    static void LimitFigures();

    Ref<DialogueRuntimeController> controller;
    std::vector<ConversationResponse> menu;
    std::string title;
    std::string lastLine;
    bool isEndCalled = false;
};
