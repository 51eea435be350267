#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// When an event is reported and with what.
struct AnalyticsEventProperties : PropertyBlock {
    static const FieldTable table;

    // On request of a script, at the end of each turn, or at the end of the story.
    enum class AnalyticsEventExecutionMethod { Manual = 0, TurnEnd = 1, GameEnd = 2 };

    AnalyticsEventExecutionMethod executionMethod{};
    std::string parameters; // names of variables, with commas
};

// An event of the story that is reported, with the variables that go along.
class AnalyticsEventData : public NarrativeRecord {
public:
    static const RecordKind kind;

    AnalyticsEventProperties analyticsEventProperties;
    AppBundleProperties appBundleProperties;
};
