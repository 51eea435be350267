#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The characters of a group.
struct CompassCharacterGroupProperties : PropertyBlock {
    static const FieldTable table;

    std::string groupTitle;
    std::vector<std::string> characters;
};

// Characters that are shown on a compass together.
class CompassCharacterGroupData : public NarrativeRecord {
public:
    static const RecordKind kind;

    CompassCharacterGroupProperties compassCharacterGroupProperties;
    AppBundleProperties appBundleProperties;
};
