#pragma once

#include "platform/dialogue/StoryMistake.h"

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace pugi {
class xml_attribute;
class xml_document;
class xml_node;
} // namespace pugi

class DialogueDatabase;

// One of the files of a story while it is read: it gives the texts as the writer
// meant them, and keeps the mistakes with their places.
class StoryFile {
public:
    StoryFile(std::string path, DialogueDatabase& database);

    // The root element, or none after a mistake. The document must live on, its texts stand in the database's
    // memory.
    pugi::xml_node Load(pugi::xml_document& document);

    // Prose runs over several lines of the file: they are joined, and an empty one starts a paragraph.
    std::string_view ReadText(const pugi::xml_node& element) const;

    // Reading goes on, to find the others too. Blanks between two tags are no mistake.
    void Report(const pugi::xml_node& element, const std::string& message);
    void Report(std::ptrdiff_t offset, const std::string& message);
    const std::vector<StoryMistake>& Mistakes() const { return mistakes; }

    DialogueDatabase& Database() const { return database; }

private:
    std::string path;
    DialogueDatabase& database;
    std::vector<StoryMistake> mistakes;
};
