#pragma once

// The player's units between operations, as the story counts them.
class NationsArmy {
public:
    // The sums over all types of unit, which texts and conditions go by. After a count has changed.
    static void SetGrandTotals();
    // Whoever was in training joins the others.
    static void AddInTrainingUnitToTotalUnitOnTurnEnd();
};
