#pragma once

#include <string>
#include <string_view>

// Prepares the story's texts for the screen: first the variables, then the links.
class StringExtensions {
public:
    // "Turn {BaseGame.TurnNo}" gives "Turn 3".
    static std::string ToVariableFormatted(std::string_view text);
    // Links free mentions of codex keywords, each entry by its longest keyword. An article leads to others, and
    // not to the one of its own title.
    static std::string ToHyperlinkFormatted(std::string_view text, std::string_view ownTitle = {});
    // Links free mentions of the titles of tooltips.
    static std::string ToTooltipFormatted(std::string_view text);
    // "SaveFile" gives "Save File".
    static std::string AddSpacesOnUppercase(std::string_view text);
};
