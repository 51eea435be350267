#include "platform/device/JsonReader.h"

#include <string>
#include <vector>

namespace {

// Where the text in quotes that begins at `start` ends. Most of a save is such text.
std::size_t EndOfQuotes(std::string_view text, std::size_t start) {
    for (std::size_t end = text.find('"', start + 1); end != text.npos; end = text.find('"', end + 1)) {
        std::size_t escapes = end;
        while (text[escapes - 1] == '\\')
            --escapes;
        if ((end - escapes) % 2 == 0)
            return end;
    }
    return text.size();
}

} // namespace

void JsonReader::Check(std::string_view text, Limits limits) {
    if (text.size() > limits.size)
        throw std::runtime_error("expected at most " + std::to_string(limits.size) +
                                 " bytes of JSON, found " + std::to_string(text.size()));
    std::vector<std::size_t> open; // how many more members each may have
    for (std::size_t at = 0; at < text.size(); ++at) {
        const char character = text[at];
        if (character == '"')
            at = EndOfQuotes(text, at);
        else if (character == '[' || character == '{') {
            open.push_back(character == '{' ? limits.members : text.size());
            if (open.size() > limits.depth)
                throw std::runtime_error("expected JSON of at most " + std::to_string(limits.depth) +
                                         " levels");
        } else if ((character == ']' || character == '}') && !open.empty())
            open.pop_back();
        else if (character == ',' && !open.empty() && --open.back() == 0)
            throw std::runtime_error("expected at most " + std::to_string(limits.members) + " members");
    }
}
