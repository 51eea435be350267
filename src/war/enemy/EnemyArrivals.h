#pragma once

#include "platform/scene/Sequence.h"

class WarRun;

// What reaches the enemy at the end of its turn: a paratrooper, reinforcements, and resistance in cities that
// it has lost.
class EnemyArrivals {
public:
    static Sequence Evaluate(WarRun& run);
};
