#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"
#include "narrative/records/TagsProperties.h"

#include <string>

// What the journal notes, and under which turn.
struct JournalEntryProperties : PropertyBlock {
    static const FieldTable table;

    int turnNo = 0;
    bool isNotificationActive = false;
    std::string isEnabledVariable;
    std::string description;
    int index = 0; // the latest is the highest
};

// A line of the player's journal.
class JournalEntryData : public NarrativeRecord {
public:
    static const RecordKind kind;

    bool IsEnabled() const { return IsSwitchedOn(journalEntryProperties.isEnabledVariable); }
    bool IsNotificationActive() const { return journalEntryProperties.isNotificationActive; }
    void SetIsNotificationActive(bool isActive) {
        StoreReading(journalEntryProperties.isNotificationActive, isActive);
    }
    int Index() const { return journalEntryProperties.index; }
    void SetIndex(int index) { Store(journalEntryProperties.index, index); }

    JournalEntryProperties journalEntryProperties;
    AppBundleProperties appBundleProperties;
    TagsProperties tagsProperties;
};
