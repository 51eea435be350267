#include "platform/dialogue/StoryFile.h"

#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/MarkupMistake.h"
#include "platform/scene/Texts.h"

#include <pugixml.hpp>
#include <utf8proc.h>

#include <algorithm>
#include <cstdint>
#include <cstring>
#include <fstream>

// Where the first byte stands that no UTF-8 text has there, or the end. Most texts are plain: those pass
// eight bytes at a time.
static std::size_t FindForeignByte(std::string_view text) {
    std::size_t at = 0;
    while (at < text.size()) {
        std::uint64_t eight = 0;
        if (at + sizeof eight <= text.size()) {
            std::memcpy(&eight, text.data() + at, sizeof eight);
            if ((eight & 0x8080808080808080) == 0) {
                at += sizeof eight;
                continue;
            }
        }
        utf8proc_int32_t letter = 0;
        const utf8proc_ssize_t length =
            utf8proc_iterate(reinterpret_cast<const utf8proc_uint8_t*>(text.data()) + at,
                             static_cast<utf8proc_ssize_t>(text.size() - at), &letter);
        if (length <= 0)
            return at;
        at += static_cast<std::size_t>(length);
    }
    return text.size();
}

StoryFile::StoryFile(std::string path, DialogueDatabase& database)
    : path(std::move(path)), database(database) {}

pugi::xml_node StoryFile::Load(pugi::xml_document& document) {
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    const std::streamoff size = file ? static_cast<std::streamoff>(file.tellg()) : -1;
    char* const text = database.Reserve(path, static_cast<std::size_t>(std::max<std::streamoff>(size, 0)));
    file.seekg(0);
    if (size < 0 || !file.read(text, size)) {
        Report(0, size < 0 ? "the file can't be read" : "the file can't be read to its end");
        return {};
    }
    if (const std::size_t foreign = FindForeignByte({text, static_cast<std::size_t>(size)});
        foreign < static_cast<std::size_t>(size)) {
        Report(static_cast<std::ptrdiff_t>(foreign), "this letter isn't UTF-8; save the file as UTF-8");
        return {};
    }

    const pugi::xml_parse_result result =
        document.load_buffer_inplace(text, static_cast<std::size_t>(size),
                                     pugi::parse_default | pugi::parse_ws_pcdata_single, pugi::encoding_utf8);
    if (!result) {
        mistakes.push_back(MarkupMistake::Explain(path, result.offset, result.description()));
        return {};
    }
    const pugi::xml_node root = document.document_element();
    if (std::strcmp(root.name(), "story") == 0)
        return root;
    Report(root, "expected <story>, found <" + std::string(root.name()) + ">");
    return {};
}

// Stands for <br/> until lines are joined. No XML text can hold it.
static constexpr char keptBreak = '\1';

// The text with the tags that stand inside it, which are marks of the shown text.
static std::string CollectText(const pugi::xml_node& element) {
    std::string text;
    for (const pugi::xml_node& part : element) {
        const std::string name = part.name();
        if (name.empty())
            text += part.value();
        else if (name == "br")
            text += keptBreak;
        else
            text += '<' + name + '>' + CollectText(part) + "</" + name + '>';
    }
    return text;
}

// "https://" is no comment.
static bool HoldsComment(std::string_view text) {
    for (std::size_t at = text.find("//"); at != std::string_view::npos; at = text.find("//", at + 2))
        if (at == 0 || text[at - 1] != ':')
            return true;
    return false;
}

static std::string JoinLines(std::string_view text) {
    const bool keepsLines = HoldsComment(text);
    std::string joined;
    bool isParagraphDue = false;
    text = Trimmed(text);
    while (!text.empty()) {
        const std::size_t end = std::min(text.find('\n'), text.size());
        const std::string_view line = Trimmed(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
        if (line.empty()) {
            isParagraphDue = true;
            continue;
        }
        if (!joined.empty() && joined.back() != keptBreak)
            joined += isParagraphDue ? "\n\n" : keepsLines ? "\n" : " ";
        joined += line;
        isParagraphDue = false;
    }
    return joined;
}

// The beginning of a text that is put together from several places.
static std::string_view WrittenText(const pugi::xml_node& first) {
    return first.type() == pugi::node_pcdata ? first.value() : first.name();
}

std::string_view StoryFile::ReadText(const pugi::xml_node& element) const {
    const pugi::xml_node first = element.first_child();
    if (!first)
        return {};
    const bool isPlain = first.type() == pugi::node_pcdata && !first.next_sibling();
    if (isPlain && !std::strchr(first.value(), '\n'))
        return first.value();

    std::string text = isPlain ? first.value() : CollectText(element);
    if (text.find('\n') != std::string::npos)
        text = JoinLines(text);
    std::replace(text.begin(), text.end(), keptBreak, '\n');
    return database.Keep(text, WrittenText(first));
}

void StoryFile::Report(const pugi::xml_node& element, const std::string& message) {
    const std::string_view text = element.value(); // of a text that stands where none may
    const std::size_t blanks = std::min(text.find_first_not_of(" \t\r\n"), text.size());
    if (text.empty() || blanks < text.size())
        Report(element.offset_debug() + static_cast<std::ptrdiff_t>(blanks), message);
}

void StoryFile::Report(std::ptrdiff_t offset, const std::string& message) {
    mistakes.push_back({path, static_cast<std::size_t>(std::max<std::ptrdiff_t>(offset, 0)), message});
}
