#pragma once

#include "platform/scene/Component.h"

#include <string>

// A part of the map that is there while the story says so, such as the rails of a new railway.
class MapLayer : public Component {
public:
    static void Describe(Description<MapLayer>& description);

    const std::string& GetMapLayerNameInDatabase() const { return mapLayerNameInDatabase; }
    void SetMapLayerState(bool state);

private:
    std::string mapLayerNameInDatabase;
    Ref<SceneObject> modelContainer;
};
