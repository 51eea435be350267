#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The elements of a timeline, in order.
struct TimelineProperties : PropertyBlock {
    static const FieldTable table;

    std::vector<std::string> timelineElements;
};

// The years before a story begins.
class TimelineData : public NarrativeRecord {
public:
    static const RecordKind kind;

    TimelineProperties timelineProperties;
    AppBundleProperties appBundleProperties;
};
