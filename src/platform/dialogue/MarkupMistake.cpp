#include "platform/dialogue/MarkupMistake.h"

#include <pugixml.hpp>

#include <algorithm>
#include <fstream>
#include <iterator>
#include <optional>
#include <string_view>
#include <vector>

namespace {

struct Tag {
    std::string name;
    std::size_t offset;
};

// Walks over the tags as far as they fit into each other.
class TagReader {
public:
    explicit TagReader(std::string_view text) : text(text) {}

    // The first that doesn't, with what is to be said of it.
    std::optional<StoryMistake> FindMistake() {
        while ((at = std::min(text.find('<', at), text.size())) < text.size()) {
            if (text.substr(at).starts_with("<!--") && text.find("-->", at) >= text.find("<!--", at + 1))
                return StoryMistake{"", at, "this comment is never closed: it ends with -->"};
            if (Skip("<!--", "-->") || Skip("<![CDATA[", "]]>") || Skip("<?", "?>") || Skip("<!", ">"))
                continue;
            const std::size_t start = at++;
            const bool closes = text.substr(at).starts_with('/');
            at += closes;
            const Tag tag{std::string(ReadWord()), start};
            if (tag.name.empty())
                return StoryMistake{"", start, "in a text a \"<\" is written &lt;"};
            SkipBlanks();
            while (!closes && at < text.size() && text[at] != '>' && text[at] != '/')
                if (const auto mistake = ReadAttribute(tag))
                    return mistake;
            const bool isWhole = !closes && text.substr(at).starts_with("/>");
            at += isWhole;
            if (!text.substr(at).starts_with('>'))
                return WithoutEnd(tag);
            if (closes && (open.empty() || open.back().name != tag.name || IsMeantForOuter(tag)))
                return WrongEnd(tag);
            if (closes)
                open.pop_back();
            else if (!isWhole)
                open.push_back(tag);
        }
        if (open.empty())
            return std::nullopt;
        return StoryMistake{"", open.back().offset, "<" + open.back().name + "> is never closed"};
    }

private:
    bool Skip(std::string_view begin, std::string_view end) {
        if (!text.substr(at).starts_with(begin))
            return false;
        const std::size_t found = text.find(end, at + begin.size());
        at = found == std::string_view::npos ? text.size() : found + end.size();
        return true;
    }

    void SkipBlanks() { at = std::min(text.find_first_not_of(" \t\r\n", at), text.size()); }

    std::string_view ReadWord() {
        const std::size_t start = at;
        at = std::min(text.find_first_of(" \t\r\n/<>=\"'", at), text.size());
        return text.substr(start, at - start);
    }

    // A quote that is missing is noticed at the next one, which may stand many lines below.
    std::optional<StoryMistake> ReadAttribute(const Tag& tag) {
        const std::size_t start = at;
        ReadWord();
        SkipBlanks();
        if (!text.substr(at).starts_with('='))
            return WithoutEnd(tag);
        ++at;
        SkipBlanks();
        const std::size_t quote = at;
        if (BeginsWithCurlyQuote(text.substr(quote)))
            return StoryMistake{"", quote,
                                "this quote is a curly one; an attribute is written name=\"value\""};
        if (quote == text.size() || (text[quote] != '"' && text[quote] != '\''))
            return StoryMistake{"", start, "an attribute is written name=\"value\""};
        at = std::min(text.find(text[quote], quote + 1), text.size());
        const std::string_view value = text.substr(quote + 1, at - quote - 1);
        if (at == text.size() || value.ends_with('='))
            return StoryMistake{"", quote, "this quote is never closed"};
        const std::size_t next = ++at;
        SkipBlanks();
        if (at > next || at == text.size() || text[at] == '/' || text[at] == '>')
            return std::nullopt;
        if (value.find('\n') != std::string_view::npos)
            return StoryMistake{"", quote, "this quote is never closed"};
        return StoryMistake{"", next - 1, "the text ends at this quote; inside it write &quot;"};
    }

    static StoryMistake WithoutEnd(const Tag& tag) {
        return {"", tag.offset, "this tag has no end: a \">\" is missing"};
    }

    std::size_t ColumnOf(const Tag& tag) const { return tag.offset - (text.rfind('\n', tag.offset) + 1); }

    // Two ends are missing when one stands under the beginning of an outer element of the same name.
    bool IsMeantForOuter(const Tag& end) const {
        const std::size_t column = ColumnOf(end);
        const bool beginsLine = text.find_first_not_of(' ', end.offset - column) == end.offset;
        return beginsLine && column < ColumnOf(open.back()) &&
               std::any_of(open.begin(), open.end(), [&](const Tag& outer) {
                   return outer.name == end.name && ColumnOf(outer) == column;
               });
    }

    StoryMistake WrongEnd(const Tag& tag) const {
        const auto isMeant = [&](const Tag& other) { return other.name == tag.name; };
        const std::string end = "</" + tag.name + ">";
        if (open.empty())
            return {"", tag.offset, end + " closes nothing"};
        const std::string begin = "<" + open.back().name + ">";
        if (std::none_of(open.begin(), open.end(), isMeant)) {
            if (Suggestion(tag.name, {open.back().name}).starts_with("; did you mean"))
                return {"", open.back().offset,
                        begin + " is closed by the " + end + " of line " + LineOf(tag)};
            return {"", tag.offset,
                    end + " closes nothing; " + begin + " of line " + LineOf(open.back()) + " is still open"};
        }
        return {"", open.back().offset,
                begin + " isn't closed before the " + end + " of line " + LineOf(tag)};
    }

    std::string LineOf(const Tag& tag) const {
        const auto end = text.begin() + static_cast<std::ptrdiff_t>(tag.offset);
        return std::to_string(std::count(text.begin(), end, '\n') + 1);
    }

    std::string_view text;
    std::size_t at = 0;
    std::vector<Tag> open;
};

} // namespace

StoryMistake MarkupMistake::Explain(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    const std::string text((std::istreambuf_iterator<char>(file)), std::istreambuf_iterator<char>());
    std::optional<StoryMistake> mistake = TagReader(text).FindMistake();
    if (!mistake) {
        const pugi::xml_parse_result result = pugi::xml_document().load_buffer(
            text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
        mistake = {"", static_cast<std::size_t>(std::max<std::ptrdiff_t>(result.offset, 0)),
                   std::string("this is no XML: ") +
                       (result ? "a <!DOCTYPE> declares nothing here" : result.description())};
    }
    mistake->path = path;
    return *mistake;
}
