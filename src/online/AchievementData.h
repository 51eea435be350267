#pragma once

#include "platform/assets/DataAsset.h"
#include "platform/graphics/Texture.h"

#include <string>
#include <vector>

// An achievement as players and stores know it. Each stands in a file of its own in assets/achievements/.
class AchievementData : public DataAsset<AchievementData> {
public:
    enum class AchievementStoryPack { Kastmoor = 0, Vexla = 1 };

    static void Describe(Description<AchievementData>& description);
    // In the order of the files' names.
    static std::vector<Ref<AchievementData>> LoadAll();

    AchievementStoryPack storyPack = AchievementStoryPack::Kastmoor;
    std::string achievementId; // scripts, profiles and records know it by this
    std::string displayName;
    std::string description;
    bool isHidden = false; // not listed before it is unlocked
    AssetPath achievedIcon;
    AssetPath unachievedIcon;
};
