#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Font;

// The fonts of the game, read from the assets when the first one is asked for. The table "fonts/fonts.txt"
// has one a line: family, style and file, separated by tabs.
class FontLibrary {
public:
    // The family's regular style when it lacks the one asked for; none for an unknown family.
    static const Font* Find(std::string_view family, std::string_view style = "Regular");
    static const Font* FindExactly(std::string_view family, std::string_view style);
    // What text is set in until it is told otherwise.
    static const Font& Default();
    static const std::vector<std::unique_ptr<Font>>& All();
};
