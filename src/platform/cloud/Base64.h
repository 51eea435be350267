#pragma once

#include <string>
#include <string_view>

// Bytes as text.
class Base64 {
public:
    static std::string Encode(std::string_view bytes);
    // Throws std::runtime_error for a text that isn't one.
    static std::string Decode(std::string_view text);
};
