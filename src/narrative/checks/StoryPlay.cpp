/*
 * Plays the whole story by chance and by exhaustive answers, and turns what goes wrong or is never
 * reached into findings. Run works out which scenes have stories and hands them to Play, which
 * drives one StoryEvening through up to three stages: random evenings, every answer, and the
 * report. Each later stage depends on the complaints that the evening has gathered so far. What
 * the evening has heard, played and reached is compared with the story database at the end.
 */
#include "narrative/checks/StoryPlay.h"

#include "narrative/StoryHost.h"
#include "narrative/checks/EveryAnswer.h"
#include "narrative/checks/StoryCheck.h"
#include "narrative/checks/StoryEvening.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/DialogueValue.h"
#include "platform/scene/Console.h"
#include "platform/scene/Graveyard.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Texts.h"

#include <algorithm>
#include <map>
#include <random>

namespace {

// An upper limit only: the loop in Play stops at the first seed before which everything has been
// heard.
constexpr unsigned mostEvenings = 200;

// The same on every machine.
StoryEvening::Choose Dice(unsigned seed) {
    // The standard fixes the numbers of std::mt19937 but not those of its distributions, so the
    // remainder is taken by hand: a draw of 11 among 4 answers picks 3. The count must not be
    // zero. The generator is part of the closure, so a copy of the function continues from the
    // same state.
    return [random = std::mt19937(seed)](std::size_t count) mutable { return random() % count; };
}

// Entries without text can't be heard, so they must not count as missing.
bool IsSpoken(const DialogueEntry& entry) {
    return !entry.GetText("Dialogue Text").empty();
}

// Forms the key that is looked up in the evening's heard texts. Two entries of one conversation
// with the same text share a key, so hearing either counts for both.
std::string HeardAs(const DialogueConversation& conversation, const DialogueEntry& entry) {
    return std::string(conversation.title) + ": " + std::string(entry.GetText("Dialogue Text"));
}

} // namespace

StoryPlay::StoryPlay(std::shared_ptr<const DialogueDatabase> story, StoryFindings& findings)
    : story(std::move(story)), findings(findings) {}

// Collects the scenes of those story packs that have a scene and at least one turn. The map sorts
// them by pack index, and an index that is missing or no number counts as 0.
void StoryPlay::Run() {
    std::map<int, std::string> scenes; // in the order in which their stories follow each other
    for (const DialogueActor& pack : story->actors) {
        const DialogueField* scene = pack.FindField("EngineSceneName");
        const DialogueField* index = pack.FindField("StoryPackIndex");
        const bool hasTurns =
            std::any_of(story->actors.begin(), story->actors.end(), [&](const DialogueActor& turn) {
                // A turn names its pack by text, so this comparison is the only link between the
                // two.
                const DialogueField* assigned = turn.FindField("AssignedStoryPack");
                return turn.FindField("IsTurn") && assigned && assigned->text == pack.name;
            });
        if (scene && hasTurns)
            scenes[index ? ParseNumber<int>(std::string(index->text)).value_or(0) : 0] = scene->text;
    }
    std::vector<std::string> sceneNames;
    for (const auto& [index, scene] : scenes)
        sceneNames.push_back(scene);
    if (!sceneNames.empty())
        Play(sceneNames);
}

void StoryPlay::Play(const std::vector<std::string>& sceneNames) {
    StoryEvening& evening = StoryEvening::Create(story, sceneNames);
    // Errors and exceptions that reach the console during play become complaints about whatever is
    // being played at that moment; warnings don't count.
    Console::OnEverything().Add(Ref<Referable>(&evening), [&evening](const ConsoleMessage& message) {
        if (message.kind == ConsoleKind::Error || message.kind == ConsoleKind::Exception)
            evening.Complain("playing this goes wrong: " + message.text);
    });
    // The copy has to be taken before the two functions are replaced, because it is what the host
    // gets back at the end.
    const StoryHost host = StoryHost::Instance();
    StoryHost::Instance().currentTurnNo = &StoryEvening::CurrentTurnNo;
    StoryHost::Instance().currentStepNo = &StoryEvening::CurrentStepNo;
    for (unsigned seed = 1; seed <= mostEvenings && !IsAllHeard(evening); ++seed)
        evening.Play(Dice(seed));
    // Trying every answer is reserved for a story that random play got through without a
    // complaint.
    if (evening.complaints.empty())
        TryEveryAnswer(evening);
    // Asked again, since the stage before may have added complaints. Unheard lines are told only
    // when there are none.
    if (evening.complaints.empty())
        TellWhatIsUnheard(evening);
    TellComplaints(evening);
    StoryHost::Instance() = host;
    // The evening lives in a scene, so all reports must be made before this, and the reference
    // must not be used afterwards.
    Scenes::DestroyAll();
    Graveyard::Clear();
}

// Chance rarely finds the one sequence of answers that leads nowhere.
void StoryPlay::TryEveryAnswer(StoryEvening& evening) {
    constexpr int moments = 2;         // in the life of different presidents, for each conversation
    constexpr int answersAtMost = 200; // the prologue has too many to try them all
    constexpr unsigned presidents = 6;
    // Counted across all the presidents, as the map outlives the single evenings.
    std::map<std::string, int> tried;
    evening.onConversation = [&](const std::string& title) {
        if (++tried[title] > moments)
            return;
        // Both the variables and the chooser are kept, so that the evening goes on after the trial
        // as if it had not happened.
        const DialogueValue variables = DialogueState::ReadVariables();
        const StoryEvening::Choose choose = evening.choose;
        EveryAnswer answers;
        evening.choose = [&](std::size_t count) { return answers.Choose(count); };
        int count = 0;
        do {
            // Each pass has to start from the same variables, or the answers of one pass would
            // change the conditions of the next.
            DialogueState::ReplaceVariables(variables.AsTable());
            // The conversation runs at least once. The count rises after each pass that leaves
            // more to try, so after pass 200 it is 200 and the loop ends.
            evening.PlayConversation(title);
        } while (answers.Next() && ++count < answersAtMost && evening.complaints.empty());
        DialogueState::ReplaceVariables(variables.AsTable());
        // The temporary chooser refers to the local answers, so it must be gone before this
        // function returns.
        evening.choose = choose;
    };
    for (unsigned seed = 1; seed <= presidents; ++seed)
        evening.Play(Dice(seed));
    // The callback refers to the local map and must not outlive it.
    evening.onConversation = nullptr;
}

// True when each entry with a text has its key among the heard ones; a single missing line makes
// Play start another evening.
bool StoryPlay::IsAllHeard(const StoryEvening& evening) const {
    return std::all_of(
        story->conversations.begin(), story->conversations.end(), [&](const auto& conversation) {
            return std::all_of(
                conversation.entries.begin(), conversation.entries.end(), [&](const auto& entry) {
                    return !IsSpoken(entry) || evening.heard.contains(HeardAs(conversation, entry));
                });
        });
}

// A conversation that is never played is one mistake, however many lines it has.
void StoryPlay::TellWhatIsUnheard(const StoryEvening& evening) {
    for (const DialogueConversation& conversation : story->conversations) {
        if (StoryCheck::IsLeftOut(conversation.title))
            continue;
        if (!evening.played.contains(std::string(conversation.title))) {
            findings.Add(conversation.title, "no evening comes to this conversation");
            continue;
        }
        for (const DialogueEntry& entry : conversation.entries)
            if (IsSpoken(entry) && !evening.heard.contains(HeardAs(conversation, entry)))
                findings.Add(entry.GetText("Dialogue Text"), "no evening comes to this line");
    }
    // Decrees and turns are records and not conversations, so they are looked up by name in the
    // evening's papers and reached turns.
    for (const DialogueActor& record : story->actors)
        if (record.FindField("IsDecree") && !StoryCheck::IsLeftOut(record.name) &&
            !evening.papers.Seen().contains(std::string(record.name)))
            findings.Add(record.name, "no evening comes to this decree");
    for (const DialogueActor& turn : story->actors)
        if (turn.FindField("IsTurn") && !StoryCheck::IsLeftOut(turn.name) &&
            !evening.reachedTurns.contains(std::string(turn.name)))
            findings.Add(turn.name, "no evening comes to this turn");
}

// Looks up the subject of each complaint among the records and the conversations. The place then
// views the story's own text and not the evening's copy; it stays empty if nothing matches, and
// the complaint is still passed on.
void StoryPlay::TellComplaints(const StoryEvening& evening) {
    for (const StoryEvening::Complaint& complaint : evening.complaints) {
        std::string_view place;
        for (const DialogueActor& record : story->actors)
            if (record.name == complaint.subject)
                place = record.name;
        for (const DialogueConversation& conversation : story->conversations) {
            if (conversation.title != complaint.subject)
                continue;
            place = conversation.title;
            for (const DialogueEntry& entry : conversation.entries)
                if (!complaint.line.empty() && entry.GetText("Dialogue Text") == complaint.line)
                    place = entry.GetText("Dialogue Text");
        }
        findings.Add(place, complaint.message);
    }
}
