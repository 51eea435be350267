#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"
#include "narrative/records/TagsProperties.h"
#include "narrative/records/map/AssignedTokenProperties.h"

#include <string>

// What a report says, and since when.
struct ReportProperties : PropertyBlock {
    static const FieldTable table;

    int turnNo = 0;
    std::string isEnabledVariable;
    std::string title;
    std::string description;
    bool isDone = false; // it was read
    bool isNotificationActive = false;
};

// A report that waits on a map token until the player reads it.
class ReportData : public NarrativeRecord {
public:
    static const RecordKind kind;

    bool IsEnabled() const { return IsSwitchedOn(reportProperties.isEnabledVariable); }
    bool IsDone() const { return reportProperties.isDone; }
    void SetIsDone(bool isDone) { StoreReading(reportProperties.isDone, isDone); }
    bool IsNotificationActive() const { return reportProperties.isNotificationActive; }
    void SetIsNotificationActive(bool isActive) {
        StoreReading(reportProperties.isNotificationActive, isActive);
    }
    int TurnNo() const { return reportProperties.turnNo; }
    void SetTurnNo(int turnNo) { Store(reportProperties.turnNo, turnNo); }

    ReportProperties reportProperties;
    AssignedTokenProperties assignedTokenProperties;
    AppBundleProperties appBundleProperties;
    TagsProperties tagsProperties;
};
