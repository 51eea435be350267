#pragma once

#include "platform/scene/Component.h"

class HUDPanelData;

// Shows the nation's statistics.
class HUDPanel : public Component {
public:
    virtual void Setup(const Ref<HUDPanelData>& hudPanelData) = 0;
    // Refreshes what it shows.
    virtual void Setup() = 0;
    virtual void AddStatModifiersToStatsOnTurnEnd() = 0;
};
