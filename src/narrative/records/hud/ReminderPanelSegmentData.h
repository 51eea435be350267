#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The texts of a reminder; the first whose condition holds is shown.
struct ReminderPanelSegmentProperties : PropertyBlock {
    static const FieldTable table;

    struct ReminderSegmentCondition {
        std::string condition; // empty: never
        std::string text;
    };

    std::string title;
    bool isNotificationActive = false;
    std::vector<ReminderSegmentCondition> segmentConditions;
};

// One matter among the reminders.
class ReminderPanelSegmentData : public NarrativeRecord {
public:
    static const RecordKind kind;

    bool IsNotificationActive() const { return reminderPanelSegmentProperties.isNotificationActive; }
    void SetIsNotificationActive(bool isActive) {
        StoreReading(reminderPanelSegmentProperties.isNotificationActive, isActive);
    }

    ReminderPanelSegmentProperties reminderPanelSegmentProperties;
    AppBundleProperties appBundleProperties;
};
