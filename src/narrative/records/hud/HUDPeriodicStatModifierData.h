#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// How much a modifier adds, and when.
struct HUDPeriodicStatModifierProperties : PropertyBlock {
    static const FieldTable table;

    std::string variable;
    std::string condition;
    std::string description;
};

// Something that changes a statistic each turn.
class HUDPeriodicStatModifierData : public NarrativeRecord {
public:
    static const RecordKind kind;

    HUDPeriodicStatModifierProperties hudPeriodicStatModifierProperties;
};
