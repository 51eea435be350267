#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// When an achievement is unlocked.
struct ConditionalAchievementProperties : PropertyBlock {
    static const FieldTable table;

    std::string condition; // empty: never by itself
};

// An achievement of the record's own name that is unlocked once its condition holds.
class ConditionalAchievementData : public NarrativeRecord {
public:
    static const RecordKind kind;

    ConditionalAchievementProperties conditionalAchievementProperties;
};
