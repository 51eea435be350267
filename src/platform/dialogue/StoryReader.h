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
    using IsVariable = std::function<bool(std::string_view name)>;
    using Conversion = std::function<std::string(std::string_view text, const IsVariable& isVariable)>;

    // All files together are one story. Fails with a StoryError, which has all that is wrong.
    static DialogueDatabase ReadFiles(const std::vector<std::string>& paths, const Conversion& conversion);
    // All *.xml files of a folder and its subfolders, ordered by path.
    static DialogueDatabase ReadFolder(const std::string& folder, const Conversion& conversion);
};
