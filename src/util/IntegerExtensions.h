#pragma once

#include <string>

class IntegerExtensions {
public:
    // "1st", "12th", "103rd"
    static std::string DisplayWithSuffix(int num);
};
