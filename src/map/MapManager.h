#pragma once

#include "map/MapConfiguration.h"
#include "platform/scene/Component.h"

// Shows the map that is asked for.
class MapManager : public Component {
public:
    virtual void LoadMap(MapConfiguration::MapType mapType) = 0;
};
