#pragma once

#include "platform/dialogue/ConversationLine.h"
#include "platform/dialogue/DialogueInterface.h"
#include "platform/scene/Component.h"

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

struct DialogueConversation;
struct DialogueEntry;

// Plays the story's conversations, one at a time, through the active dialogue
// interface.
//
// A line with a text waits for OnConversationContinue, a menu for a choice; what
// has no text goes on by itself. Scripts and listeners may start, stop, pause and
// continue from inside every call: the player then goes on once they have returned.
class DialogueRuntimeController : public Component {
public:
    static void Describe(Description<DialogueRuntimeController>& description);

    // Makes Lua of the syntax in which the story's conditions and scripts are written.
    static void SetConversion(std::string (*toLua)(std::string_view text));

    // The one that runs ends first. The start message arrives before this returns. An unknown title is
    // reported, and the conversation starts and ends at once, so that no panel waits for it.
    void StartConversation(const std::string& title, Ref<SceneObject> actor = nullptr);
    // Goes on where an earlier run left off: the entry's script has had its effect and doesn't run again.
    void ResumeConversation(const std::string& title, int entryId, Ref<SceneObject> actor = nullptr);
    bool IsConversationActive() const { return conversation != nullptr; }
    // A script that asks this belongs to the conversation.
    bool IsDriving() const { return isDriving; }
    // Where ResumeConversation goes on; 0 without a conversation, and at its start.
    int CurrentEntryId() const;
    // As things stand: what scripts still change before the end doesn't count.
    bool IsAtLastLine() const;

    void StopConversation();
    // There is never more than one. This stops it without an end message: the caller sees to the rest.
    void StopAllConversations();

    // Stops first; the interface before hears of the end.
    void SetDialogueInterface(Ref<DialogueInterface> newInterface);

    // Nothing moves on until resumed. Ends with the conversation.
    void Pause() { isPaused = true; }
    void Unpause() { isPaused = false; }
    bool IsPaused() const { return isPaused; }

    // Ignored while paused, at a menu and without a conversation.
    void OnConversationContinue();
    void ChooseResponse(int entryId);

protected:
    void OnFrame() override;

private:
    enum class Step { None, WaitForContinue, WaitForChoice, MoveOn, PlayChoice };
    struct Next {
        const DialogueEntry* entry = nullptr; // of someone else than the player
        std::vector<const DialogueEntry*> choices;
    };

    bool Begin(const std::string& title, Ref<SceneObject> newActor);
    void MakeWay();
    void Clear();
    void Drive();
    void MoveOn();
    void Play(const DialogueEntry& entry, bool isResumed);
    void ShowMenu(const std::vector<const DialogueEntry*>& choices);
    void FindNext(std::span<const int> links, int depth, Next& next) const;
    void Tell(const std::function<void(ConversationListener&)>& message);

    Ref<DialogueInterface> dialogueInterface;

    std::shared_ptr<const DialogueConversation> conversation;
    Ref<SceneObject> actor;
    const DialogueEntry* current = nullptr;
    std::vector<int> offered; // the entries of the menu
    Step step = Step::None;
    int run = 0; // counts beginnings and ends: tells whether a call has changed the conversation
    bool isPaused = false;
    bool isDriving = false;
    int stepsThisFrame = 0;
};
