#pragma once

#include "platform/scene/Time.h"

// The names by which the player's documents keep their values.
namespace CloudDocumentKeys {

constexpr const char* lastUpdatedKey = "lastUpdated";

struct Accounts {
    static constexpr const char* collection = "accounts";
    static constexpr const char* isAdmin = "isAdmin";
    static constexpr const char* wantsToReceiveNews = "wantsToReceiveNews";
    static constexpr const char* isInitialUsernameSet = "isInitialUsernameSet";
    static constexpr const char* createdAt = "createdAt";
    static constexpr const char* lastLogin = "lastLogin";
};

struct Profiles {
    static constexpr const char* collection = "profiles";
    static constexpr const char* gameVersion = "gameVersion";
    static constexpr const char* isAnonymous = "isAnonymous";
    static constexpr const char* isKastmoorOrriskModeUnlocked = "isKastmoorOrriskModeUnlocked";
    static constexpr const char* isVexlaOrriskModeUnlocked = "isVexlaOrriskModeUnlocked";
    static constexpr const char* achievementsSyncStoreIds = "achievementsSyncStoreIds";
    static constexpr const char* unlockedProfilePictures = "unlockedProfilePictures";
    static constexpr const char* unlockedProfilePictureAt = "unlockedProfilePictureAt";
    static constexpr const char* unlockedAffiliations = "unlockedAffiliations";
    static constexpr const char* unlockedAffiliationAt = "unlockedAffiliationAt";
    static constexpr const char* waitingForAccount = "waitingForAccount";
};

struct PublicUserDocument {
    static constexpr const char* collection = "publicUserData";
    static constexpr const char* username = "username";
    static constexpr const char* experience = "experience";
    static constexpr const char* profilePictureId = "profilePictureId";
    static constexpr const char* affiliationId = "affiliationId";
    static constexpr const char* unlockedAchievements = "unlockedAchievements";
    static constexpr const char* unlockedAt = "unlockedAt";
    static constexpr const char* recentActivities = "recentActivities";
    static constexpr const char* activityTitle = "activityTitle";
    static constexpr const char* activitySubtitle = "activitySubtitle";
    static constexpr const char* activityImageName = "activityImageName";
    static constexpr const char* activityImagePath = "activityImagePath";
};

// Documents keep times as milliseconds since 1970.
inline long long TimeValue(UtcTime time) {
    return time.time_since_epoch().count();
}

} // namespace CloudDocumentKeys
