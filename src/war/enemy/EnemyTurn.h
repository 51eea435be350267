#pragma once

#include "platform/scene/Ref.h"
#include "platform/scene/Sequence.h"

#include <vector>

class WarBattle;
class WarRun;
class WarToken;

// Carries out what EnemyRules decides.
class EnemyTurn {
public:
    // One move of each unit that hasn't just fought. All are planned first, then carried out one by one.
    static Sequence MoveUnits(WarRun& run, std::vector<Ref<WarToken>> fighting);

    // A battle begins: units beside it come to the enemy's help until its side would win.
    static void SendHelp(const Ref<WarBattle>& battle);

    // One bomb at most falls in a turn, and the player has time to see whom it hit.
    static Sequence BombBattles(WarRun& run);
};
