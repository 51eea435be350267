#pragma once

#include "platform/dialogue/StoryMistake.h"

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

class DialogueDatabase;
class StoryMarkup;
struct StoryElement;

// One of the files of a story while it is read: it gives the texts as the writer
// meant them, and keeps the mistakes with their places.
class StoryFile {
public:
    StoryFile(std::string path, DialogueDatabase& database);

    // The element that holds all others, or none after a mistake. The markup must live on; texts stand in the
    // database's memory.
    const StoryElement* Load(StoryMarkup& markup);

    // Prose runs over several lines of the file: they are joined, and an empty one starts a paragraph.
    std::string_view ReadText(const StoryElement& element) const;

    // Reading goes on, to find the others too. Blanks between two tags are no mistake.
    void Report(const StoryElement& element, const std::string& message);
    // The place is an address in the file's text.
    void Report(const char* place, const std::string& message);
    const std::vector<StoryMistake>& Mistakes() const { return mistakes; }

    const std::string& Path() const { return path; }

    DialogueDatabase& Database() const { return database; }

private:
    std::string path;
    DialogueDatabase& database;
    const char* text = nullptr;
    std::vector<StoryMistake> mistakes;
};
