#include "platform/dialogue/StoryFile.h"

#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/MarkupMistake.h"
#include "platform/dialogue/StoryMarkup.h"
#include "platform/scene/Texts.h"

#include <utf8proc.h>

#include <algorithm>
#include <array>
#include <cstdint>
#include <cstring>
#include <fstream>

// Where the first byte stands that no UTF-8 text has there, or the end. Most texts are plain: those pass many
// bytes at a time.
static std::size_t FindForeignByte(std::string_view text) {
    std::size_t at = 0;
    while (at < text.size()) {
        std::array<std::uint64_t, 4> many;
        if (at + sizeof many <= text.size()) {
            std::memcpy(&many, text.data() + at, sizeof many);
            if (((many[0] | many[1] | many[2] | many[3]) & 0x8080808080808080) == 0) {
                at += sizeof many;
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

const StoryElement* StoryFile::Load(StoryMarkup& markup) {
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    const std::streamoff size = file ? static_cast<std::streamoff>(file.tellg()) : -1;
    char* const read = database.Reserve(path, static_cast<std::size_t>(std::max<std::streamoff>(size, 0)));
    text = read;
    file.seekg(0);
    if (size < 0 || !file.read(read, size)) {
        Report(text, size < 0 ? "the file can't be read" : "the file can't be read to its end");
        return nullptr;
    }
    if (const std::size_t foreign = FindForeignByte({text, static_cast<std::size_t>(size)});
        foreign < static_cast<std::size_t>(size)) {
        Report(text + foreign, "this letter isn't UTF-8; save the file as UTF-8");
        return nullptr;
    }

    const StoryElement* const root = markup.Read(read);
    if (!root) {
        mistakes.push_back(MarkupMistake::Explain(path));
        return nullptr;
    }
    if (root->name == "story")
        return root;
    Report(*root, "expected <story>, found <" + std::string(root->name) + ">");
    return nullptr;
}

// Stands for <br/> until lines are joined. No XML text can hold it.
static constexpr char keptBreak = '\1';

// The text with the tags that stand inside it, which are marks of the shown text.
static std::string CollectText(const StoryElement& element) {
    std::string text;
    for (const StoryElement* part = element.First(); part; part = part->Next()) {
        const std::string name(part->name);
        if (name.empty())
            text += part->text;
        else if (name == "br")
            text += keptBreak;
        else
            text += '<' + name + '>' + CollectText(*part) + "</" + name + '>';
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

std::string_view StoryFile::ReadText(const StoryElement& element) const {
    const StoryElement* const first = element.First();
    if (!first)
        return {};
    const bool isPlain = first->name.empty() && !first->Next();
    if (isPlain && first->text.find('\n') == std::string_view::npos)
        return first->text;

    std::string read = isPlain ? std::string(first->text) : CollectText(element);
    if (read.find('\n') != std::string::npos)
        read = JoinLines(read);
    std::replace(read.begin(), read.end(), keptBreak, '\n');
    return database.Keep(read, first->name.empty() ? first->text : first->name);
}

void StoryFile::Report(const StoryElement& element, const std::string& message) {
    if (!element.name.empty())
        return Report(element.name.data(), message);
    const std::size_t letter = element.text.find_first_not_of(" \t\r\n");
    if (letter != std::string_view::npos)
        Report(element.text.data() + letter, message);
}

void StoryFile::Report(const char* place, const std::string& message) {
    mistakes.push_back({path, static_cast<std::size_t>(place - text), message});
}
