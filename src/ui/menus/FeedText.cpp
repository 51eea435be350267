#include "ui/menus/FeedText.h"

#include "platform/scene/Texts.h"
#include "platform/ui/Characters.h"

#include <charconv>
#include <utility>

namespace {

constexpr std::pair<std::string_view, std::string_view> namedCharacters[] = {
    {"amp", "&"},   {"quot", "\""},  {"apos", "'"},  {"nbsp", " "},   {"ndash", "–"},
    {"mdash", "—"}, {"hellip", "…"}, {"lsquo", "‘"}, {"rsquo", "’"},  {"ldquo", "“"},
    {"rdquo", "”"}, {"euro", "€"},   {"copy", "©"},  {"eacute", "é"}, {"laquo", "«"},
    {"raquo", "»"}, {"bull", "•"},   {"lt", "‹"},    {"gt", "›"}, // a real one would begin or end a tag
};

std::string NumberedCharacter(unsigned code) {
    if (code < 0x20 || code > 0x10FFFF || (code >= 0xD800 && code < 0xE000))
        return " ";
    if (code == '<' || code == '>')
        return code == '<' ? "‹" : "›";
    return CharacterText(code);
}

// Of what stands between "&" and ";". What nobody knows stays as it was written.
std::string CharacterOf(std::string_view name) {
    if (name.starts_with('#')) {
        const bool isHexadecimal = name.size() > 1 && (name[1] == 'x' || name[1] == 'X');
        const std::string_view digits = name.substr(isHexadecimal ? 2 : 1);
        unsigned code = 0;
        std::from_chars(digits.data(), digits.data() + digits.size(), code, isHexadecimal ? 16 : 10);
        return NumberedCharacter(code);
    }
    for (const auto& [known, character] : namedCharacters)
        if (name == known)
            return std::string(character);
    return "&" + std::string(name) + ";";
}

std::string AddressIn(std::string_view tag) {
    const std::size_t begin = tag.find("href=");
    if (begin == tag.npos || begin + 6 > tag.size())
        return "";
    const char quote = tag[begin + 5];
    const std::size_t end = tag.find(quote, begin + 6);
    return quote != '"' && quote != '\'' ? "" : std::string(tag.substr(begin + 6, end - begin - 6));
}

std::string TagOf(std::string_view tag, const std::string& linkColor) {
    const std::string name = Lowered(tag.substr(0, tag.find_first_of(" \t\r\n/", 1)));
    if (name == "p" || name == "/ul" || name == "/ol")
        return "\n\n";
    if (name == "br" || name == "div" || name == "tr")
        return "\n";
    if (name == "li")
        return "\n• ";
    if (name == "a") {
        std::string address = AddressIn(tag);
        ReplaceAll(address, "&amp;", "&");
        return "<link=\"" + address + "\"><color=#" + linkColor + ">";
    }
    if (name == "/a")
        return "</color></link>";
    if (name == "b" || name == "strong" || name == "/b" || name == "/strong")
        return name[0] == '/' ? "</b>" : "<b>";
    if (name == "i" || name == "em" || name == "/i" || name == "/em")
        return name[0] == '/' ? "</i>" : "<i>";
    return "";
}

// Line ends of the page's source are blanks, and several blanks are one.
void AddBlank(std::string& text) {
    if (!text.empty() && !IsBlank(text.back()))
        text += ' ';
}

void AddBreak(std::string& text, std::string_view breaks) {
    while (!text.empty() && IsBlank(text.back()))
        text.pop_back();
    while (text.empty() && breaks.starts_with('\n'))
        breaks.remove_prefix(1);
    text += breaks;
}

} // namespace

std::string FeedText(std::string_view page, const std::string& linkColor) {
    constexpr std::size_t longestCharacter = 11;
    std::string text;
    bool hasTags = true; // until none closes any more
    while (!page.empty()) {
        const char first = page.front();
        const std::size_t end = first == '<' && hasTags ? page.find('>')
                                : first == '&'          ? page.substr(0, longestCharacter).find(';')
                                                        : page.npos;
        if (end == page.npos) {
            hasTags = hasTags && first != '<';
            if (IsBlank(first))
                AddBlank(text);
            else
                text += first;
            page.remove_prefix(1);
            continue;
        }
        const std::string_view inside = page.substr(1, end - 1);
        const std::string written = first == '<' ? TagOf(inside, linkColor) : CharacterOf(inside);
        if (written.starts_with('\n'))
            AddBreak(text, written);
        else
            text += written;
        page.remove_prefix(end + 1);
    }
    return std::string(Trimmed(text));
}
