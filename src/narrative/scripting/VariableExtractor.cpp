#include "narrative/scripting/VariableExtractor.h"

#include "platform/scene/Console.h"
#include "platform/scene/Texts.h"

#include <algorithm>

static constexpr std::string_view frameStart = "Variable={";
static constexpr std::string_view frameEnd = "};";

static bool StartsWithOneOf(std::string_view name, const std::vector<std::string>& prefixes) {
    return std::any_of(prefixes.begin(), prefixes.end(),
                       [&](const std::string& prefix) { return name.starts_with(prefix); });
}

// Takes the text up to the next of the separators off the front; the separator goes too.
static std::string_view TakePiece(std::string_view& text, std::string_view separators) {
    const std::string_view piece = text.substr(0, text.find_first_of(separators));
    text.remove_prefix(std::min(piece.size() + 1, text.size()));
    return piece;
}

std::string_view VariableExtractor::Find(std::string_view variables, std::string_view key,
                                         VariableFormat format) {
    if (variables.empty() || key.empty())
        return {};
    if (static_cast<int>(format) & static_cast<int>(VariableFormat::SaveFile))
        return GetValueFromSaveFormat(variables, key);
    if (static_cast<int>(format) & static_cast<int>(VariableFormat::Articy))
        return GetValueFromArticyFormat(variables, key);
    return {};
}

std::string_view VariableExtractor::GetValueFromSaveFormat(std::string_view variables, std::string_view key) {
    const std::string start = "[\"" + std::string(key) + "\"]=";
    const std::size_t found = variables.find(start);
    if (found == std::string_view::npos)
        return {};
    const std::string_view rest = variables.substr(found + start.size());
    return Trimmed(rest.substr(0, rest.find_first_of(",}")));
}

std::string_view VariableExtractor::GetValueFromArticyFormat(std::string_view variables,
                                                             std::string_view key) {
    while (!variables.empty()) {
        const std::string_view line = TakePiece(variables, "\n\r");
        if (Trimmed(line).starts_with("//"))
            continue;
        std::size_t found = line.find(std::string(key) + " =");
        if (found == std::string_view::npos)
            found = line.find(std::string(key) + "=");
        if (found == std::string_view::npos)
            continue;
        if (found > 0 && line[found - 1] != ';' &&
            blankCharacters.find(line[found - 1]) == std::string_view::npos)
            continue; // the end of a longer name
        const std::string_view rest = line.substr(line.find('=', found) + 1);
        return Trimmed(rest.substr(0, rest.find(';')));
    }
    return {};
}

static void Warn(std::string_view text, const char* type, std::string_view key) {
    Console::Warning("Failed to convert value '" + std::string(text) + "' to type " + type + " for key '" +
                     std::string(key) + "'");
}

template <typename Number>
static void ConvertNumber(std::string_view text, const char* type, std::string_view key, Number& value) {
    if (!text.data())
        return;
    const std::optional<Number> number = ParseNumber<Number>(text);
    if (number)
        value = *number;
    else
        Warn(text, type, key);
}

void VariableExtractor::Convert(std::string_view text, std::string_view key, int& value) {
    ConvertNumber(text, "Int32", key, value);
}

void VariableExtractor::Convert(std::string_view text, std::string_view key, float& value) {
    ConvertNumber(text, "Single", key, value);
}

void VariableExtractor::Convert(std::string_view text, std::string_view key, bool& value) {
    if (!text.data())
        return;
    const std::string word = Lowered(Trimmed(text));
    value = word == "true";
    if (!value && word != "false")
        Warn(text, "Boolean", key);
}

void VariableExtractor::Convert(std::string_view text, std::string_view, std::string& value) {
    value = text;
}

std::string VariableExtractor::FilterVariablesByPrefix(std::string_view variables, VariableFormat format,
                                                       const std::vector<std::string>& prefixes) {
    if (variables.empty() || prefixes.empty())
        return std::string(variables);
    if (static_cast<int>(format) & static_cast<int>(VariableFormat::SaveFile))
        return FilterSaveFormatVariablesByPrefix(variables, prefixes);
    if (static_cast<int>(format) & static_cast<int>(VariableFormat::Articy))
        return FilterArticyFormatVariablesByPrefix(variables, prefixes);
    return std::string(variables);
}

// Where the value ends that starts a text: a table and a quoted text run to their own end.
static std::size_t ValueEnd(std::string_view text) {
    if (text[0] != '{' && text[0] != '"')
        return 0;
    int depth = 0;
    bool isQuoted = false;
    for (std::size_t at = 0; at < text.size(); ++at) {
        if (isQuoted && text[at] == '\\')
            ++at; // whatever it is, it closes nothing
        else if (text[at] == '"')
            isQuoted = !isQuoted;
        else if (!isQuoted && text[at] == '{')
            ++depth;
        else if (!isQuoted && text[at] == '}')
            --depth;
        if (!isQuoted && depth == 0)
            return at + 1;
    }
    return text.size();
}

// Saves of earlier versions hold backslashes that stand for themselves; to Lua each would change or end the
// text.
static std::string DoubleLoneBackslashes(std::string_view entry) {
    std::string text;
    for (std::size_t at = 0; at < entry.size(); ++at) {
        text += entry[at];
        if (entry[at] != '\\')
            continue;
        const bool isEscape =
            at + 1 < entry.size() && std::string_view("\\\"n").find(entry[at + 1]) != std::string_view::npos;
        text += isEscape ? entry[++at] : '\\';
    }
    return text;
}

std::string VariableExtractor::FilterSaveFormatVariablesByPrefix(std::string_view variables,
                                                                 const std::vector<std::string>& prefixes) {
    variables = Trimmed(variables);
    if (!variables.starts_with(frameStart) || !variables.ends_with(frameEnd) ||
        variables.size() < frameStart.size() + frameEnd.size()) {
        Console::Error("Input string is not in the expected Variable={...}; format");
        return std::string(variables);
    }
    std::string_view rest =
        variables.substr(frameStart.size(), variables.size() - frameStart.size() - frameEnd.size());

    std::string filtered;
    while (true) {
        const std::size_t start = rest.find("[\"");
        if (start == std::string_view::npos)
            return filtered;
        rest.remove_prefix(start);
        const std::size_t keyEnd = rest.find("\"]", 2);
        const std::size_t sign = rest.find('=', std::min(keyEnd, rest.size()));
        const std::size_t value =
            rest.find_first_not_of(blankCharacters, sign == std::string_view::npos ? sign : sign + 1);
        if (keyEnd == std::string_view::npos || sign == std::string_view::npos ||
            value == std::string_view::npos)
            return filtered;

        const std::size_t end = std::min(rest.find(',', value + ValueEnd(rest.substr(value))), rest.size());
        if (StartsWithOneOf(rest.substr(2, keyEnd - 2), prefixes))
            filtered +=
                (filtered.empty() ? "Variable" : "; Variable") + DoubleLoneBackslashes(rest.substr(0, end));
        if (end == rest.size())
            return filtered;
        rest.remove_prefix(end + 1);
    }
}

static bool IsKept(std::string_view statement, const std::vector<std::string>& prefixes) {
    const std::size_t sign = statement.find('=');
    if (statement.starts_with("//") || sign == std::string_view::npos)
        return true; // a comment, or a script call
    return StartsWithOneOf(Trimmed(statement.substr(0, sign)), prefixes);
}

std::string VariableExtractor::FilterArticyFormatVariablesByPrefix(std::string_view variables,
                                                                   const std::vector<std::string>& prefixes) {
    std::string filtered;
    while (!variables.empty()) {
        std::string_view line = TakePiece(variables, "\n\r");
        const std::string_view start = Trimmed(line).substr(0, 2);
        std::string kept;
        if (start == "//" || start == "/*" || start == "*/") {
            kept = line;
            line = {};
        }
        while (!line.empty()) {
            const std::string_view statement = Trimmed(TakePiece(line, ";"));
            if (!statement.empty() && IsKept(statement, prefixes))
                kept += (kept.empty() ? "" : "; ") + std::string(statement);
        }
        if (!kept.empty())
            filtered += (filtered.empty() ? "" : "\n") + kept;
    }
    if (!filtered.empty() && filtered.back() != ';')
        filtered += ';';
    return filtered;
}
