#include "narrative/records/flow/AnalyticsEventData.h"

const FieldTable AnalyticsEventProperties::table = {
    Enumeration<&AnalyticsEventProperties::executionMethod>("ExecutionMethod"),
    Text<&AnalyticsEventProperties::parameters>("AnalyticsParameters", Means::Variables),
};

const RecordKind AnalyticsEventData::kind = {"IsAnalyticsEvent",
                                             New<AnalyticsEventData>,
                                             {Block<&AnalyticsEventData::analyticsEventProperties>(),
                                              Block<&AnalyticsEventData::appBundleProperties>()}};
