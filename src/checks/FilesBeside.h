#pragma once

#include <string>
#include <vector>

class DialogueDatabase;
class StoryCheck;
class StoryFiles;
class StoryFindings;
struct StoryElement;

// What lies beside a story's folder and speaks of it (see StoryFiles), checked as the story's own texts are.
class FilesBeside {
public:
    // Keeps the files in the story, where findings look for their place.
    FilesBeside(const std::string& storyFolder, DialogueDatabase& story);
    void Check(StoryCheck& check, StoryFindings& findings) const;

private:
    struct File {
        const StoryFiles* kind;
        std::string path;
        std::string content;
        char* text; // the same, to be read in place
    };
    static void CheckElement(const StoryElement& element, const StoryFiles& kind, StoryCheck& check);
    static void CheckFile(const File& file, StoryCheck& check, StoryFindings& findings);

    std::vector<File> files;
};
