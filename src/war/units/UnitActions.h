#pragma once

#include "war/units/WarToken.h"

// What units do. An action was offered to the unit before; here it is only carried out, and paid by the
// player.
class UnitActions {
public:
    static void Execute(WarToken& unit, const WarToken::TokenAction& action);

    // The unit takes the tile, and the stretch of a supply line that it passes.
    static void Move(WarToken& unit, const Ref<WarTile>& tile, bool noCost, TokenAnimationType animation,
                     std::function<void()> onAnimationEnd = {});
    static void Fortify(WarToken& unit);
    static void Swap(WarToken& unit, WarToken& other);
    static void Overrun(WarToken& unit, WarToken& target);
    // Whoever leaves it, or ends it by going: main units fight nowhere else.
    static void LeaveBattle(WarToken& unit);

    static void Bomb(WarToken& unit);
    static void AirSupport(WarToken& unit);
    // Into the player's stock, not lost.
    static void TakeBack(WarToken& unit);
};
