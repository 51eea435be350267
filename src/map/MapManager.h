#pragma once

#include "map/MapConfiguration.h"
#include "platform/scene/Component.h"

#include <vector>

class LastView;
class MapContainer;

// Keeps exactly one map of the scene loaded, and tells the camera how far and how near it may go there.
class MapManager : public Component {
public:
    static void Describe(Description<MapManager>& description);

    // That of the scene's settings; a missing one is an error in the console.
    void LoadMap(MapConfiguration::MapType mapType);
    void LoadMap(const Ref<MapConfiguration>& configuration);

    const Ref<MapConfiguration>& GetCurrentMapConfiguration() const { return currentMapConfiguration; }
    MapConfiguration::MapType GetCurrentMapType() const { return currentMapType; }
    const Ref<MapContainer>& CurrentlyLoadedMap() const { return currentlyLoadedMap; }
    // Nothing of the loaded map is still to come.
    static bool IsMapShown();

protected:
    void OnCreated() override;

private:
    void Exchange(const Ref<MapContainer>& wanted);

    Ref<LastView> lastView;
    std::vector<Ref<MapContainer>> mapContainers;
    Ref<MapContainer> currentlyLoadedMap;
    Ref<MapConfiguration> currentMapConfiguration;
    MapConfiguration::MapType currentMapType = MapConfiguration::MapType::Base;
};
