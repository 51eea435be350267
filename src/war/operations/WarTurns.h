#pragma once

#include "platform/scene/Sequence.h"

class WarRun;

// The change between the player's turns and the enemy's.
class WarTurns {
public:
    static void BeginPlayersTurn();
    static Sequence EndPlayersTurn(WarRun& run);
    static Sequence PlayEnemysTurn(WarRun& run);
};
