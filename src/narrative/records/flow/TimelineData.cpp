#include "narrative/records/flow/TimelineData.h"

const FieldTable TimelineProperties::table = {
    TextList<&TimelineProperties::timelineElements>("TimelineElement", 18, Means::Record("TimelineElement")),
};

const RecordKind TimelineData::kind = {
    "IsTimeline",
    New<TimelineData>,
    {Block<&TimelineData::timelineProperties>(), Block<&TimelineData::appBundleProperties>()}};
