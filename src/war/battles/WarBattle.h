#pragma once

#include "platform/scene/Ref.h"
#include "saves/WarKinds.h"

#include <vector>

class WarTile;
class WarToken;

// A fight between two units that lasts over several turns, and which others may join.
//
// It never changes its type or its two main units. Once over it stays listed until all battles were
// evaluated.
class WarBattle : public Referable {
public:
    bool HasSupporter(const WarToken& unit) const;
    // Main units first.
    std::vector<Ref<WarToken>> Units() const;
    bool IsTileMainBelligerentTile(const WarTile& tile) const;
    bool IsTileInBattle(const WarTile& tile) const;

    bool isBattleOver = false;
    WarBattleType battleType = WarBattleType::Land;
    Ref<WarToken> attacker;
    Ref<WarToken> defender;
    std::vector<Ref<WarToken>> attackersSupporters; // in the order in which they joined
    std::vector<Ref<WarToken>> defendersSupporters;
    int totalAttack = 0; // as last worked out
    int totalDefence = 0;
};
