#pragma once

#include "platform/dialogue/ConversationReader.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/StoryFile.h"
#include "platform/dialogue/StoryReader.h"

#include <cstddef>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <utility>
#include <vector>

// What the files of a story tell each other.
struct StoryNames {
    std::unordered_set<std::string_view> variables;
    std::unordered_set<std::string_view> conversations;
    SpeakerMentions speakers;
};

// One file of a story. Until AddNames it knows nothing of the others.
class StoryPart {
public:
    explicit StoryPart(const std::string& path);
    StoryPart(const StoryPart&) = delete; // the file writes into the database
    StoryPart& operator=(const StoryPart&) = delete;

    void Read();
    // Reports where a name stands that another part has.
    void AddNames(StoryNames& names);
    void Convert(const StoryReader::Conversion& conversion, const StoryReader::IsVariable& isVariable);

    DialogueDatabase& Database() { return database; }
    const std::vector<StoryMistake>& Mistakes() const { return file.Mistakes(); }

private:
    void ReadVariables(const pugi::xml_node& element);
    void ReadActor(const pugi::xml_node& element);
    void ReadFields(const pugi::xml_node& element, int slot);
    int NumberSlot(const pugi::xml_node& slot);
    std::string_view MarkerOf(std::string_view kind);

    DialogueDatabase database;
    StoryFile file;
    std::vector<std::ptrdiff_t> variableOffsets;     // in the file, one for each in the database
    std::vector<std::ptrdiff_t> conversationOffsets; // the same
    SpeakerMentions speakers;
    std::unordered_map<std::string_view, std::string_view> markers; // by kind

    // Of the actor that is being read.
    std::vector<DialogueField> fields;
    std::vector<std::pair<std::string_view, int>> slotNumbers; // the highest so far, by the field's title
};
