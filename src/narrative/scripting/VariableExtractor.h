#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// How a text holds variables: as a save keeps them, a Lua table on one line, or as
// records do, lines of assignments in the narrative syntax.
enum class VariableFormat { SaveFile = 1, Articy = 2 };

// Reads single variables out of such texts without running them, and cuts them
// down to some variable sets. Never fails: what is missing reads as 0, false or
// an empty text.
class VariableExtractor {
public:
    // For bool, int, float and std::string. A text from a save comes with its quotes and ends at a comma.
    template <typename T>
    static T GetValue(std::string_view variables, std::string_view key, VariableFormat format) {
        static_assert(std::is_same_v<T, bool> || std::is_same_v<T, int> || std::is_same_v<T, float> ||
                      std::is_same_v<T, std::string>);
        T value{};
        Convert(Find(variables, key, format), key, value);
        return value;
    }

    // Keeps the variables whose names begin with one of the prefixes; without prefixes, all.
    static std::string FilterVariablesByPrefix(std::string_view variables, VariableFormat format,
                                               const std::vector<std::string>& prefixes);

private:
    // The value as it stands, or a view without data when there is none.
    static std::string_view Find(std::string_view variables, std::string_view key, VariableFormat format);
    static std::string_view GetValueFromSaveFormat(std::string_view variables, std::string_view key);
    static std::string_view GetValueFromArticyFormat(std::string_view variables, std::string_view key);

    static void Convert(std::string_view text, std::string_view key, bool& value);
    static void Convert(std::string_view text, std::string_view key, int& value);
    static void Convert(std::string_view text, std::string_view key, float& value);
    static void Convert(std::string_view text, std::string_view key, std::string& value);

    static std::string FilterSaveFormatVariablesByPrefix(std::string_view variables,
                                                         const std::vector<std::string>& prefixes);
    static std::string FilterArticyFormatVariablesByPrefix(std::string_view variables,
                                                           const std::vector<std::string>& prefixes);
};
