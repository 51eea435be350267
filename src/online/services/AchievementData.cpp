#include "online/services/AchievementData.h"

#include "platform/scene/Description.h"

#include <filesystem>

template <>
struct EnumNames<AchievementData::AchievementStoryPack> {
    using StoryPack = AchievementData::AchievementStoryPack;
    static constexpr std::pair<const char*, StoryPack> names[] = {{"Kastmoor", StoryPack::Kastmoor},
                                                                  {"Vexla", StoryPack::Vexla}};
};

void AchievementData::Describe(Description<AchievementData>& description) {
    description.Field("storyPack", &AchievementData::storyPack)
        .Field("achievementId", &AchievementData::achievementId)
        .Field("displayName", &AchievementData::displayName)
        .Field("description", &AchievementData::description)
        .Field("isHidden", &AchievementData::isHidden)
        .Field("achievedIcon", &AchievementData::achievedIcon)
        .Field("unachievedIcon", &AchievementData::unachievedIcon);
}

std::string AchievementData::AchievedIconName() const {
    return std::filesystem::path(achievedIcon.path).stem().string();
}
