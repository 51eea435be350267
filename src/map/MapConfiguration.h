#pragma once

#include "platform/scene/Component.h"

// One of the maps of a scene.
class MapConfiguration : public Component {
public:
    enum class MapType { Base = 0, World = 1, War = 2 };
};
