#include "online/ui/TemplateProfileItem.h"

#include "online/cloud/RemoteConfigData.h"
#include "online/cloud/UserDataObject.h"
#include "online/services/StoreManager.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Texts.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "util/DateTimeFormats.h"
#include "util/TimestampExtensions.h"

#include <algorithm>

static const ComponentClass<TemplateProfileItem> registration;

namespace {

constexpr float emptyOpacity = 0.25f;

// Nothing for a time that can't be read.
std::string TimeText(const std::string& unixSeconds) {
    const std::optional<LocalTime> time = TimestampExtensions::ToLocalTime(std::string_view(unixSeconds));
    return time ? DateTimeFormats::Format(*time, DateTimeFormats::FriendlyDateFormat) + "<br>" +
                      DateTimeFormats::Format(*time, DateTimeFormats::FriendlyTimeFormat)
                : "";
}

AssetPath PictureOf(const PublicUserData::RecentActivity& activity, const AssetPath& levelUpSprite) {
    const std::string type = Lowered(activity.ImageType);
    if (type == "levelup")
        return levelUpSprite;
    if (type != "unlockachievement")
        return {};
    const auto& achievements = StoreManager::GetAchievements();
    const auto found = std::ranges::find(achievements, activity.ImagePath,
                                         [](const auto& each) { return each->AchievedIconName(); });
    return found == achievements.end() ? AssetPath() : (*found)->achievedIcon;
}

// The same order always hangs on the same ribbon.
std::size_t PlaceOf(const Ref<AchievementData>& achievement) {
    const auto& achievements = StoreManager::GetAchievements();
    return static_cast<std::size_t>(std::ranges::find(achievements, achievement) - achievements.begin());
}

} // namespace

void TemplateProfileItem::Describe(Description<TemplateProfileItem>& description) {
    using Self = TemplateProfileItem;
    description
        .Fields<&Self::icon, &Self::titleText, &Self::subtitleText, &Self::sideText, &Self::canvasGroup,
                &Self::levelUpSprite, &Self::backgroundImage, &Self::unlockedSprites, &Self::lockedSprites,
                &Self::rewardContainer, &Self::rewardExperienceText, &Self::rewardProfilePictureText,
                &Self::rewardAffiliationText>();
}

void TemplateProfileItem::SetupEmpty() {
    SetupUnlocked("", "", {}, "");
    canvasGroup->SetOpacity(emptyOpacity);
}

void TemplateProfileItem::SetupRecentActivity(const PublicUserData::RecentActivity& activity) {
    SetupUnlocked(activity.Title, activity.Subtitle, PictureOf(activity, levelUpSprite), activity.UpdatedAt);
    canvasGroup->SetOpacity(1.0f);
}

void TemplateProfileItem::SetupUnlocked(const std::string& title, const std::string& subtitle,
                                        const AssetPath& picture, const std::string& unixSeconds) {
    titleText->SetText(title);
    subtitleText->SetText(subtitle);
    sideText->SetText(TimeText(unixSeconds));
    StoryPicture::Show(icon, picture);
}

void TemplateProfileItem::SetupAchievement(const Ref<AchievementData>& achievement) {
    const auto& unlocked = UserDataObject::PublicUser().UnlockedAchievements();
    const auto found =
        std::ranges::find(unlocked, achievement->achievementId, &PublicUserData::Achievement::AchievementId);
    const bool isUnlocked = found != unlocked.end();
    SetupUnlocked(achievement->displayName, achievement->description,
                  isUnlocked ? achievement->achievedIcon : achievement->unachievedIcon,
                  isUnlocked ? found->UnlockedAt : "");
    const std::vector<AssetPath>& kinds = isUnlocked ? unlockedSprites : lockedSprites;
    backgroundImage->SetPicturePath(kinds[PlaceOf(achievement) % kinds.size()]);
    sideText->Object().SetActive(isUnlocked);
    rewardContainer->SetActive(!isUnlocked);
    if (!isUnlocked)
        ShowRewards(achievement->achievementId);
}

void TemplateProfileItem::ShowRewards(const std::string& achievementId) {
    const RemoteConfigData::AchievementConfig* found = RemoteConfigData::FindAchievement(achievementId);
    const RemoteConfigData::AchievementConfig rewards =
        found ? *found : RemoteConfigData::AchievementConfig();
    ShowReward(rewardExperienceText, static_cast<std::size_t>(std::max(rewards.unlockRewardExperience, 0)));
    ShowReward(rewardProfilePictureText, rewards.unlockProfilePictureIds.size());
    ShowReward(rewardAffiliationText, rewards.unlockAffiliationIds.size());
}

// Each stands beside its sign.
void TemplateProfileItem::ShowReward(const Ref<Text>& text, std::size_t amount) {
    text->SetText(std::to_string(amount));
    text->Object().Parent()->SetActive(amount > 0);
}
