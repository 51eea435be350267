#pragma once

#include "platform/dialogue/DialogueDatabase.h"

#include <string>
#include <vector>

// Reads a story written by hand in XML files into a database. The form of the
// files is told in docs/story.md.
class StoryReader {
public:
    // All files together are one story. Fails with a StoryError, which has all that is wrong.
    static DialogueDatabase ReadFiles(const std::vector<std::string>& paths);
    // All *.xml files of a folder and its subfolders, ordered by path.
    static DialogueDatabase ReadFolder(const std::string& folder);
};
