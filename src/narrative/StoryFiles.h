#pragma once

#include "narrative/TextMeaning.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

// Files beside the story that speak of it, as an operation of the war does: what stands in their fields. It
// is said beside the code that reads them, and the story's checks go by it:
//   static const StoryFiles files("war", &StoryFiles::Read<WarOperationData>, {{"condition",
//   Means::Condition}});
class StoryFiles {
public:
    struct Field {
        std::string_view name; // wherever in the file; a list has commas between its names
        TextMeaning meaning;
        std::string_view among{};    // the field of the whole file that has to name it, too
        std::string_view included{}; // only what a scene file says of this one, where it includes it
        std::string_view partner{};  // another field that has to stand beside it
    };
    // Fails with a SceneFileError, "path:12: what is wrong", at what the game can't read.
    using Reader = void (*)(const std::string& xml, const std::string& path);

    StoryFiles(std::string_view folder, Reader read, std::vector<Field> fields);
    static const std::vector<const StoryFiles*>& All();

    template <typename Asset>
    static void Read(const std::string& xml, const std::string& path) {
        Asset::FromFile(std::as_bytes(std::span(xml)), path);
    }

    // None for a field that is only words.
    const Field* Find(std::string_view field, std::string_view included) const;

    const std::string_view folder;
    const Reader read;

private:
    const std::vector<Field> fields;
};
