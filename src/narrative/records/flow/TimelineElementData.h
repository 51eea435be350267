#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// What happened in a year.
struct TimelineElementProperties : PropertyBlock {
    static const FieldTable table;

    std::string year;
    std::string description;
};

// A year on a timeline.
class TimelineElementData : public NarrativeRecord {
public:
    static const RecordKind kind;

    TimelineElementProperties timelineElementProperties;
};
