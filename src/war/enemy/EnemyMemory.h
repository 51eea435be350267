#pragma once

#include "platform/scene/Ref.h"

#include <string>
#include <vector>

class WarTile;
class WarToken;

// What the enemy remembers from one turn to the next: whom its navy is after, and whom its bombs have hit.
// Units are known by their identifiers, so that it also knows those that came back from a save.
class EnemyMemory {
public:
    // The lowest is the most urgent.
    enum class NavyAttackTargetTriggerPriority {
        InstructionTarget = 0,
        PreviouslyBattlingDisengagedUnit = 1,
        PreviouslySupportingDisengagedUnit = 2
    };

    void Clear();

    void AddTokenToNavalAttackTargets(const WarToken& unit, NavyAttackTargetTriggerPriority priority);
    // Where the most urgent target is, or was when it went down; none without a target.
    Ref<WarTile> NextNavyAttackTarget() const;
    void GiveUpNavyAttackTarget();
    void OnUnitGone(const WarToken& unit);

    void AddBombed(const WarToken& unit);
    // Marks those that were hit since the last time.
    void MarkBombedAgain();

private:
    struct NavyAttackTarget {
        std::string guid;
        NavyAttackTargetTriggerPriority priority;
        Ref<WarTile> lastTile;
    };

    std::vector<NavyAttackTarget> navyAttackTargets;
    std::vector<std::string> bombedPlayerTokens;
};
