#include "platform/device/JsonReader.h"

#include <string>

void JsonReader::Check(std::string_view text, Limits limits) {
    if (text.size() > limits.size)
        throw std::runtime_error("expected at most " + std::to_string(limits.size) +
                                 " bytes of JSON, found " + std::to_string(text.size()));
    int depth = 0;
    bool isQuoted = false;
    for (std::size_t at = 0; at < text.size(); ++at) {
        const char character = text[at];
        if (character == '"')
            isQuoted = !isQuoted;
        else if (isQuoted)
            at += character == '\\';
        else if (character == ']' || character == '}')
            --depth;
        else if ((character == '[' || character == '{') && ++depth > limits.depth)
            throw std::runtime_error("expected JSON of at most " + std::to_string(limits.depth) + " levels");
    }
}
