#pragma once

#include "platform/assets/DataAsset.h"

#include <string>

// An achievement that players can unlock: one file in assets/labels/achievements.
class AchievementData : public DataAsset<AchievementData> {
public:
    enum class AchievementStoryPack { Kastmoor = 0, Vexla = 1 };

    static void Describe(Description<AchievementData>& description);

    // "crown" for "loadable/Icons/crown.png": profiles keep it, so a picture's name never changes.
    std::string AchievedIconName() const;

    AchievementStoryPack storyPack{};
    std::string achievementId; // as scripts, profiles and conditional achievements name it
    std::string displayName;
    std::string description;
    bool isHidden = false; // not listed until it is unlocked
    AssetPath achievedIcon;
    AssetPath unachievedIcon;
};
