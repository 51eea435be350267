#pragma once

#include "platform/graphics/Rectangle.h"

#include <glm/vec3.hpp>

#include <vector>

class WarBattle;

// Finds room on the map for the card of a battle: below the two who fight, above them or between.
//
// In a siege that is below or above the town. Sizes and areas are pixels of the screen.
class BattleCardPlace {
public:
    enum class Side { Below, Above, Between };

    // Where something can be read at a unit: world units from its foot, upwards in the view.
    static constexpr float overUnit = 0.026f;
    static constexpr float belowName = -0.015f; // of its tile

    // Where it hides least: units that don't fight and the numbers of other cards count most.
    static Side FindSide(const WarBattle& battle, glm::vec2 size, const std::vector<Rectangle>& otherCards);

    // The place of the world where the card is fixed, and the height at which it hangs there, from 0 to 1.
    static glm::vec3 PositionOn(Side side, const WarBattle& battle);
    static float PivotFor(Side side);
    static Rectangle AreaOn(Side side, const WarBattle& battle, glm::vec2 size);
};
