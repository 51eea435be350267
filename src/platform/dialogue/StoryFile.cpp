#include "platform/dialogue/StoryFile.h"

#include "platform/dialogue/DialogueDatabase.h"
#include "platform/scene/Texts.h"

#include <pugixml.hpp>

#include <algorithm>
#include <cstring>
#include <fstream>
#include <iterator>
#include <stdexcept>

StoryFile::StoryFile(std::string path, DialogueDatabase& database)
    : path(std::move(path)), database(database) {}

pugi::xml_node StoryFile::Load(pugi::xml_document& document) const {
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    const std::streamoff size = file ? static_cast<std::streamoff>(file.tellg()) : -1;
    if (size < 0)
        throw std::runtime_error(path + ": the file can't be read");
    char* const text = database.Reserve(static_cast<std::size_t>(size));
    file.seekg(0);
    file.read(text, size);
    if (file.gcount() != size)
        throw std::runtime_error(path + ": the file can't be read to its end");

    const pugi::xml_parse_result result =
        document.load_buffer_inplace(text, static_cast<std::size_t>(size),
                                     pugi::parse_default | pugi::parse_ws_pcdata_single, pugi::encoding_utf8);
    if (!result)
        Fail(result.offset, result.description());
    const pugi::xml_node root = document.document_element();
    if (std::strcmp(root.name(), "story") != 0)
        Fail(root, "expected <story>, found <" + std::string(root.name()) + ">");
    return root;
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
    return database.Keep(text);
}

void StoryFile::Fail(const pugi::xml_node& element, const std::string& message) const {
    Fail(element.offset_debug(), message);
}

// Reading has changed the text in memory, so the lines are counted in the file.
void StoryFile::Fail(std::ptrdiff_t offset, const std::string& message) const {
    std::ifstream file(path, std::ios::binary);
    const std::string text((std::istreambuf_iterator<char>(file)), std::istreambuf_iterator<char>());
    const auto end =
        text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, static_cast<std::ptrdiff_t>(text.size()));
    throw std::runtime_error(path + ':' + std::to_string(std::count(text.begin(), end, '\n') + 1) + ": " +
                             message);
}
