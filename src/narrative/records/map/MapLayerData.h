#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// When a layer of the map shows, and in which story pack.
struct MapLayerProperties : PropertyBlock {
    static const FieldTable table;

    std::string condition; // without one it never shows
    std::string assignedStoryPack;
};

// A part of the map that shows while its condition holds.
class MapLayerData : public NarrativeRecord {
public:
    static const RecordKind kind;

    MapLayerProperties mapLayerProperties;
    AppBundleProperties appBundleProperties;
};
