#pragma once

#include "platform/scene/Ref.h"

#include <vector>

class HUDPeriodicStatModifierData;
class HUDStatData;

// What changes the nation's statistics from turn to turn.
class StatModifiers {
public:
    // In the statistic's order. One without a condition never counts.
    static std::vector<Ref<HUDPeriodicStatModifierData>> GetActive(const HUDStatData& stat);
    static int AmountOf(const HUDPeriodicStatModifierData& modifier);
    static int TotalOf(const HUDStatData& stat);
    // The statistic itself, within its bounds.
    static int ClampedValueOf(const HUDStatData& stat);

    // Every statistic of the story pack, shown or not; bounds apply when a row shows it.
    static void AddToStats();
    // The totals stand in variables, where the story's texts read them.
    static void StoreTotals();
};
