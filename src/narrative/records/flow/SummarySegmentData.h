#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The texts of a matter; the first whose condition holds is told.
struct SummarySegmentProperties : PropertyBlock {
    static const FieldTable table;

    struct SummarySegmentCondition {
        std::string condition; // empty: always
        std::string text;
    };

    std::string defaultSegmentText; // when no other holds
    std::vector<SummarySegmentCondition> segmentConditions;
};

// One matter of the summary.
class SummarySegmentData : public NarrativeRecord {
public:
    static const RecordKind kind;

    SummarySegmentProperties summarySegmentProperties;
    AppBundleProperties appBundleProperties;
};
