#include "checks/ParameterExtractor.h"

#include "platform/scene/Texts.h"

#include <algorithm>
#include <array>
#include <cstdint>

static constexpr auto otherMatters = std::to_array<std::string_view>(
    {"!(", "Variable[", "WarToken", "Spawn", "Achievement", "Tile", "CharacterTitle", "CountryRelationship",
     "CountryGovernment", "Objective", "SoundEffect", "Music", "Ambience"});

std::vector<std::string> ParameterExtractor::ExtractUniqueParameters(std::string_view input) {
    std::vector<std::string> parameters;
    if (!IsValidInput(input))
        return parameters;
    std::size_t open = input.find('(');
    while (open != std::string_view::npos) {
        const std::size_t close = FindMatchingClosingParen(input, open);
        if (close == std::string_view::npos)
            break;
        ExtractQuotedStrings(input.substr(open + 1, close - open - 1), parameters);
        open = input.find('(', close + 1);
    }
    return parameters;
}

bool ParameterExtractor::IsValidInput(std::string_view input) {
    return input.find('(') != std::string_view::npos &&
           std::none_of(otherMatters.begin(), otherMatters.end(),
                        [&](std::string_view word) { return input.find(word) != std::string_view::npos; });
}

// Brackets in quotes and escaped characters don't count.
std::size_t ParameterExtractor::FindMatchingClosingParen(std::string_view input, std::size_t openPos) {
    int depth = 1;
    bool isQuoted = false;
    for (std::size_t at = openPos + 1; at < input.size(); ++at) {
        if (input[at] == '\\')
            ++at;
        else if (input[at] == '"')
            isQuoted = !isQuoted;
        else if (!isQuoted && input[at] == '(')
            ++depth;
        else if (!isQuoted && input[at] == ')' && --depth == 0)
            return at;
    }
    return std::string_view::npos;
}

void ParameterExtractor::ExtractQuotedStrings(std::string_view content,
                                              std::vector<std::string>& parameters) {
    for (std::size_t start = content.find('"'); start != std::string_view::npos;
         start = content.find('"', start)) {
        std::string parameter;
        std::size_t at = start + 1;
        for (; at < content.size() && content[at] != '"'; ++at) {
            at += content.substr(at).starts_with("\\\"");
            parameter += content[at];
        }
        if (at >= content.size())
            return;
        if (IsValidParameter(parameter) &&
            std::find(parameters.begin(), parameters.end(), parameter) == parameters.end())
            parameters.push_back(std::move(parameter));
        start = at + 1;
    }
}

bool ParameterExtractor::IsValidParameter(std::string_view param) {
    return !param.empty() && !ParseNumber<std::int32_t>(Trimmed(param));
}
