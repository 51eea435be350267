#include "platform/device/JsonReader.h"

#include <string>
#include <vector>

void JsonReader::Check(std::string_view text, Limits limits) {
    if (text.size() > limits.size)
        throw std::runtime_error("expected at most " + std::to_string(limits.size) +
                                 " bytes of JSON, found " + std::to_string(text.size()));
    std::vector<std::size_t> open; // how many more members each may have
    bool isQuoted = false;
    for (std::size_t at = 0; at < text.size(); ++at) {
        const char character = text[at];
        if (character == '"')
            isQuoted = !isQuoted;
        else if (isQuoted)
            at += character == '\\';
        else if (character == '[' || character == '{')
            open.push_back(character == '{' ? limits.members : text.size());
        else if ((character == ']' || character == '}') && !open.empty())
            open.pop_back();
        else if (character == ',' && !open.empty() && --open.back() == 0)
            throw std::runtime_error("expected at most " + std::to_string(limits.members) + " members");
        if (open.size() > limits.depth)
            throw std::runtime_error("expected JSON of at most " + std::to_string(limits.depth) + " levels");
    }
}
