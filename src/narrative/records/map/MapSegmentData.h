#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"
#include "platform/graphics/Color.h"

#include <glm/vec2.hpp>

#include <string>

// How a region is found under the pointer and how it is drawn.
struct MapSegmentProperties : PropertyBlock {
    static const FieldTable table;

    bool isEnabled = false;
    std::string texture;
    double uvRotation = 0;
    double opacity = 0;
    Color color{0, 0, 0}; // the region's colour in the picture by which it is picked
    Color outlineColor{0, 0, 0};
    glm::vec2 offset{0.0f};
    glm::vec2 tiling{0.0f};
    std::string focusTokenOnClick; // the token that the camera moves to
};

// A region of the map that can be picked and drawn over.
class MapSegmentData : public NarrativeRecord {
public:
    static const RecordKind kind;

    bool IsEnabled() const { return mapSegmentProperties.isEnabled; }
    void SetIsEnabled(bool isEnabled) { Store(mapSegmentProperties.isEnabled, isEnabled); }

    MapSegmentProperties mapSegmentProperties;
    AppBundleProperties appBundleProperties;
};
