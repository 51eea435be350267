#include "platform/dialogue/StoryMarkup.h"

#include <utf8proc.h>

#include <algorithm>
#include <array>
#include <charconv>
#include <cstring>
#include <utility>

std::string_view StoryElement::Attribute(std::string_view title) const {
    for (const DialogueField& attribute : attributes)
        if (attribute.title == title)
            return attribute.text;
    return {};
}

static constexpr bool BeginsName(char letter) {
    return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') || letter == '_' ||
           letter == ':' || static_cast<unsigned char>(letter) >= 0x80;
}

// A table, since this is asked for most of a file's letters.
static constexpr auto nameLetters = [] {
    std::array<bool, 256> letters{};
    for (int letter = 0; letter < 256; ++letter)
        letters[letter] = BeginsName(static_cast<char>(letter)) || (letter >= '0' && letter <= '9') ||
                          letter == '-' || letter == '.';
    return letters;
}();

static constexpr bool IsBlankInMarkup(char letter) {
    return letter == ' ' || letter == '\n' || letter == '\t' || letter == '\r';
}

// Those of an attribute's value that stand for themselves.
static constexpr auto valueLetters = [] {
    std::array<bool, 256> letters{};
    for (int letter = ' '; letter < 256; ++letter)
        letters[letter] = letter != '"' && letter != '\'' && letter != '&';
    return letters;
}();

// The first letter that isn't one of these.
static char* Pass(const std::array<bool, 256>& letters, char* at) {
    while (letters[static_cast<unsigned char>(*at)])
        ++at;
    return at;
}

const StoryElement* StoryMarkup::Read(char* text) {
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    at = text;
    if (std::strncmp(text, byteOrderMark.data(), byteOrderMark.size()) == 0)
        at += byteOrderMark.size();
    elements.assign(1, {});
    attributes.clear();
    open.assign(1, 0);
    while (ReadText())
        if (!ReadTag())
            return nullptr;
    if (open.size() > 1)
        return nullptr;

    // The list of attributes has moved while it grew.
    const DialogueField* next = attributes.data();
    for (StoryElement& element : elements) {
        element.attributes = {next, element.attributes.size()};
        next += element.attributes.size();
    }
    return elements.front().First();
}

void StoryMarkup::Add(std::string_view name, std::string_view text) {
    const int place = static_cast<int>(elements.size());
    StoryElement& element = elements.emplace_back();
    element.name = name;
    element.text = text;
    StoryElement& parent = elements[open.back()];
    if (parent.toLast > 0) {
        StoryElement& previous = elements[open.back() + parent.toLast];
        element.toPrevious = previous.toNext = place - open.back() - parent.toLast;
    }
    parent.toLast = place - open.back();
}

void StoryMarkup::SkipBlanks() {
    while (IsBlankInMarkup(*at))
        ++at;
}

bool StoryMarkup::Skip(const char* beginning, const char* end) {
    const std::size_t size = std::strlen(beginning);
    if (std::strncmp(at, beginning, size) != 0)
        return false;
    char* const found = std::strstr(at + size, end);
    if (found)
        at = found + std::strlen(end);
    return found;
}

std::string_view StoryMarkup::ReadName() {
    const char* const start = at;
    at = Pass(nameLetters, at);
    return {start, static_cast<std::size_t>(at - start)};
}

// Up to the next tag; false at the end of the file. Blanks between tags are no text, but all that an element
// holds is.
bool StoryMarkup::ReadText() {
    char* const start = at;
    SkipBlanks();
    const bool isBlank = *at == '<' || *at == 0;
    const bool isAllInside = at > start && at[0] == '<' && at[1] == '/' && elements[open.back()].toLast == 0;
    if (!isBlank || isAllInside) {
        at = start;
        at += std::strcspn(at, "<&\r");
        const char* const end = *at == '<' ? at : Mend('<');
        if (open.size() > 1)
            Add({}, {start, static_cast<std::size_t>(end - start)});
    }
    return *at == '<';
}

bool StoryMarkup::ReadTag() {
    if (at[1] == '/')
        return ReadEnd();
    if (at[1] == '?')
        return BeginsName(at[2]) && Skip("<?", "?>");
    if (at[1] != '!')
        return ReadBeginning();
    if (std::strncmp(at, "<!--", 4) == 0)
        return ReadComment();
    return ReadCharacterData() || (open.size() == 1 && Skip("<!DOCTYPE", ">"));
}

// One that reaches another's beginning was never closed, and would hide all that stands between them.
bool StoryMarkup::ReadComment() {
    const char* const start = at + std::strlen("<!--");
    return Skip("<!--", "-->") &&
           std::string_view(start, static_cast<std::size_t>(at - start)).find("<!--") ==
               std::string_view::npos;
}

bool StoryMarkup::ReadCharacterData() {
    const char* const start = at + std::strlen("<![CDATA[");
    if (!Skip("<![CDATA[", "]]>"))
        return false;
    if (open.size() > 1)
        Add({}, {start, static_cast<std::size_t>(at - std::strlen("]]>") - start)});
    return true;
}

bool StoryMarkup::ReadEnd() {
    at += 2;
    if (open.size() == 1 || ReadName() != elements[open.back()].name)
        return false;
    open.pop_back();
    SkipBlanks();
    return *at++ == '>';
}

bool StoryMarkup::ReadBeginning() {
    ++at;
    if (!BeginsName(*at))
        return false;
    const std::size_t place = elements.size();
    const std::size_t firstAttribute = attributes.size();
    Add(ReadName(), {});
    while (IsBlankInMarkup(*at)) {
        SkipBlanks();
        if (BeginsName(*at) && !ReadAttribute())
            return false;
    }
    elements[place].attributes = std::span(attributes).subspan(firstAttribute);
    if (*at == '/')
        ++at;
    else
        open.push_back(static_cast<int>(place));
    return *at++ == '>';
}

bool StoryMarkup::ReadAttribute() {
    const std::string_view name = ReadName();
    SkipBlanks();
    if (*at != '=')
        return false;
    ++at;
    SkipBlanks();
    if (*at != '"' && *at != '\'')
        return false;
    const char quote = *at;
    const char* const start = ++at;
    at = Pass(valueLetters, at);
    const char* const end = *at == quote ? at : Mend(quote);
    attributes.push_back({name, {start, static_cast<std::size_t>(end - start)}});
    return *at++ == quote;
}

// Puts the letter in place of a mark such as &lt; or &#233;, which is never shorter.
static bool ReplaceMark(char*& from, char*& to) {
    constexpr std::pair<std::string_view, char> marks[] = {
        {"&lt;", '<'}, {"&gt;", '>'}, {"&amp;", '&'}, {"&quot;", '"'}, {"&apos;", '\''}};
    for (const auto& [mark, letter] : marks)
        if (std::mismatch(mark.begin(), mark.end(), from).first == mark.end()) {
            from += mark.size();
            *to++ = letter;
            return true;
        }
    if (from[1] != '#')
        return false;
    const bool isHexadecimal = from[2] == 'x';
    const char* const digits = from + (isHexadecimal ? 3 : 2);
    const char* const end = digits + std::strcspn(digits, ";");
    utf8proc_int32_t letter = 0;
    if (std::from_chars(digits, end, letter, isHexadecimal ? 16 : 10).ptr != end || *end == 0 || letter <= 0)
        return false;
    const utf8proc_ssize_t size = utf8proc_encode_char(letter, reinterpret_cast<utf8proc_uint8_t*>(to));
    if (size == 0)
        return false;
    to += size;
    from += end + 1 - from;
    return true;
}

// Goes on to the end of a text and writes what its marks and line ends stand for. Most texts have none.
// Returns where the text ends then.
char* StoryMarkup::Mend(char end) {
    char* to = at;
    while (*at != end && *at != 0) {
        if (*at == '&' && ReplaceMark(at, to))
            continue;
        if (at[0] == '\r' && at[1] == '\n')
            ++at;
        const char letter = *at++;
        const bool isInAttribute = end != '<';
        if (isInAttribute && IsBlankInMarkup(letter))
            *to++ = ' ';
        else
            *to++ = letter == '\r' ? '\n' : letter;
    }
    return to;
}
