#pragma once

#include "war/battles/WarBattle.h"

#include <vector>

// How battles stand and how they are resolved. Nothing here changes anything.
class BattleRules {
public:
    struct Totals {
        int attack = 0;
        int defence = 0;
    };
    struct Exchange {
        bool isAttackerWinner = false;
        int damage = 0; // to the loser
    };
    enum class Outcome {
        GoesOn,
        AttackerSpent,
        CityTaken,
        DefenderFallsBack,
        DefenderDies // and the attacker moves in, as when it falls back
    };
    struct Result {
        Exchange exchange;
        Outcome outcome = Outcome::GoesOn;
        Ref<WarTile> refuge; // where the defender falls back to
    };

    static WarBattleType TypeOf(const WarToken& defender);
    static int SupportValueOf(const WarBattle& battle, const WarToken& supporter);
    static Totals TotalsOf(const WarBattle& battle);
    // What those beside the two would add for one side, if the unit attacked the target.
    static int HelpFor(WarAllegiance side, const WarToken& unit, const WarToken& target);
    // What one turn of it does. Equal totals are the defender's, and wear the attacker down.
    static Exchange ExchangeOf(const WarBattle& battle);
    static Result Resolve(const WarBattle& battle);

    // The player's unit that the enemy bombs in its battles, or none.
    static Ref<WarToken> FindBombTarget(const std::vector<Ref<WarBattle>>& battles);
};
