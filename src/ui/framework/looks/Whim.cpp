#include "ui/framework/looks/Whim.h"

#include <random>

static std::mt19937& Source() {
    static std::mt19937 source{std::random_device{}()};
    return source;
}

void Whim::Seed(unsigned seed) {
    Source().seed(seed);
}

// As many digits as a float holds: more could be rounded up to 1.
float Whim::Share() {
    return static_cast<float>(Source()() >> 8) * 0x1p-24f;
}

int Whim::Below(int count) {
    return static_cast<int>(Share() * static_cast<float>(count));
}
