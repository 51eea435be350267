#pragma once

#include "platform/scene/Component.h"

// Finds the tile of the war map under the pointer.
class WarTileRaycaster : public Component {
public:
    virtual void Initialize() = 0;
};
