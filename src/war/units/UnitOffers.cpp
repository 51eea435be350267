#include "war/units/UnitOffers.h"

#include "war/WarManagers.h"
#include "war/lines/WarSupplyLine.h"
#include "war/tiles/WarTile.h"
#include "war/tiles/WarTileManager.h"

#include <algorithm>
#include <cstdlib>

namespace {

constexpr int longestStretch = 2; // positions on a supply line

struct Question {
    const WarToken& unit;
    const WarTile& own;
    const WarTile& tile;
    const WarToken* target; // the unit on the tile, another one than this
    bool isNeighbour;       // and of the same type

    bool HasFriend() const { return target && unit.IsFriendlyTo(*target); }
    bool HasOpponent() const { return target && !unit.IsFriendlyTo(*target); }
    bool IsEmpty() const { return !tile.GetCurrentToken(); }
};

// Whoever fights as a main unit can only be helped or beaten where it is.
bool IsFreeToBeAttacked(const WarToken& target) {
    return !target.IsInBattle() || target.IsSupporterInBattle();
}

bool CanFortify(const Question& ask) {
    return &ask.tile == &ask.own && !ask.unit.IsNavalUnit() && !ask.unit.IsFortified();
}

bool CanSwap(const Question& ask) {
    return ask.HasFriend() && (ask.unit.IsNavalUnit() ? ask.tile.IsSea() : ask.isNeighbour) &&
           !ask.target->IsCity() && !ask.target->IsInBattle() && ask.target->TakesOrders();
}

// Friends are helped in what they do, opponents are opposed.
bool IsHelpFor(const Question& ask, bool isForAttacker) {
    return ask.HasFriend() == isForAttacker ? ask.target->IsAttackerInBattle()
                                            : ask.target->IsDefenderInBattle();
}

bool CanSupport(const Question& ask, bool isForAttacker) {
    return ask.target && ask.isNeighbour && ask.unit.CanSupport() && IsHelpFor(ask, isForAttacker);
}

bool CanSupportFromSea(const Question& ask, bool isForAttacker) {
    return ask.target && ask.unit.IsNavalUnit() && ask.tile.IsLand() && ask.own.IsBeside(ask.tile) &&
           ask.unit.CanSupport() && IsHelpFor(ask, isForAttacker);
}

bool CanOverrun(const Question& ask) {
    return ask.HasOpponent() && ask.isNeighbour && !ask.target->IsCity() &&
           ask.target->IsOrganizationDepleted();
}

bool CanAttackAtSea(const Question& ask) {
    return !ask.unit.IsBlockaded() && ask.tile.IsSea() && UnitOffers::ApproachTo(ask.unit, *ask.target);
}

bool CanAttack(const Question& ask) {
    return ask.HasOpponent() && !ask.unit.IsOrganizationDepleted() && IsFreeToBeAttacked(*ask.target) &&
           (ask.unit.IsNavalUnit() ? CanAttackAtSea(ask) : ask.isNeighbour);
}

bool CanMove(const Question& ask) {
    if (!ask.IsEmpty())
        return false;
    if (ask.unit.IsNavalUnit())
        return ask.tile.IsSea() && !ask.tile.IsClosedTo(ask.unit.GetTokenAllegiance());
    return ask.isNeighbour ||
           (ask.unit.Type().fastMoveOnSupplyLine &&
            !UnitOffers::StretchBetween(ask.own, ask.tile, ask.unit.GetTokenAllegiance()).empty());
}

struct Offer {
    TokenActionType action;
    bool (*isOpen)(const Question& ask);
};
// The first that is open counts.
constexpr Offer offers[] = {
    {TokenActionType::Fortify, CanFortify},
    {TokenActionType::Swap, CanSwap},
    {TokenActionType::SupportAttacker, [](const Question& ask) { return CanSupport(ask, true); }},
    {TokenActionType::SupportDefender, [](const Question& ask) { return CanSupport(ask, false); }},
    {TokenActionType::SupportLandBattleAttackerFromSea,
     [](const Question& ask) { return CanSupportFromSea(ask, true); }},
    {TokenActionType::SupportLandBattleDefenderFromSea,
     [](const Question& ask) { return CanSupportFromSea(ask, false); }},
    {TokenActionType::Overrun, CanOverrun},
    {TokenActionType::StartBattle, CanAttack},
    {TokenActionType::Move, CanMove},
};

std::vector<Ref<WarTile>> TilesInReachOf(const WarToken& unit) {
    if (unit.IsNavalUnit())
        return Map().GetEnabledTiles();
    const Ref<WarTile>& own = unit.GetCurrentWarTile();
    std::vector<Ref<WarTile>> tiles = own->GetAdjacentTiles(1);
    tiles.insert(tiles.begin(), own);
    if (unit.Type().fastMoveOnSupplyLine)
        for (const Ref<WarTile>& tile : own->GetAdjacentTiles(2))
            if (std::ranges::count(tiles, tile) == 0)
                tiles.push_back(tile);
    return tiles;
}

} // namespace

std::vector<WarToken::TokenAction> UnitOffers::Of(const WarToken& unit) {
    std::vector<WarToken::TokenAction> actions;
    if (unit.IsDead() || unit.IsMovementLocked() || unit.IsCity())
        return actions;
    for (const Ref<WarTile>& tile : TilesInReachOf(unit))
        if (const TokenActionType action = On(unit, *tile);
            action != TokenActionType::None && !tile->IsLocked())
            actions.push_back({tile, action});
    return actions;
}

TokenActionType UnitOffers::On(const WarToken& unit, const WarTile& tile) {
    const WarTile& own = *unit.GetCurrentWarTile();
    const WarToken* there = tile.GetCurrentToken().Get();
    const Question ask{unit, own, tile, there == &unit ? nullptr : there, own.IsNextTo(tile)};
    for (const Offer& offer : offers)
        if (offer.isOpen(ask))
            return offer.action;
    return TokenActionType::None;
}

bool UnitOffers::IsSupport(TokenActionType action) {
    return action >= TokenActionType::SupportLandBattleAttackerFromSea &&
           action <= TokenActionType::SupportDefender;
}

Ref<WarTile> UnitOffers::ApproachTo(const WarToken& ship, const WarToken& target) {
    for (const Ref<WarTile>& tile : target.GetCurrentWarTile()->GetAdjacentTiles(1)) {
        const bool isFree = !tile->GetCurrentToken() && tile->IsHeldBy(WarAllegiance::EmptySea) &&
                            !tile->IsInCoastalArtilleryRange();
        if (isFree || tile->GetCurrentToken().Get() == &ship)
            return tile;
    }
    return nullptr;
}

std::vector<Ref<WarTile>> UnitOffers::StretchBetween(const WarTile& from, const WarTile& to,
                                                     WarAllegiance side) {
    const auto isOpen = [side](const Ref<WarTile>& tile) {
        const Ref<WarToken>& unit = tile->GetCurrentToken();
        return !unit || unit->GetTokenAllegiance() == side;
    };
    for (const Ref<WarSupplyLine>& line : from.GetCurrentSupplyLines()) {
        const std::vector<Ref<WarTile>>& tiles = line->tiles;
        const auto place = [&](const WarTile& tile) {
            return std::ranges::find(tiles, &tile, [](const Ref<WarTile>& one) { return one.Get(); });
        };
        const auto [first, last] = std::minmax({place(from), place(to)});
        if (last == tiles.end() || last - first > longestStretch)
            continue;
        std::vector<Ref<WarTile>> stretch(first, last + 1);
        if (std::ranges::all_of(stretch, isOpen))
            return stretch;
    }
    return {};
}
