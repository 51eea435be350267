#pragma once

#include <cstddef>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// Something that a writer got wrong, and where it stands in the story's files.
struct StoryMistake {
    std::string path;
    std::size_t offset = 0;
    std::string message;

    // "november.xml:54:33: there is no variable ...", as compilers write it and editors jump to it.
    std::string Text() const;
    // And below it the line itself, with a mark under the place.
    std::string TextWithLine() const;
};

// A story that can't be read, with everything that is wrong in it.
class StoryError : public std::runtime_error {
public:
    explicit StoryError(std::vector<StoryMistake> mistakes);
    std::vector<StoryMistake> mistakes; // by file and place
};

// Word processors make them of straight ones.
bool BeginsWithCurlyQuote(std::string_view text);

// What the writer may have meant: `; did you mean "Gold"?`, or what there is when nothing is near: the first
// ones of a story's own names, which one can look up there.
std::string Suggestion(std::string_view name, const std::vector<std::string_view>& known,
                       std::size_t mostListed = 12);
