#include "war/battles/WarBattle.h"

#include "war/units/WarToken.h"

#include <algorithm>

static bool StandsOn(const Ref<WarToken>& unit, const WarTile& tile) {
    return unit && unit->GetCurrentWarTile().Get() == &tile;
}

bool WarBattle::HasSupporter(const WarToken& unit) const {
    const auto isUnit = [&](const Ref<WarToken>& supporter) { return supporter.Get() == &unit; };
    return std::ranges::any_of(attackersSupporters, isUnit) ||
           std::ranges::any_of(defendersSupporters, isUnit);
}

std::vector<Ref<WarToken>> WarBattle::Units() const {
    std::vector<Ref<WarToken>> units = {attacker, defender};
    units.insert(units.end(), attackersSupporters.begin(), attackersSupporters.end());
    units.insert(units.end(), defendersSupporters.begin(), defendersSupporters.end());
    return units;
}

bool WarBattle::IsTileMainBelligerentTile(const WarTile& tile) const {
    return StandsOn(attacker, tile) || StandsOn(defender, tile);
}

bool WarBattle::IsTileInBattle(const WarTile& tile) const {
    return std::ranges::any_of(Units(), [&](const Ref<WarToken>& unit) { return StandsOn(unit, tile); });
}
