#pragma once

#include <cstddef>
#include <vector>

// The only chance in the war's rules. What merely looks or sounds draws elsewhere, so a seed gives the same
// war each time.
class WarDice {
public:
    static void Seed(unsigned seed);

    static int Roll(); // from 0 to 99
    static std::size_t Below(std::size_t count);

    template <typename T>
    static const T& Pick(const std::vector<T>& items) {
        return items[Below(items.size())];
    }
};
