#pragma once

#include "platform/dialogue/ConversationReader.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/StoryFile.h"

#include <cstddef>
#include <memory_resource>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

class StoryMarkup;

// What the files of a story tell each other.
struct StoryNames {
    std::pmr::monotonic_buffer_resource memory;
    std::pmr::unordered_map<std::string_view, const StoryFile*> variables{&memory};
    std::unordered_map<std::string_view, const StoryFile*> conversations;
    SpeakerMentions speakers;
};

// One file of a story, which adds what it says to the database.
class StoryPart {
public:
    StoryPart(const std::string& path, DialogueDatabase& database);

    // The markup is only lent.
    void Read(StoryMarkup& markup, SpeakerMentions& speakers);
    // Reports where a name stands that another part has.
    void AddNames(StoryNames& names);

    const std::vector<StoryMistake>& Mistakes() const { return file.Mistakes(); }

private:
    void ReadVariables(const StoryElement& element);
    void ReadActor(const StoryElement& element);
    void ReadFields(const StoryElement& element, bool isSlot);
    void NumberSlot(std::size_t firstField);
    std::string_view MarkerOf(std::string_view kind);

    struct Named {
        std::string_view name;
        const char* place;
    };

    DialogueDatabase& database;
    StoryFile file;
    std::vector<Named> variables;
    std::vector<Named> conversations;
    std::unordered_map<std::string_view, std::string_view> markers; // by kind

    // Of the actor that is being read.
    std::vector<DialogueField> fields;
    std::vector<std::pair<std::string_view, int>> slotNumbers; // the highest so far, by the field's title
};
