#include "map/MapConfiguration.h"

#include "platform/scene/Description.h"
#include "platform/scene/EnumName.h"
#include "platform/scene/Transform.h"
#include "util/Platform.h"

static const ComponentClass<MapConfiguration> registration("MapConfiguration");

void MapConfiguration::Describe(Description<MapConfiguration>& description) {
    description.Field("map", &MapConfiguration::mapAssetReference)
        .Field("mapType", &MapConfiguration::mapType)
        .Field("bounds", &MapConfiguration::bounds)
        .Field("zoomMin", &MapConfiguration::zoomMin)
        .Field("zoomMax", &MapConfiguration::zoomMax)
        .Field("regionPlace", &MapConfiguration::regionPlace)
        .Field("regionScale", &MapConfiguration::regionScale);
}

float MapConfiguration::ZoomMin() const {
    return mapType == MapType::War && Platform::IsMobile() ? zoomMin * 0.5f : zoomMin;
}

glm::vec3 MapConfiguration::PlaceFrom(const MapConfiguration& other, const glm::vec3& place) const {
    const glm::vec3 inRegion = other.regionPlace + other.Transform().ToLocal(place) * other.regionScale;
    return Transform().ToWorld((inRegion - regionPlace) / regionScale);
}

std::string MapConfiguration::Text() const {
    return Object().Name() + " (" + EnumName(mapType) + ")";
}
