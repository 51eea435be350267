#include "platform/scene/Texts.h"

#include <algorithm>
#include <array>

std::size_t CharacterCount(std::string_view text) {
    return static_cast<std::size_t>(std::ranges::count_if(text, BeginsCharacter));
}

std::string Lowered(std::string_view text) {
    std::string lowered(text);
    for (char& letter : lowered)
        if (letter >= 'A' && letter <= 'Z')
            letter = static_cast<char>(letter - 'A' + 'a');
    return lowered;
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    while (true) {
        const std::size_t end = text.find(separator);
        parts.push_back(text.substr(0, end));
        if (end == std::string_view::npos)
            return parts;
        text.remove_prefix(end + 1);
    }
}

void ReplaceAll(std::string& text, std::string_view found, std::string_view replacement) {
    for (std::size_t at = text.find(found); at != std::string::npos;
         at = text.find(found, at + replacement.size()))
        text.replace(at, found.size(), replacement);
}

std::optional<double> ParseDecimal(std::string text) {
    std::replace(text.begin(), text.end(), ',', '.');
    return ParseNumber<double>(text);
}

std::string NumberText(double number) {
    std::array<char, 400> digits;
    const auto end =
        std::to_chars(digits.data(), digits.data() + digits.size(), number, std::chars_format::fixed);
    return {digits.data(), end.ptr};
}
