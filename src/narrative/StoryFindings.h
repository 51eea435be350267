#pragma once

#include "platform/dialogue/StoryMistake.h"

#include <cstddef>
#include <deque>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

class DialogueDatabase;
struct DialogueFile;

// What the checks find wrong in a story, each with its place in the story's files.
class StoryFindings {
public:
    explicit StoryFindings(const DialogueDatabase& story);

    using Names = std::vector<std::string_view>;

    // About a word in one of the story's texts. What could stand there instead is looked for when the finding
    // is told, so the names must live as long.
    void Add(std::string_view text, std::string_view word, std::string message, const Names* known = nullptr);
    // Where the names are the game's, a writer finds them nowhere else: all are told.
    void AddWithAll(std::string_view text, std::string_view word, std::string message, const Names& known);
    void Add(std::string_view text, std::string message) { Add(text, text, std::move(message)); }

    std::size_t Count() const { return findings.size(); }
    // The first ones, in the order of the files.
    std::vector<StoryMistake> Tell(std::size_t most = 50) const;

    // A script before it was converted; any other text as it is.
    std::string_view AsWritten(std::string_view text) const;
    // None for a text that isn't as it was written.
    const DialogueFile* FileOf(std::string_view text) const;

private:
    struct Place {
        std::string_view Path() const;
        const DialogueFile* file = nullptr;
        std::size_t offset = 0;
    };
    struct Finding {
        Place place;
        std::string message;
        std::string word;
        const Names* known;
        bool areAllTold = false;
    };
    Place Find(std::string_view text, std::string_view word);
    const std::string& FileText(const DialogueFile& file);

    const DialogueDatabase& story;
    std::unordered_map<const char*, std::string_view> copies;
    std::unordered_map<const DialogueFile*, std::string> fileTexts; // as they are on the disk
    std::deque<Finding> findings;                                   // a large story may have thousands
};
