#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace pugi {
class xml_attribute;
class xml_document;
class xml_node;
} // namespace pugi

class DialogueDatabase;

// One of the files of a story while it is read: it gives the texts as the writer
// meant them, and says where a mistake stands.
class StoryFile {
public:
    StoryFile(std::string path, DialogueDatabase& database);

    // The root element. The document must live on, its texts stand in the database's memory.
    pugi::xml_node Load(pugi::xml_document& document) const;

    // Prose runs over several lines of the file: they are joined, and an empty one starts a paragraph.
    std::string_view ReadText(const pugi::xml_node& element) const;

    [[noreturn]] void Fail(const pugi::xml_node& element, const std::string& message) const;
    [[noreturn]] void Fail(std::ptrdiff_t offset, const std::string& message) const;

    DialogueDatabase& Database() const { return database; }

private:
    std::string path;
    DialogueDatabase& database;
};
