#pragma once

#include "platform/scene/Component.h"

class WarTile;

// Finds the tile of the war map under the pointer, and lets the player act there.
class WarTileRaycaster : public Component {
public:
    virtual void Initialize() = 0;
    // What was chosen by touch; nothing with other devices.
    virtual void ResetTouchSelectionAndHideWarPanels() = 0;
    virtual Ref<WarTile> GetScreenCenterTile() = 0;
};
