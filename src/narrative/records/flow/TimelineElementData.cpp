#include "narrative/records/flow/TimelineElementData.h"

const FieldTable TimelineElementProperties::table = {
    Text<&TimelineElementProperties::year>("Year"),
    Text<&TimelineElementProperties::description>("Description"),
};

const RecordKind TimelineElementData::kind = {"IsTimelineElement",
                                              New<TimelineElementData>,
                                              {Block<&TimelineElementData::timelineElementProperties>()}};
