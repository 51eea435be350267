#pragma once

#include "platform/scene/Component.h"

#include <vector>

class MapLayer;

// Switches the layers of the map by their records.
class MapLayerManager : public Component {
public:
    static void Describe(Description<MapLayerManager>& description);

    void Setup();
    // After every change of the story, and once a map stands. A scene may do without layers.
    static void Refresh();

private:
    std::vector<Ref<MapLayer>> mapLayers;
};
