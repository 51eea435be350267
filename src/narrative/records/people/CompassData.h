#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The records that a compass is put together from.
struct CompassProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string configuration;
    std::vector<std::string> characterGroups;
};

// The compass of convictions that a story ends with.
class CompassData : public NarrativeRecord {
public:
    static const RecordKind kind;

    CompassProperties compassProperties;
    AppBundleProperties appBundleProperties;
};
