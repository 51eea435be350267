#include "war/battles/WarDice.h"

#include <random>

static std::mt19937& Source() {
    static std::mt19937 source{std::random_device{}()};
    return source;
}

void WarDice::Seed(unsigned seed) {
    Source().seed(seed);
}

int WarDice::Roll() {
    return static_cast<int>(Below(100));
}

std::size_t WarDice::Below(std::size_t count) {
    return static_cast<std::size_t>(static_cast<unsigned long long>(Source()()) * count >>
                                    32); // alike everywhere
}
