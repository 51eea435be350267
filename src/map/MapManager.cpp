#include "map/MapManager.h"

#include "map/LastView.h"
#include "map/MapContainer.h"
#include "map/MapGround.h"
#include "map/camera/CameraManager.h"
#include "map/view/MapLayerManager.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/scene/EnumName.h"
#include "platform/scene/Scenes.h"
#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"

#include <algorithm>

static const ComponentClass<MapManager> registration;
static const ManagerClass<MapManager> slot;

void MapManager::Describe(Description<MapManager>& description) {
    description.Fields<&MapManager::lastView>();
}

void MapManager::OnCreated() {
    for (MapContainer* container : Scenes::FindAll<MapContainer>())
        mapContainers.push_back(container);
}

void MapManager::LoadMap(MapConfiguration::MapType mapType) {
    for (const Ref<MapContainer>& map : mapContainers)
        if (map && map->GetMapConfiguration()->GetMapType() == mapType)
            return LoadMap(map->GetMapConfiguration());
    Console::Error("MapConfiguration not found for " + EnumName(mapType));
}

void MapManager::LoadMap(const Ref<MapConfiguration>& configuration) {
    if (!configuration || configuration == currentMapConfiguration)
        return;
    currentMapConfiguration = configuration;
    currentMapType = configuration->GetMapType();

    const auto wanted = std::find_if(mapContainers.begin(), mapContainers.end(), [&](const auto& map) {
        return map && map->GetMapConfiguration() == configuration;
    });
    if (wanted == mapContainers.end()) {
        Console::Error("MapContainer not found for " + configuration->Text());
        return;
    }
    Exchange(*wanted);
    if (const Ref<CameraManager> camera = Managers::Instance()->CameraManager()) {
        camera->SetBounds(configuration->GetBounds());
        camera->SetZoomLevels(configuration->ZoomMin(), configuration->ZoomMax());
    }
    // One of them leads to the other map.
    Panels::Instance()->SetOnScreenButtonState();
}

bool MapManager::IsMapShown() {
    const Ref<MapManager> maps = Managers::Instance()->MapManager();
    return (!maps || !maps->currentlyLoadedMap || maps->currentlyLoadedMap->IsDoneLoading()) &&
           std::ranges::all_of(Scenes::FindAll<MapGround>(), &MapGround::IsShown);
}

void MapManager::Exchange(const Ref<MapContainer>& wanted) {
    if (lastView && currentlyLoadedMap && IsMapShown())
        lastView->Keep();
    currentlyLoadedMap = wanted;
    for (const Ref<MapContainer>& map : mapContainers) {
        if (map == wanted)
            map->Load(&MapLayerManager::Refresh);
        else if (map)
            map->Unload();
    }
}
