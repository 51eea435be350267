#include "ui/framework/texts/FreeMentions.h"

#include "platform/scene/Texts.h"

#include <utf8proc.h>

namespace {

constexpr utf8proc_int32_t none = -1;

struct Letter {
    utf8proc_int32_t code = none;
    std::size_t length = 0;
};

Letter LetterAfter(std::string_view text, std::size_t place) {
    if (place >= text.size())
        return {};
    Letter letter;
    const auto* bytes = reinterpret_cast<const utf8proc_uint8_t*>(text.data()) + place;
    const auto length =
        utf8proc_iterate(bytes, static_cast<utf8proc_ssize_t>(text.size() - place), &letter.code);
    letter.length = length > 0 ? static_cast<std::size_t>(length) : 1;
    return letter;
}

Letter LetterBefore(std::string_view text, std::size_t place) {
    std::size_t start = place;
    while (start > 0) {
        --start;
        if (BeginsCharacter(text[start]))
            return LetterAfter(text.substr(0, place), start);
    }
    return {};
}

bool IsWordLetter(const Letter& letter) {
    if (letter.code == none)
        return false;
    switch (utf8proc_category(letter.code)) {
    case UTF8PROC_CATEGORY_LU:
    case UTF8PROC_CATEGORY_LL:
    case UTF8PROC_CATEGORY_LT:
    case UTF8PROC_CATEGORY_LM:
    case UTF8PROC_CATEGORY_LO:
    case UTF8PROC_CATEGORY_MN:
    case UTF8PROC_CATEGORY_ND:
    case UTF8PROC_CATEGORY_PC:
        return true;
    default:
        return false;
    }
}

bool IsBlank(const Letter& letter) {
    return (letter.code >= '\t' && letter.code <= '\r') ||
           (letter.code != none && utf8proc_category(letter.code) == UTF8PROC_CATEGORY_ZS);
}

// Blanks, then a word, either of them possibly missing.
Letter FirstBefore(std::string_view text, std::size_t place) {
    while (IsBlank(LetterBefore(text, place)))
        place -= LetterBefore(text, place).length;
    while (IsWordLetter(LetterBefore(text, place)))
        place -= LetterBefore(text, place).length;
    return LetterBefore(text, place);
}

Letter FirstAfter(std::string_view text, std::size_t place) {
    while (IsBlank(LetterAfter(text, place)))
        place += LetterAfter(text, place).length;
    while (IsWordLetter(LetterAfter(text, place)))
        place += LetterAfter(text, place).length;
    return LetterAfter(text, place);
}

// "color" in <color=#7A1F24>
bool IsInsideTag(std::string_view text, std::size_t place) {
    const std::size_t open = text.substr(0, place).rfind('<');
    if (open == std::string_view::npos || text.substr(open, place - open).find('>') != std::string_view::npos)
        return false;
    const char first = text[open + 1];
    return first == '/' || (first >= 'a' && first <= 'z');
}

// "Free" in <link="…">League of the Free Cities</link>
bool IsInsideLink(std::string_view text, std::size_t place) {
    const std::size_t open = text.substr(0, place).rfind("<link");
    return open != std::string_view::npos &&
           text.substr(open, place - open).find("</link>") == std::string_view::npos;
}

} // namespace

std::string FreeMentions::Replace(std::string_view text, std::string_view mention,
                                  std::string_view replacement) {
    std::string result;
    std::size_t copied = 0;
    std::size_t start = 0;
    while (!mention.empty() && (start = text.find(mention, start)) != std::string_view::npos) {
        const std::size_t end = start + mention.size();
        if (!IsFree(text, start, end)) {
            ++start;
            continue;
        }
        result.append(text.substr(copied, start - copied)).append(replacement);
        copied = start = end;
    }
    return result.append(text.substr(copied));
}

bool FreeMentions::IsFree(std::string_view text, std::size_t start, std::size_t end) {
    if (IsInsideTag(text, start) || IsInsideLink(text, start))
        return false;
    const bool continuesWord =
        (IsWordLetter(LetterAfter(text, start)) && IsWordLetter(LetterBefore(text, start))) ||
        (IsWordLetter(LetterBefore(text, end)) && IsWordLetter(LetterAfter(text, end)));
    if (continuesWord || LetterBefore(text, start).code == '"' || FirstBefore(text, start).code == '>')
        return false;
    const utf8proc_int32_t after = FirstAfter(text, end).code;
    return after != '<' && after != '"';
}
