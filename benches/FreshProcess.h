#pragma once

#include <string>

// This program once more, in a process of its own: with nothing in memory but what it needs itself.
class FreshProcess {
public:
    // What it prints with an option and its value; empty when it fails.
    static std::string OutputOf(const std::string& option, const std::string& value);
};
