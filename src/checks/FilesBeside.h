#pragma once

#include "narrative/StoryFiles.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

class DialogueDatabase;
class StoryCheck;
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
    using CheckName = std::function<void(const StoryFiles::Field& field, std::string_view text)>;
    static void CheckElement(const StoryElement& element, const StoryFiles& kind, const CheckName& check);
    static void CheckPartners(const StoryElement& element, const StoryFiles& kind, StoryFindings& findings);
    static void CheckAmong(std::string_view name, std::string_view list, const StoryElement& file,
                           StoryFindings& findings);
    static void CheckFile(const File& file, StoryCheck& check, StoryFindings& findings);

    std::vector<File> files;
};
