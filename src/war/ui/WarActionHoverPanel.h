#pragma once

#include "platform/scene/Component.h"

class WarTile;

// Names, over the tile under the pointer, what the player can do there.
class WarActionHoverPanel : public Component {
public:
    // Hides where the tile offers nothing, or for none. For the same tile again it changes nothing.
    virtual void Setup(const Ref<WarTile>& tile) = 0;
    virtual void Hide() = 0;
    // While a press on the tile lasts; a full one carries the action out.
    virtual void UpdateWarActionMissclickTimer(const Ref<WarTile>& tile, float secondsHeld) = 0;
};
