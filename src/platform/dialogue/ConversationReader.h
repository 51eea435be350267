#pragma once

#include "platform/dialogue/DialogueDatabase.h"

#include <cstddef>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace pugi {
class xml_node;
}

class StoryFile;
struct Marks;

// Where somebody speaks: that there is such an actor is known once all files are read.
struct SpeakerMention {
    StoryFile* file = nullptr;
    std::ptrdiff_t offset = 0;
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

    // The conditions and scripts are still in the narrative syntax.
    DialogueConversation Read(const pugi::xml_node& conversation);

private:
    // The entries with which a part begins, the first valid one plays. A negative number stands for a label.
    using Beginning = std::vector<int>;

    Beginning ReadList(const pugi::xml_node& parent, const Beginning& after);
    Beginning ReadElement(const pugi::xml_node& element, const Beginning& after);
    Beginning ReadBranches(const pugi::xml_node& element, const Beginning& after);
    Beginning ReadChoices(const pugi::xml_node& parent, const Beginning& after);
    int ReadChoice(const pugi::xml_node& element, const Beginning& after);

    int Add(DialogueEntry entry);
    int AddLine(const pugi::xml_node& element, const Marks& marks, std::string_view speaker,
                const Beginning& after);
    int AddInstruction(std::string_view instruction, const Beginning& after);
    // A part that plays only under a condition.
    Beginning Under(std::string_view condition, const Beginning& part, const Beginning& otherwise);
    std::string_view MakeId(std::string_view speaker, std::string_view text) const;

    Beginning Jump(const pugi::xml_node& element, std::string_view label);
    int LabelNumber(std::string_view label);
    void SetLabel(const pugi::xml_node& element, std::string_view label, Beginning beginning);
    bool CheckJumps();
    void ResolveLabels(const pugi::xml_node& conversation);
    bool Resolve(std::span<const int> beginning, std::size_t depth, std::vector<int>& links) const;

    StoryFile& file;
    std::string_view player;
    SpeakerMentions& mentions;
    DialogueConversation result;
    Beginning end;

    std::unordered_map<std::string_view, int> labelNumbers;
    std::vector<Beginning> labels;                                  // by number
    std::vector<std::pair<std::ptrdiff_t, std::string_view>> jumps; // where a <goto> stands, and its label
};
