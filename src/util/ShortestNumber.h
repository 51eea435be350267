#pragma once

#include <array>
#include <charconv>

// A 32-bit number as the double that is written the same: 0.7f as 0.7, not 0.699999988079071.
inline double ShortestNumber(float number) {
    std::array<char, 64> digits;
    const char* end = std::to_chars(digits.data(), digits.data() + digits.size(), number).ptr;
    double same = 0.0;
    std::from_chars(digits.data(), end, same);
    return same;
}
