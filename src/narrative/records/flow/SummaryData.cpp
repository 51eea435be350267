#include "narrative/records/flow/SummaryData.h"

const FieldTable SummaryProperties::table = {
    Text<&SummaryProperties::summaryTitle>("SummaryTitle"),
    TextList<&SummaryProperties::segments>("Segment", 12, Means::Record("SummarySegment")),
};

const RecordKind SummaryData::kind = {
    "IsSummary",
    New<SummaryData>,
    {Block<&SummaryData::summaryProperties>(), Block<&SummaryData::appBundleProperties>()}};
