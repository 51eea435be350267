#include "war/ui/BattleCardPlace.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/Transform.h"
#include "war/WarManagers.h"
#include "war/battles/WarBattleManager.h"
#include "war/tiles/WarTile.h"
#include "war/units/WarToken.h"
#include "war/units/WarTokenManager.h"

#include <glm/geometric.hpp>

#include <algorithm>

namespace {

using Side = BattleCardPlace::Side;

// World units, from the foot of a unit.
constexpr float halfWidth = 0.013f;
constexpr float bottom = -0.004f;

constexpr float worthOfIdle = 3.0f;
constexpr float worthOfFighter = 1.0f;
constexpr float worthOfCard = 3.0f;

glm::vec2 Seen(const glm::vec3& position) {
    return Camera::Main()->ToScreen(position);
}

Rectangle AreaOf(const WarToken& unit) {
    const float scale = static_cast<float>(Screen::Size().y) / (2.0f * Camera::Main()->OrthographicSize());
    const glm::vec2 foot = Seen(unit.GetCurrentWarTile()->GetTilePosition());
    return {foot + scale * glm::vec2(-halfWidth, bottom),
            foot + scale * glm::vec2(halfWidth, BattleCardPlace::overUnit)};
}

float Covered(const Rectangle& one, const Rectangle& other) {
    const Rectangle common = one.Common(other);
    return common.IsEmpty() ? 0.0f : common.Width() * common.Height();
}

} // namespace

float BattleCardPlace::PivotFor(Side side) {
    if (side == Side::Between)
        return 0.5f;
    return side == Side::Below ? 1.0f : 0.0f;
}

glm::vec3 BattleCardPlace::PositionOn(Side side, const WarBattle& battle) {
    const Transform& view = Camera::Main()->Transform();
    const glm::vec3 attacker = battle.attacker->GetCurrentWarTile()->GetTilePosition();
    const glm::vec3 defender = battle.defender->GetCurrentWarTile()->GetTilePosition();
    const glm::vec3 center = Battles().GetBattleCenterPosition(battle);
    if (side == Side::Between)
        return center;
    const bool isAttackerLower = glm::dot(attacker - defender, view.Up()) < 0.0f;
    const bool isAtAttacker = !battle.defender->IsCity() && isAttackerLower == (side == Side::Below);
    const glm::vec3 outer = isAtAttacker ? attacker : defender;
    return outer + view.Right() * glm::dot(center - outer, view.Right()) +
           view.Up() * (side == Side::Below ? belowName : overUnit);
}

Rectangle BattleCardPlace::AreaOn(Side side, const WarBattle& battle, glm::vec2 size) {
    const glm::vec2 low = Seen(PositionOn(side, battle)) - size * glm::vec2(0.5f, PivotFor(side));
    return {low, low + size};
}

Side BattleCardPlace::FindSide(const WarBattle& battle, glm::vec2 size,
                               const std::vector<Rectangle>& otherCards) {
    const auto hidden = [&](Side side) {
        const Rectangle card = AreaOn(side, battle, size);
        float sum = 0.0f;
        for (const Ref<WarToken>& unit : Units().GetWarTokens())
            sum += Covered(card, AreaOf(*unit)) * (unit->IsInBattle() ? worthOfFighter : worthOfIdle);
        for (const Rectangle& other : otherCards)
            sum += Covered(card, other) * worthOfCard;
        return sum;
    };
    constexpr Side fields[] = {Side::Below, Side::Above, Side::Between};
    constexpr Side sieges[] = {Side::Below, Side::Above};
    return battle.defender->IsCity() ? std::ranges::min(sieges, {}, hidden)
                                     : std::ranges::min(fields, {}, hidden);
}
