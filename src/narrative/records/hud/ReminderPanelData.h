#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The frame of the reminders and their order.
struct ReminderPanelProperties : PropertyBlock {
    static const FieldTable table;

    std::string panelCondition;
    std::string title;
    std::string subtitle;
    std::string headerText;
    std::string footerImagePath;
    std::vector<std::string> segments;
};

// A panel that reminds the player of promises and open matters.
class ReminderPanelData : public NarrativeRecord {
public:
    static const RecordKind kind;

    ReminderPanelProperties reminderPanelProperties;
    AppBundleProperties appBundleProperties;
};
