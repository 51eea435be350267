#pragma once

#include "platform/scene/Component.h"

class WarProductionPanelData;

// Trains units between operations.
class WarProductionPanel : public Component {
public:
    virtual void Setup(const Ref<WarProductionPanelData>& warProductionPanelData) = 0;
    // Refreshes what it shows.
    virtual void Setup() = 0;
    virtual void AddInTrainingUnitToTotalUnitOnTurnEnd() = 0;
    // After a count of units has changed.
    virtual void SetGrandTotals() = 0;
};
