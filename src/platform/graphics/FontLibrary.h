#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Font;

// The fonts of the game, named in a table beside their files.
//
// Unless a folder is loaded first, they are found beside the program or where the build makes them.
class FontLibrary {
public:
    // Reads fonts.txt of the folder: family, style and file, one font a line, separated by tabs.
    static void Load(const std::string& folder);

    // The family's regular style when it lacks the one asked for; none for an unknown family.
    static const Font* Find(std::string_view family, std::string_view style = "Regular");
    static const Font* FindExactly(std::string_view family, std::string_view style);
    static const Font* FindAsset(std::string_view assetName);
    // What text is set in until it is told otherwise.
    static const Font& Default();
    static const std::vector<std::unique_ptr<Font>>& All();
};
