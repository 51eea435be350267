#pragma once

#include <string>
#include <string_view>
#include <vector>

// What a text of the story stands for: words to be read, or something that must exist.
//
// Whoever reads such a text says it there, in the row of a record's table or with a script function, and the
// story's checks go by it.
struct TextMeaning {
    enum Kind {
        Words,
        Condition,
        Instruction,
        Variable,
        Variables,
        Conversation,
        Colour,
        File,
        Record,
        OneOf,
        RecordOrNone,
        Field,
        Number
    };
    Kind kind = Words;
    // File: its path with "*" for the name. Record: its kinds, with blanks between. Field:
    // "CodexEntry.Title". OneOf: what each is called.
    std::string_view detail{};
    std::vector<std::string> (*list)() = nullptr; // OneOf
    bool isAnyCase = false;                       // OneOf: "enemy" is "Enemy"
};

namespace Means {

inline constexpr TextMeaning Words{};
inline constexpr TextMeaning Number{TextMeaning::Number}; // "1.5" or "1,5"
inline constexpr TextMeaning Condition{TextMeaning::Condition};
inline constexpr TextMeaning Instruction{TextMeaning::Instruction};
inline constexpr TextMeaning Variable{TextMeaning::Variable};
inline constexpr TextMeaning Variables{TextMeaning::Variables};       // with commas between
inline constexpr TextMeaning Conversation{TextMeaning::Conversation}; // what is played, not a record
inline constexpr TextMeaning Colour{TextMeaning::Colour};

constexpr TextMeaning File(std::string_view path) {
    return {TextMeaning::File, path};
}
constexpr TextMeaning Record(std::string_view kinds) {
    return {TextMeaning::Record, kinds};
}
constexpr TextMeaning RecordOrNone(std::string_view kinds) {
    return {TextMeaning::RecordOrNone, kinds};
}
// What stands in that field of a record, as its title does, or in one of those with a number.
constexpr TextMeaning Field(std::string_view kindAndTitle) {
    return {TextMeaning::Field, kindAndTitle};
}
// What only the game knows. It is asked while the scene stands whose script functions take such names.
constexpr TextMeaning OneOf(std::string_view what, std::vector<std::string> (*list)()) {
    return {TextMeaning::OneOf, what, list};
}
constexpr TextMeaning OneOfAnyCase(std::string_view what, std::vector<std::string> (*list)()) {
    return {TextMeaning::OneOf, what, list, true};
}
inline constexpr TextMeaning Token = Record("CityToken CountryToken EventToken");
inline constexpr TextMeaning StoryFragment = Record("Conversation Decision Bill WarFragment");

} // namespace Means
