#include "map/MapConfiguration.h"

#include "core/util/Platform.h"
#include "narrative/EnumName.h"
#include "platform/scene/Description.h"

static const ComponentClass<MapConfiguration> registration("MapConfiguration");

void MapConfiguration::Describe(Description<MapConfiguration>& description) {
    description.Field("map", &MapConfiguration::mapAssetReference)
        .Field("mapType", &MapConfiguration::mapType)
        .Field("bounds", &MapConfiguration::bounds)
        .Field("zoomMin", &MapConfiguration::zoomMin)
        .Field("zoomMax", &MapConfiguration::zoomMax);
}

float MapConfiguration::ZoomMin() const {
    return mapType == MapType::War && Platform::IsMobile() ? zoomMin * 0.5f : zoomMin;
}

std::string MapConfiguration::Text() const {
    return Object().Name() + " (" + EnumName(mapType) + ")";
}
