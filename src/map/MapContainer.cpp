#include "map/MapContainer.h"

#include "map/MapConfiguration.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneFile.h"

static const ComponentClass<MapContainer> registration;

void MapContainer::Describe(Description<MapContainer>& description) {
    description.Fields<&MapContainer::mapConfiguration>();
}

void MapContainer::Load(Callback callback) {
    if (isLoaded)
        return;
    isLoaded = true;
    loading = Build(std::move(callback));
}

Sequence MapContainer::Build(Callback callback) {
    co_await NextFrame();
    mapInstance = &SceneFile::Build(mapConfiguration->GetMapAssetReference().path, &Object());
    mapInstance->Awaken();
    if (callback)
        callback();
}

void MapContainer::Unload(Callback callback) {
    if (!isLoaded)
        return;
    isLoaded = false;
    loading.Stop();
    if (mapInstance)
        mapInstance->Destroy();
    if (callback)
        callback();
}
