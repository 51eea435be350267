#pragma once

#include "online/cloud/PublicUserData.h"
#include "online/services/AchievementData.h"
#include "platform/scene/Component.h"

#include <string>
#include <vector>

class CanvasGroup;
class Image;
class Text;

// A dated entry of the personnel file, or an order with its ribbon. One not yet earned is an empty case, with
// what it brings.
class TemplateProfileItem : public Component {
public:
    static void Describe(Description<TemplateProfileItem>& description);

    void SetupEmpty();
    void SetupRecentActivity(const PublicUserData::RecentActivity& activity);
    void SetupAchievement(const Ref<AchievementData>& achievement);

private:
    void SetupUnlocked(const std::string& title, const std::string& subtitle, const AssetPath& picture,
                       const std::string& unixSeconds);
    void ShowRewards(const std::string& achievementId);
    static void ShowReward(const Ref<Text>& text, std::size_t amount);

    Ref<Image> icon;
    Ref<Text> titleText;
    Ref<Text> subtitleText;
    Ref<Text> sideText; // when it was
    Ref<CanvasGroup> canvasGroup;
    AssetPath levelUpSprite;
    // Only of orders.
    Ref<Image> backgroundImage;
    std::vector<AssetPath> unlockedSprites; // the kinds of orders
    std::vector<AssetPath> lockedSprites;   // their cases
    Ref<SceneObject> rewardContainer;
    Ref<Text> rewardExperienceText;
    Ref<Text> rewardProfilePictureText;
    Ref<Text> rewardAffiliationText;
};
