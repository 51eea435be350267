#pragma once

#include <cstddef>
#include <utility>
#include <vector>

// Goes through every sequence of answers, one a time.
class EveryAnswer {
public:
    std::size_t Choose(std::size_t count);
    // False once there is none left.
    bool Next();

private:
    std::vector<std::pair<std::size_t, std::size_t>> answers; // and of how many
    std::size_t depth = 0;
};
