#pragma once

#include "narrative/StoryFindings.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class DialogueDatabase;
struct DialogueActor;
struct DialogueConversation;
class StoryEvening;

// Plays a story on many evenings, each time with other answers, and tells what can't be heard or goes wrong.
class StoryPlay {
public:
    StoryPlay(std::shared_ptr<const DialogueDatabase> story, StoryFindings& findings);
    // Every story pack that has turns, one after the other on the same evening.
    void Run();

private:
    void Play(const std::vector<std::string>& sceneNames);
    void TryEveryAnswer(StoryEvening& evening);
    bool IsAllSeen(const StoryEvening& evening) const;
    void TellWhatIsUnheard(StoryEvening& evening);
    void TellUnheardLines(const DialogueConversation& conversation, const StoryEvening& evening);
    bool IsForgotten(const DialogueActor& forgotten) const;
    // By a script of the story.
    bool IsSet(std::string_view variable) const;
    void TellNeverSwitchedOn(StoryEvening& evening);
    bool TellForgotten(const StoryEvening& evening);
    bool TellFirstUnseen(StoryEvening& evening);
    void TellUnseen(const DialogueActor& fragment, StoryEvening& evening);
    bool TellLostWars(StoryEvening& evening);
    // ", and none changes Treasury.Gold", for what a condition waits for in vain.
    static std::string NothingChanges(std::string_view condition, StoryEvening& evening);
    void TellComplaints(const StoryEvening& evening);
    void TellUntitled(const StoryEvening& evening);
    std::string_view FindScript(std::string_view script) const;
    std::string_view FindPlace(std::string_view subject, int entryId) const;

    std::shared_ptr<const DialogueDatabase> story;
    StoryFindings& findings;
};
