#include "war/enemy/EnemyMemory.h"

#include "war/WarManagers.h"
#include "war/tiles/WarTile.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>
#include <utility>

static Ref<WarToken> FindUnit(const std::string& guid) {
    return Units().FindToken(guid);
}

void EnemyMemory::Clear() {
    navyAttackTargets.clear();
    bombedPlayerTokens.clear();
}

void EnemyMemory::AddTokenToNavalAttackTargets(const WarToken& unit,
                                               NavyAttackTargetTriggerPriority priority) {
    const bool isKnown = std::ranges::any_of(navyAttackTargets, [&](const NavyAttackTarget& target) {
        return target.guid == unit.GetCurrentGuid() && target.priority == priority;
    });
    if (unit.IsPlayers() && !isKnown)
        navyAttackTargets.push_back({unit.GetCurrentGuid(), priority, unit.GetCurrentWarTile()});
}

Ref<WarTile> EnemyMemory::NextNavyAttackTarget() const {
    const auto next = std::ranges::min_element(navyAttackTargets, {}, &NavyAttackTarget::priority);
    if (next == navyAttackTargets.end())
        return nullptr;
    const Ref<WarToken> unit = FindUnit(next->guid);
    return unit ? unit->GetCurrentWarTile() : next->lastTile;
}

void EnemyMemory::GiveUpNavyAttackTarget() {
    navyAttackTargets.erase(std::ranges::min_element(navyAttackTargets, {}, &NavyAttackTarget::priority));
}

void EnemyMemory::OnUnitGone(const WarToken& unit) {
    for (NavyAttackTarget& target : navyAttackTargets)
        if (target.guid == unit.GetCurrentGuid())
            target.lastTile = unit.GetCurrentWarTile();
}

void EnemyMemory::AddBombed(const WarToken& unit) {
    bombedPlayerTokens.push_back(unit.GetCurrentGuid());
}

void EnemyMemory::MarkBombedAgain() {
    for (const std::string& guid : std::exchange(bombedPlayerTokens, {}))
        if (const Ref<WarToken> unit = FindUnit(guid))
            unit->AddTokenStatusEffect(WarTokenStatusEffectType::Bombed);
}
