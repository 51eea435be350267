#pragma once

#include <charconv>
#include <cmath>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// Small things that everybody does with texts. None of them follows the machine's locale.

constexpr std::string_view blankCharacters = " \t\r\n\v\f";

constexpr bool IsBlank(char character) {
    return character == ' ' || (character >= '\t' && character <= '\r');
}

// A to Z, a to z and 0 to 9.
constexpr bool IsPlainLetterOrDigit(char character) {
    return (character >= 'a' && character <= 'z') || (character >= 'A' && character <= 'Z') ||
           (character >= '0' && character <= '9');
}

// Of a UTF-8 text: every other byte belongs to the character before it.
constexpr bool BeginsCharacter(char byte) {
    return (static_cast<unsigned char>(byte) & 0xC0) != 0x80;
}

// Of a UTF-8 text: its characters, not its bytes.
std::size_t CharacterCount(std::string_view text);

constexpr std::string_view Trimmed(std::string_view text) {
    while (!text.empty() && IsBlank(text.front()))
        text.remove_prefix(1);
    while (!text.empty() && IsBlank(text.back()))
        text.remove_suffix(1);
    return text;
}

// With the letters A to Z made small.
std::string Lowered(std::string_view text);

// What stands before, between and behind the separators, empty parts too.
std::vector<std::string_view> Split(std::string_view text, char separator);

void ReplaceAll(std::string& text, std::string_view found, std::string_view replacement);

// The whole text as a number with a point; a sign and blanks around it are fine, anything else is not a
// number.
template <typename Number>
std::optional<Number> ParseNumber(std::string_view text) {
    text = Trimmed(text);
    if (text.size() > 1 && text[0] == '+' && text[1] != '-')
        text.remove_prefix(1);
    Number number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size())
        return std::nullopt;
    if constexpr (std::is_floating_point_v<Number>)
        if (!std::isfinite(number)) // somebody may be called Nan
            return std::nullopt;
    return number;
}

// A number as writers of stories write it: "1,5" as well as "1.5".
std::optional<double> ParseDecimal(std::string text);

// Plain digits with a point, as many as it takes to read the same number again.
std::string NumberText(double number);

// Lets a map with texts as keys be asked with a view, without a copy.
struct TextHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};
