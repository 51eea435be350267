#include "map/view/MapLayer.h"

#include "platform/scene/Description.h"

static const ComponentClass<MapLayer> registration;

void MapLayer::Describe(Description<MapLayer>& description) {
    description.Fields<&MapLayer::mapLayerNameInDatabase, &MapLayer::modelContainer>();
}

void MapLayer::SetMapLayerState(bool state) {
    modelContainer->SetActive(state);
}
