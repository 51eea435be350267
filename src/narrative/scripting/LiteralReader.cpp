#include "narrative/scripting/LiteralReader.h"

#include "platform/scene/Texts.h"

#include <algorithm>
#include <charconv>
#include <limits>
#include <stdexcept>

static constexpr int maxDepth = 30; // as deep as the live state holds tables

void LiteralReader::Fail(const std::string& expected) const {
    std::string found(text.substr(at, 20));
    found = found.empty() ? "the end" : '"' + found + '"';
    throw std::runtime_error("character " + std::to_string(at + 1) + ": expected " + expected + ", found " +
                             found);
}

// The next character that isn't blank, or none at the end.
char LiteralReader::Peek() {
    at = std::min(text.find_first_not_of(blankCharacters, at), text.size());
    return at < text.size() ? text[at] : '\0';
}

bool LiteralReader::TryTake(char character) {
    if (Peek() != character || at == text.size())
        return false;
    ++at;
    return true;
}

void LiteralReader::Expect(std::string_view word) {
    Peek();
    if (!text.substr(at).starts_with(word))
        Fail('"' + std::string(word) + '"');
    at += word.size();
}

void LiteralReader::ExpectEnd() {
    Peek();
    if (at < text.size())
        Fail("the end");
}

std::string_view LiteralReader::PeekName() {
    Peek();
    std::size_t end = at;
    while (end < text.size() && (IsPlainLetterOrDigit(text[end]) || text[end] == '_'))
        ++end;
    return text.substr(at, end - at);
}

DialogueValue LiteralReader::ReadValue() {
    const char first = Peek();
    if (first == '"')
        return ReadText();
    if (first == '{')
        return ReadTable();
    if (first == '-' || first == '.' || (first >= '0' && first <= '9'))
        return ReadNumber();

    const std::string_view name = PeekName();
    if (name != "nil" && name != "true" && name != "false")
        Fail("a value");
    at += name.size();
    return name == "nil" ? DialogueValue() : DialogueValue(name == "true");
}

DialogueTable LiteralReader::ReadTable() {
    if (++depth > maxDepth)
        Fail("no deeper tables");
    DialogueTable table;
    int position = 0;
    ++at; // the brace
    while (!TryTake('}')) {
        DialogueValue key;
        const std::string_view name = PeekName();
        const std::size_t afterName = text.find_first_not_of(blankCharacters, at + name.size());
        if (TryTake('[')) {
            key = ReadValue();
            if (key.IsMissing() || key.IsTable())
                Fail("a key before this");
            Expect("]");
            Expect("=");
        } else if (!name.empty() && afterName != std::string_view::npos && text[afterName] == '=') {
            key = name;
            at = afterName + 1;
        } else {
            key = ++position;
        }
        DialogueValue value = ReadValue();
        table.push_back({std::move(key), std::move(value)});
        if (!TryTake(',') && !TryTake(';') && Peek() != '}')
            Fail("\",\" or \"}\"");
    }
    --depth;
    return table;
}

// An escape that isn't known keeps its backslash: earlier saves didn't double theirs.
std::string LiteralReader::ReadText() {
    std::string read;
    for (std::size_t next = at + 1; next < text.size() && text[next] != '\n'; ++next) {
        const char character = text[next];
        if (character == '"') {
            at = next + 1;
            return read;
        }
        const char escaped = character == '\\' && next + 1 < text.size() ? text[next + 1] : '\0';
        if (escaped == 'n')
            read += '\n';
        else if (escaped == '\\' || escaped == '"')
            read += escaped;
        else
            read += character;
        next += escaped == 'n' || escaped == '\\' || escaped == '"';
    }
    Fail("a text that is closed on its line");
}

double LiteralReader::ReadNumber() {
    const std::size_t end = std::min(text.find_first_not_of("0123456789+-.eE", at), text.size());
    const std::string_view digits = text.substr(at, end - at);
    double number = 0;
    const auto [parsed, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    if (error == std::errc::invalid_argument || parsed != digits.data() + digits.size())
        Fail("a number");
    at = end;
    if (error != std::errc::result_out_of_range)
        return number;
    if (digits.find("e-") != std::string_view::npos || digits.find("E-") != std::string_view::npos)
        return 0;
    const double infinity = std::numeric_limits<double>::infinity();
    return digits[0] == '-' ? -infinity : infinity;
}
