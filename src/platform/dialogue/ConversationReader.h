#pragma once

#include "platform/dialogue/DialogueDatabase.h"

#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

class StoryFile;
struct Marks;
struct StoryElement;

// Where somebody speaks: that there is such an actor is known once all files are read.
struct SpeakerMention {
    StoryFile* file = nullptr;
    const char* place = nullptr;
    bool isPlayer = false;
};
using SpeakerMentions = std::unordered_map<std::string_view, SpeakerMention>;

// The first mention counts, but one as the player before all others.
void AddMention(SpeakerMentions& mentions, std::string_view speaker, const SpeakerMention& mention);

// Turns a conversation, written as a list that plays from top to bottom, into
// entries that lead to one another.
//
// It works from the last element back to the first, since an entry must know
// what comes after it.
class ConversationReader {
public:
    // The player's lines are spoken by the given actor where they don't say otherwise.
    ConversationReader(StoryFile& file, std::string_view player, SpeakerMentions& mentions);

    DialogueConversation Read(const StoryElement& conversation);

private:
    // The entries with which a part begins, the first valid one plays. A negative number stands for a label.
    using Beginning = std::span<const int>;

    Beginning ReadList(const StoryElement& parent, Beginning after);
    Beginning ReadElement(const StoryElement& element, Beginning after);
    Beginning ReadBranches(const StoryElement& element, Beginning after);
    Beginning ReadChoices(const StoryElement& parent, Beginning after);
    int ReadChoice(const StoryElement& element, Beginning after);

    // The entry is there until the next one is added.
    DialogueEntry& Add(Beginning after);
    int AddLine(const StoryElement& element, const Marks& marks, std::string_view speaker, Beginning after);
    int AddInstruction(std::string_view instruction, Beginning after);
    Beginning BeginWith(int entry, Beginning otherwise = {});
    // A part that plays only under a condition.
    Beginning Under(std::string_view condition, Beginning part, Beginning otherwise);

    Beginning Jump(const StoryElement& element, std::string_view label);
    int LabelNumber(std::string_view label);
    void SetLabel(const StoryElement& element, std::string_view label, Beginning beginning);
    bool CheckJumps();
    void NumberEntries(const StoryElement& conversation);
    bool Resolve(Beginning beginning, std::size_t depth);

    StoryFile& file;
    std::string_view player;
    SpeakerMentions& mentions;
    DialogueConversation result;
    Beginning end;
    std::vector<int> links; // of the entry that is being made

    std::unordered_map<std::string_view, int> labelNumbers;
    std::vector<Beginning> labels;                                       // by number
    std::vector<std::pair<const StoryElement*, std::string_view>> jumps; // each <goto> with its label
};
