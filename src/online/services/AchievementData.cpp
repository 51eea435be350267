#include "online/services/AchievementData.h"

#include "narrative/StoryFiles.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneFile.h"

#include <filesystem>

// The story names an achievement as its file is called, and the game finds it by its id.
static void CheckFile(const std::string& xml, const std::string& path) {
    const Ref<AchievementData> achievement = AchievementData::FromFile(std::as_bytes(std::span(xml)), path);
    const std::string name = std::filesystem::path(path).stem().string();
    if (achievement->achievementId != name)
        throw SceneFileError(path + ":1: this needs the file's name: achievementId=\"" + name + '"');
}
static const StoryFiles files("labels/achievements", &CheckFile, {});

void AchievementData::Describe(Description<AchievementData>& description) {
    using Self = AchievementData;
    description.Fields<&Self::storyPack, &Self::achievementId, &Self::displayName, &Self::description,
                       &Self::isHidden, &Self::achievedIcon, &Self::unachievedIcon>();
}

std::string AchievementData::AchievedIconName() const {
    return std::filesystem::path(achievedIcon.path).stem().string();
}
