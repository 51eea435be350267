#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"
#include "narrative/records/TagsProperties.h"

#include <string>

// What an item reports, in which newspaper and when.
struct NewsProperties : PropertyBlock {
    static const FieldTable table;

    int turnNo = 0;
    bool isNotificationActive = false;
    bool isRead = false;
    std::string isEnabledVariable;
    std::string title;
    std::string description;
    std::string newspaper;
    int index = 0;                  // the latest is the highest
    std::string engravingImagePath; // printed beside it while it is the latest
};

// A news item in one of the newspapers.
class NewsData : public NarrativeRecord {
public:
    static const RecordKind kind;

    bool IsEnabled() const { return IsSwitchedOn(newsProperties.isEnabledVariable); }
    bool IsRead() const { return newsProperties.isRead; }
    void SetIsRead(bool isRead) { StoreReading(newsProperties.isRead, isRead); }
    bool IsNotificationActive() const { return newsProperties.isNotificationActive; }
    void SetIsNotificationActive(bool isActive) {
        StoreReading(newsProperties.isNotificationActive, isActive);
    }
    int TurnNo() const { return newsProperties.turnNo; }
    void SetTurnNo(int turnNo) { Store(newsProperties.turnNo, turnNo); }
    int Index() const { return newsProperties.index; }
    void SetIndex(int index) { Store(newsProperties.index, index); }

    NewsProperties newsProperties;
    AppBundleProperties appBundleProperties;
    TagsProperties tagsProperties;
};
