#pragma once

#include <string>
#include <vector>

// This program once more, in a process of its own: with nothing in memory but what it needs itself.
class FreshProcess {
public:
    // What it prints with these arguments. When it fails, the first line is the error that is thrown.
    static std::string OutputOf(const std::vector<std::string>& arguments);
};
