#pragma once

#include <string>
#include <string_view>

// Finds where a text speaks of something in plain words, so that the words can become a link.
class FreeMentions {
public:
    // Replaces each mention that stands free: as whole words, not in quotes, and not right beside a tag.
    static std::string Replace(std::string_view text, std::string_view mention, std::string_view replacement);

private:
    static bool IsFree(std::string_view text, std::size_t start, std::size_t end);
};
