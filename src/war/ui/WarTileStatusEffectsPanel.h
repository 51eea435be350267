#pragma once

#include "platform/scene/Component.h"

class WarTile;

// A row of icons for what is special about a tile.
class WarTileStatusEffectsPanel : public Component {
public:
    virtual void Setup(const Ref<WarTile>& tile) = 0;
};
