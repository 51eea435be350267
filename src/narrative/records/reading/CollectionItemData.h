#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// What a keepsake is, how it is won and where that is kept.
struct CollectionItemProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string description;
    std::string achievementId;
    std::string groupName; // one of a group shows at a time
    bool isNotificationActive = false;
    std::string isUnlockedVariable;
    std::string obtainedDateVariable;
    bool isShowing = false;
    std::string assignedStoryPack;
    std::string imagePath;
};

// A keepsake that the player collects over all campaigns.
class CollectionItemData : public NarrativeRecord {
public:
    static const RecordKind kind;

    // By its achievement or by its variable.
    bool IsUnlocked() const;
    // Once unlocked it stays so: false changes nothing.
    void SetIsUnlocked(bool isUnlocked);
    std::string ObtainedDate() const;
    void SetObtainedDate(const std::string& date);
    bool IsNotificationActive() const { return collectionItemProperties.isNotificationActive; }
    void SetIsNotificationActive(bool isActive) {
        StoreReading(collectionItemProperties.isNotificationActive, isActive);
    }
    bool IsShowing() const { return collectionItemProperties.isShowing; }
    void SetIsShowing(bool isShowing) { Store(collectionItemProperties.isShowing, isShowing); }

    CollectionItemProperties collectionItemProperties;
};
