#pragma once

#include "map/MapBounds.h"
#include "platform/scene/Component.h"
#include "platform/scene/FieldSource.h"

#include <glm/vec3.hpp>

#include <string>

// One of the maps of a scene: where its objects are kept, how far the view goes and how near.
class MapConfiguration : public Component {
public:
    enum class MapType { Base = 0, World = 1, War = 2 };

    static void Describe(Description<MapConfiguration>& description);

    const AssetPath& GetMapAssetReference() const { return mapAssetReference; }
    MapType GetMapType() const { return mapType; }
    const MapBounds& GetBounds() const { return bounds; }
    // Orthographic sizes of the camera. Phones show the war map from twice as near.
    float ZoomMin() const;
    float ZoomMax() const { return zoomMax; }

    // A place of another map, where it would lie if this one went on so far.
    glm::vec3 PlaceFrom(const MapConfiguration& other, const glm::vec3& place) const;

    // For messages: the object's name and the type.
    std::string Text() const;

private:
    AssetPath mapAssetReference;
    MapType mapType = MapType::Base;
    MapBounds bounds;
    float zoomMin = 0.05f;
    float zoomMax = 0.15f;
    // On the map of the region: where the middle of this one lies, and how large it is there. Coasts run
    // elsewhere on it, so one side may shrink more than the other.
    glm::vec3 regionPlace{0.0f};
    glm::vec3 regionScale{1.0f};
};
