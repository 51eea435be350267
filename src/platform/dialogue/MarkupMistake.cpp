#include "platform/dialogue/MarkupMistake.h"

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
        while (at < text.size()) {
            at = std::min(text.find('<', at), text.size());
            if (Skip("<!--", "-->") || Skip("<![CDATA[", "]]>") || Skip("<?", "?>") || Skip("<!", ">"))
                continue;
            if (at == text.size())
                break;
            const std::size_t start = at++;
            const bool closes = at < text.size() && text[at] == '/';
            at += closes;
            const Tag tag{ReadName(), start};
            const std::size_t end = FindEnd();
            if (end == std::string_view::npos)
                return StoryMistake{"", start, "this tag has no end: a \">\" or a quote is missing"};
            at = end + 1;
            if (closes && (open.empty() || open.back().name != tag.name))
                return WrongEnd(tag);
            if (closes)
                open.pop_back();
            else if (text[end - 1] != '/')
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

    std::string ReadName() {
        const std::size_t start = at;
        at = std::min(text.find_first_of(" \t\r\n/>", at), text.size());
        return std::string(text.substr(start, at - start));
    }

    // Quoted values may hold anything.
    std::size_t FindEnd() const {
        char quote = 0;
        for (std::size_t place = at; place < text.size(); ++place) {
            if (quote != 0)
                quote = text[place] == quote ? '\0' : quote;
            else if (text[place] == '"' || text[place] == '\'')
                quote = text[place];
            else if (text[place] == '>')
                return place;
        }
        return std::string_view::npos;
    }

    StoryMistake WrongEnd(const Tag& tag) const {
        const auto isMeant = [&](const Tag& other) { return other.name == tag.name; };
        const std::string end = "</" + tag.name + ">";
        if (open.empty() || std::none_of(open.begin(), open.end(), isMeant))
            return {"", tag.offset,
                    end + " closes nothing" +
                        (open.empty() ? ""
                                      : "; <" + open.back().name + "> of line " + LineOf(open.back()) +
                                            " is still open")};
        return {"", open.back().offset,
                "<" + open.back().name + "> isn't closed before the " + end + " of line " + LineOf(tag)};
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

StoryMistake MarkupMistake::Explain(const std::string& path, std::ptrdiff_t offset,
                                    const std::string& reason) {
    std::ifstream file(path, std::ios::binary);
    const std::string text((std::istreambuf_iterator<char>(file)), std::istreambuf_iterator<char>());
    const auto noticed = static_cast<std::size_t>(std::max<std::ptrdiff_t>(offset, 0));
    if (reason.find("attribute") != std::string::npos)
        return {path, noticed, "an attribute is written name=\"value\"; or is a quote missing before this?"};
    StoryMistake mistake =
        TagReader(text).FindMistake().value_or(StoryMistake{"", noticed, "this is no XML: " + reason});
    mistake.path = path;
    return mistake;
}
