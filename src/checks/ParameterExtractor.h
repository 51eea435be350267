#pragma once

#include <string>
#include <string_view>
#include <vector>

// Finds what a script's calls name in quotes, for functions that don't say what their texts stand for: mostly
// they are names of records. Texts with a word that speaks of something else aren't examined.
class ParameterExtractor {
public:
    // Each once, in the order in which they stand there.
    static std::vector<std::string> ExtractUniqueParameters(std::string_view input);

private:
    static bool IsValidInput(std::string_view input);
    static std::size_t FindMatchingClosingParen(std::string_view input, std::size_t openPos);
    static void ExtractQuotedStrings(std::string_view content, std::vector<std::string>& parameters);
    static bool IsValidParameter(std::string_view param);
};
