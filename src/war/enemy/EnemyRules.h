#pragma once

#include "war/units/WarToken.h"

#include <vector>

// What the enemy decides. It has no plan beyond the turn: each unit looks around once and takes the first
// rule that fits. Nothing here changes anything.
class EnemyRules {
public:
    struct Decision {
        WarToken::TokenAction action; // None to stay
        bool isPreyGivenUp = false;   // the ship went after it, or found that it can't
    };
    enum class Help { Stays, Joins, IsEnough };

    static Decision DecideForLandUnit(const WarToken& unit);
    // The prey is where the navy wants to go next, or none.
    static Decision DecideForShip(const WarToken& ship, const Ref<WarTile>& prey);

    // Whether a unit beside a battle that begins comes to the enemy's help there. The player's side is
    // reckoned with all that could help it.
    static Help DecideToHelp(const WarToken& unit, const WarBattle& battle,
                             const std::vector<Ref<WarToken>>& opponents);

    // The player's unit that a bomb hits outside battles, or none. Units that have fought don't spot.
    static Ref<WarToken> FindBombTarget(const std::vector<Ref<WarToken>>& fighting);
};
