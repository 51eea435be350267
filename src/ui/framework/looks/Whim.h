#pragma once

// Chance in what merely looks: a face at random, boats that don't sway in step. A seed gives the same
// pictures each time.
class Whim {
public:
    static void Seed(unsigned seed);

    static float Share(); // from 0 to less than 1
    static int Below(int count);
};
