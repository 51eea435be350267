#include "narrative/records/flow/SummarySegmentData.h"

const FieldTable SummarySegmentProperties::table = {
    Text<&SummarySegmentProperties::defaultSegmentText>("DefaultSegmentText"),
    Slots<&SummarySegmentProperties::segmentConditions>(
        14, {RawText<&SummarySegmentCondition::condition>("Condition", Means::Condition),
             Required(RawText<&SummarySegmentCondition::text>("SegmentText"))}),
};

const RecordKind SummarySegmentData::kind = {"IsSummarySegment",
                                             New<SummarySegmentData>,
                                             {Block<&SummarySegmentData::summarySegmentProperties>(),
                                              Block<&SummarySegmentData::appBundleProperties>()}};
