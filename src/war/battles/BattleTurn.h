#pragma once

#include "platform/scene/Sequence.h"

class WarRun;

// Plays one turn of every battle, one after the other, as BattleRules resolves them.
class BattleTurn {
public:
    static Sequence EvaluateAllBattles(WarRun& run);
};
