#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"
#include "narrative/records/TagsProperties.h"

#include <string>
#include <vector>

// What an article says, where it is filed, and the words that link to it.
struct CodexEntryProperties : PropertyBlock {
    static const FieldTable table;

    std::string isEnabledVariable;
    std::string topic;
    std::string category;
    std::string title;
    std::string description;
    std::vector<std::string> keywords;
    std::string imagePath;
    bool isNotificationActive = false;
};

// An article of the codex.
class CodexEntryData : public NarrativeRecord {
public:
    static const RecordKind kind;

    bool IsEnabled() const { return IsSwitchedOn(codexEntryProperties.isEnabledVariable); }
    bool IsNotificationActive() const { return codexEntryProperties.isNotificationActive; }
    void SetIsNotificationActive(bool isActive) {
        StoreReading(codexEntryProperties.isNotificationActive, isActive);
    }

    CodexEntryProperties codexEntryProperties;
    AppBundleProperties appBundleProperties;
    TagsProperties tagsProperties;
};
