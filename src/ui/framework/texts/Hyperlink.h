#pragma once

#include <string>

// One link of a text.
struct Hyperlink {
    std::string displayText; // the words that are seen
    std::string linkText;    // what they lead to: for codex links the entry's id
};
