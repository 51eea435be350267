#pragma once

#include "platform/scene/Component.h"

// Switches the layers of the map by their records.
class MapLayerManager : public Component {
public:
    virtual void Setup() = 0;
};
