#pragma once

#include "online/cloud/UserRecord.h"

#include <nlohmann/json_fwd.hpp>

#include <string>
#include <vector>

class AchievementData;

// What other players may see of this one: name, picture, rank and achievements.
class PublicUserData : public UserRecord {
public:
    struct Achievement {
        std::string AchievementId;
        std::string UnlockedAt; // Unix seconds
    };
    enum class RecentActivityImageType { UnlockAchievement = 0, LevelUp = 1 };
    struct RecentActivity {
        std::string UpdatedAt; // Unix seconds; no two activities have the same
        std::string Title;
        std::string Subtitle;
        std::string ImageType; // the name of a RecentActivityImageType
        std::string ImagePath; // the name of a picture; empty for a promotion
    };
    struct Values {
        std::string username = {};
        int experience = 0;
        std::string profilePictureId = {};
        std::string affiliationId = {};
        std::vector<Achievement> unlockedAchievements = {};
        std::vector<RecentActivity> recentActivities = {};
    };

    static constexpr const char* defaultProfilePictureId = "profile_teodor";
    static constexpr const char* defaultAffiliationId = "affiliation_qdn";

    void Setup(Values stored, UtcTime storedLastUpdated);
    void Reset();
    nlohmann::ordered_json ToDictionary() const;

    const std::string& Username() const;
    void SetUsername(std::string value);
    static std::string GenerateGuestUsername();
    // Both say in message why, or leave it empty.
    static bool IsUsernameInvalid(const std::string& name, std::string& message);
    static bool IsUsernameBanned(const std::string& name, std::string& message);

    int Experience() const { return values.experience; }
    // Within zero and the configured maximum. A promotion is noted among the activities.
    void SetExperience(int value);
    int Level() const;
    std::string Title() const; // of the level

    const std::string& ProfilePictureId() const;
    void SetProfilePictureId(std::string value) { Change(values.profilePictureId, std::move(value)); }
    const std::string& AffiliationId() const;
    void SetAffiliationId(std::string value) { Change(values.affiliationId, std::move(value)); }

    // In the order of unlocking.
    const std::vector<Achievement>& UnlockedAchievements() const { return values.unlockedAchievements; }
    bool IsAchievementUnlocked(const std::string& achievementId) const;
    void UnlockAchievement(const AchievementData& achievement);

    // The newest last; what has the same title and subtitle is noted once.
    const std::vector<RecentActivity>& RecentActivities() const { return values.recentActivities; }
    void AddRecentActivity(int level);
    void AddRecentActivity(const AchievementData& achievement);

    Event<> OnLevelUp;
    Event<const std::string&> OnUnlockAchievement;
    // The change that was asked for, before the new value is stored. Negative for a loss.
    Event<int> OnExperienceGained;

private:
    void AddRecentActivity(std::string title, std::string subtitle, RecentActivityImageType imageType,
                           std::string imagePath);
    std::string FreeSecond() const;

    mutable Values values; // a name or picture that nobody has chosen yet is made up when it is asked for
};
