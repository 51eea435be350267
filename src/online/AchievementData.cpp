#include "online/AchievementData.h"

#include "platform/assets/AssetFiles.h"
#include "platform/assets/Assets.h"

#include <filesystem>
#include <set>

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

std::vector<Ref<AchievementData>> AchievementData::LoadAll() {
    std::set<std::string> files;
    for (const std::string& root : AssetFiles::Roots()) {
        std::error_code missing;
        for (const auto& entry : std::filesystem::directory_iterator(root + "/achievements", missing))
            files.insert("achievements/" + entry.path().filename().string());
    }
    std::vector<Ref<AchievementData>> achievements;
    for (const std::string& file : files)
        achievements.push_back(Assets::Load<AchievementData>(file));
    return achievements;
}
