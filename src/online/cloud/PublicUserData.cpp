#include "online/cloud/PublicUserData.h"

#include "online/cloud/CloudDocumentKeys.h"
#include "online/cloud/CloudHelper.h"
#include "online/cloud/RemoteConfigData.h"
#include "online/services/AchievementData.h"
#include "online/services/UserAnalyticsData.h"
#include "platform/scene/Console.h"
#include "platform/scene/Texts.h"
#include "util/EncryptionHelper.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace {

constexpr std::size_t shortestName = 2;
constexpr std::size_t longestName = 32;

std::string_view NameOf(PublicUserData::RecentActivityImageType imageType) {
    return imageType == PublicUserData::RecentActivityImageType::LevelUp ? "LevelUp" : "UnlockAchievement";
}

} // namespace

void PublicUserData::Setup(Values stored, UtcTime storedLastUpdated) {
    values = std::move(stored);
    if (values.username.empty())
        values.username = GenerateGuestUsername();
    lastUpdated = storedLastUpdated;
    Raise(OnSetup);
}

void PublicUserData::Reset() {
    values = {.experience = RemoteConfigData::Profiles().startingExperience};
    lastUpdated = CloudHelper::GetCurrentTimestamp();
    Raise(OnReset);
}

nlohmann::ordered_json PublicUserData::ToDictionary() const {
    using namespace CloudDocumentKeys;
    using Keys = PublicUserDocument;
    using Json = nlohmann::ordered_json;
    Json achievements = Json::object();
    for (const Achievement& achievement : values.unlockedAchievements)
        achievements.emplace(achievement.AchievementId, Json{{Keys::unlockedAt, achievement.UnlockedAt}});
    Json activities = Json::object();
    for (const RecentActivity& activity : values.recentActivities)
        activities.emplace(activity.UpdatedAt, Json{{Keys::activityTitle, activity.Title},
                                                    {Keys::activitySubtitle, activity.Subtitle},
                                                    {Keys::activityImageName, activity.ImageType},
                                                    {Keys::activityImagePath, activity.ImagePath}});
    return {{Keys::username, Username()},
            {Keys::experience, values.experience},
            {Keys::profilePictureId, ProfilePictureId()},
            {Keys::affiliationId, AffiliationId()},
            {Keys::unlockedAchievements, std::move(achievements)},
            {Keys::recentActivities, std::move(activities)},
            {lastUpdatedKey, TimeValue(lastUpdated)}};
}

// --- the name

const std::string& PublicUserData::Username() const {
    if (values.username.empty())
        values.username = GenerateGuestUsername();
    return values.username;
}

void PublicUserData::SetUsername(std::string value) {
    Change(values.username, value.empty() ? GenerateGuestUsername() : std::move(value));
}

std::string PublicUserData::GenerateGuestUsername() {
    return "Guest-" + EncryptionHelper::GenerateIdentifier();
}

bool PublicUserData::IsUsernameInvalid(const std::string& name, std::string& message) {
    const std::size_t length = CharacterCount(name);
    message = "";
    if (length == 0)
        message = "Profile name cannot be empty.";
    else if (length < shortestName)
        message = "Profile name is too short.";
    else if (length > longestName)
        message = "Profile name is too long.";
    else if (!std::ranges::all_of(name, IsPlainLetterOrDigit))
        message = "Use alphabets and numerals only.";
    return !message.empty();
}

bool PublicUserData::IsUsernameBanned(const std::string& name, std::string& message) {
    const bool isBanned = RemoteConfigData::IsNameBanned(name);
    message = isBanned ? "This profile name is not allowed." : "";
    return isBanned;
}

// --- rank

void PublicUserData::SetExperience(int value) {
    if (value == values.experience)
        return;
    if (value >= 1)
        Raise(OnExperienceGained, value - values.experience);
    const int levelBefore = Level();
    values.experience = std::clamp(value, 0, std::max(0, RemoteConfigData::Profiles().maxExperience));
    if (Level() > levelBefore) {
        Console::Information("Level up! Current level: " + std::to_string(Level()));
        AddRecentActivity(Level());
        Raise(OnLevelUp);
    }
    NoteChange();
}

// A level lasts up to its required experience.
int PublicUserData::Level() const {
    const RemoteConfigData::LevelConfig* found = nullptr;
    for (const RemoteConfigData::LevelConfig& level : RemoteConfigData::Levels())
        if (level.requiredExperience > values.experience && (!found || level.level < found->level))
            found = &level;
    return found ? found->level : 1;
}

std::string PublicUserData::Title() const {
    const RemoteConfigData::LevelConfig* found = RemoteConfigData::FindLevel(Level());
    return found ? found->title : "";
}

// --- picture and affiliation

const std::string& PublicUserData::ProfilePictureId() const {
    if (values.profilePictureId.empty())
        values.profilePictureId = defaultProfilePictureId;
    return values.profilePictureId;
}

const std::string& PublicUserData::AffiliationId() const {
    if (values.affiliationId.empty())
        values.affiliationId = defaultAffiliationId;
    return values.affiliationId;
}

// --- achievements and activities

bool PublicUserData::IsAchievementUnlocked(const std::string& achievementId) const {
    return std::ranges::find(values.unlockedAchievements, achievementId, &Achievement::AchievementId) !=
           values.unlockedAchievements.end();
}

void PublicUserData::UnlockAchievement(const AchievementData& achievement) {
    if (IsAchievementUnlocked(achievement.achievementId))
        return;
    values.unlockedAchievements.push_back(
        {achievement.achievementId, CloudHelper::UnixSeconds(CloudHelper::GetCurrentTimestamp())});
    NoteChange();
    UserAnalyticsData::Add(UserAnalyticsData::Counter::UnlockedAchievements);
    Raise(OnUnlockAchievement, achievement.achievementId);
}

void PublicUserData::AddRecentActivity(int level) {
    AddRecentActivity("Leveled Up", "Influence " + std::to_string(level), RecentActivityImageType::LevelUp,
                      "");
}

void PublicUserData::AddRecentActivity(const AchievementData& achievement) {
    AddRecentActivity("Unlocked Achievement", achievement.displayName,
                      RecentActivityImageType::UnlockAchievement, achievement.AchievedIconName());
}

void PublicUserData::AddRecentActivity(std::string title, std::string subtitle,
                                       RecentActivityImageType imageType, std::string imagePath) {
    const bool isKnown = std::ranges::any_of(values.recentActivities, [&](const RecentActivity& activity) {
        return activity.Title == title && activity.Subtitle == subtitle;
    });
    if (isKnown)
        return;
    values.recentActivities.push_back({FreeSecond(), std::move(title), std::move(subtitle),
                                       std::string(NameOf(imageType)), std::move(imagePath)});
    NoteChange();
}

// The document keeps activities by their second, so two of one second would leave only one.
std::string PublicUserData::FreeSecond() const {
    UtcTime time = CloudHelper::GetCurrentTimestamp();
    while (std::ranges::find(values.recentActivities, CloudHelper::UnixSeconds(time),
                             &RecentActivity::UpdatedAt) != values.recentActivities.end())
        time += std::chrono::seconds(1);
    return CloudHelper::UnixSeconds(time);
}
