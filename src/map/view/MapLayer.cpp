#include "map/view/MapLayer.h"

#include "platform/scene/Description.h"

static const ComponentClass<MapLayer> registration("MapLayer");

void MapLayer::Describe(Description<MapLayer>& description) {
    description.Field("mapLayerNameInDatabase", &MapLayer::mapLayerNameInDatabase)
        .Field("modelContainer", &MapLayer::modelContainer);
}

void MapLayer::SetMapLayerState(bool state) {
    modelContainer->SetActive(state);
}
