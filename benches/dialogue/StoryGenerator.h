#pragma once

#include <string>

// Writes a story as large as a real one into a folder: 6,000 actors with 30 fields,
// 8,000 variables and 25,000 entries in conversations. It is the same every time.
class StoryGenerator {
public:
    static void Write(const std::string& folder);
};
