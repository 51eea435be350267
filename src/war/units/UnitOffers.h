#pragma once

#include "war/units/WarToken.h"

#include <vector>

class WarTile;

// What a unit may do, and where. Nothing here changes anything.
class UnitOffers {
public:
    static std::vector<WarToken::TokenAction> Of(const WarToken& unit);
    static TokenActionType On(const WarToken& unit, const WarTile& tile);
    static bool IsSupport(TokenActionType action);

    // Where a ship goes to attack another one: a free tile beside it that no battery reaches. None where
    // there is no such tile.
    static Ref<WarTile> ApproachTo(const WarToken& ship, const WarToken& target);
    // The tiles of a common supply line that a unit of this side passes from one to the other, both included:
    // at most three, none of them with a unit of another side. Empty where there is no such stretch.
    static std::vector<Ref<WarTile>> StretchBetween(const WarTile& from, const WarTile& to,
                                                    WarAllegiance side);
};
