#pragma once

#include <string>
#include <vector>

// What the maker can change in a game that is already on the players' devices: the ranks, the rewards, and
// the names that nobody may take. The game brings texts of its own for what no server has.
class RemoteConfigData {
public:
    struct AchievementConfig {
        std::string id;
        int unlockRewardExperience = 0;
        std::vector<std::string> unlockProfilePictureIds;
        std::vector<std::string> unlockAffiliationIds;
    };
    struct LevelConfig {
        int level = 0;
        int requiredExperience = 0; // where the level ends
        std::string title;
    };
    struct ProfileConfig {
        int startingExperience = 0;
        int maxExperience = 0;
        int storyFragmentFinishExperienceReward = 0;
        int prologueTimelineExperienceReward = 0;
    };

    // Once a scene, with the game's own texts.
    static void Initialize(const std::string& defaultAchievements, const std::string& defaultBannedNames,
                           const std::string& defaultLevels, const std::string& defaultProfiles);
    static bool IsInitialized();

    // Empty, and zeros, until the first texts are read.
    static const std::vector<AchievementConfig>& Achievements();
    static const AchievementConfig* FindAchievement(const std::string& id);
    static const std::vector<std::string>& BannedNames();
    static const std::vector<LevelConfig>& Levels();
    static const LevelConfig* FindLevel(int level);
    static const ProfileConfig& Profiles();

    // A name is banned when it contains a banned one, in whatever case.
    static bool IsNameBanned(const std::string& name);
};
