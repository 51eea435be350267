#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The segments of a summary, in order.
struct SummaryProperties : PropertyBlock {
    static const FieldTable table;

    std::string summaryTitle;
    std::vector<std::string> segments;
};

// What became of the country, told at the end of a story.
class SummaryData : public NarrativeRecord {
public:
    static const RecordKind kind;

    SummaryProperties summaryProperties;
    AppBundleProperties appBundleProperties;
};
