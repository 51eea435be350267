#include "map/MapConfiguration.h"

#include "platform/scene/Description.h"
#include "platform/scene/EnumName.h"
#include "platform/scene/Transform.h"
#include "util/Platform.h"

static const ComponentClass<MapConfiguration> registration;

void MapConfiguration::Describe(Description<MapConfiguration>& description) {
    using Self = MapConfiguration;
    description.Field("map", &Self::mapAssetReference)
        .Fields<&Self::mapType, &Self::bounds, &Self::zoomMin, &Self::zoomMax, &Self::regionPlace,
                &Self::regionScale>();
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
