#pragma once

#include "platform/dialogue/DialogueDatabase.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

// Reads a story written by hand in XML files into a database. The form of the
// files is told in docs/story.md.
//
// Conditions and instructions are written in the narrative syntax. How that
// becomes Lua is the game's affair: it hands in the conversion, which is called
// once all variable names are known.
class StoryReader {
public:
    using Conversion = std::function<std::string(std::string_view text, const DialogueDatabase& database)>;

    explicit StoryReader(Conversion conversion);

    // The files' contents follow one another. Fails with std::runtime_error, whose
    // text names file, line and what was expected there.
    DialogueDatabase ReadFiles(const std::vector<std::string>& paths) const;
    // All *.xml files of a folder and its subfolders, ordered by path.
    DialogueDatabase ReadFolder(const std::string& folder) const;

private:
    Conversion conversion;
};
