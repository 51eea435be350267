#include "online/cloud/RemoteConfigData.h"

#include "platform/cloud/CloudDevice.h"
#include "platform/device/JsonReader.h"
#include "platform/scene/Console.h"
#include "platform/scene/Texts.h"
#include "util/Log.h"

#include <algorithm>
#include <map>

namespace {

using Json = nlohmann::json;

struct Configuration {
    std::vector<RemoteConfigData::AchievementConfig> achievements;
    std::vector<std::string> bannedNames;
    std::vector<RemoteConfigData::LevelConfig> levels;
    RemoteConfigData::ProfileConfig profiles;
};

Configuration current;
bool isInitialized = false;

void ReadAchievements(const Json& json, Configuration& configuration) {
    configuration.achievements.clear();
    for (const Json& item : json.value("achievements", Json::array()))
        configuration.achievements.push_back(
            {.id = item.value("id", ""),
             .unlockRewardExperience = item.value("unlockRewardExperience", 0),
             .unlockProfilePictureIds = item.value("unlockProfilePictureIds", std::vector<std::string>()),
             .unlockAffiliationIds = item.value("unlockAffiliationIds", std::vector<std::string>())});
}

void ReadBannedNames(const Json& json, Configuration& configuration) {
    configuration.bannedNames = json.value("bannedNames", std::vector<std::string>());
}

void ReadLevels(const Json& json, Configuration& configuration) {
    configuration.levels.clear();
    for (const Json& item : json.value("levels", Json::array()))
        configuration.levels.push_back({.level = item.value("level", 0),
                                        .requiredExperience = item.value("requiredExperience", 0),
                                        .title = item.value("title", "")});
}

// Without a maximum, all experience would be cut to nothing.
void ReadProfiles(const Json& json, Configuration& configuration) {
    configuration.profiles = {
        .startingExperience = json.value("startingExperience", 0),
        .maxExperience = json.at("maxExperience").get<int>(),
        .storyFragmentFinishExperienceReward = json.value("storyFragmentFinishExperienceReward", 0),
        .prologueTimelineExperienceReward = json.value("prologueTimelineExperienceReward", 0)};
    if (configuration.profiles.maxExperience <= 0)
        throw std::runtime_error("expected a maxExperience above 0");
}

struct Part {
    const char* key;
    void (*read)(const Json& json, Configuration& configuration);
};
constexpr Part parts[] = {{"achievements", &ReadAchievements},
                          {"bannedNames", &ReadBannedNames},
                          {"levels", &ReadLevels},
                          {"profile", &ReadProfiles}};

bool Read(const Part& part, const std::string& text, Configuration& configuration) {
    try {
        part.read(JsonReader::Read(text), configuration);
        return true;
    } catch (const std::exception& failure) {
        Log::Error("The configuration \"" + std::string(part.key) + "\" can't be read: " + failure.what());
        return false;
    }
}

} // namespace

void RemoteConfigData::Initialize(const std::string& defaultAchievements,
                                  const std::string& defaultBannedNames, const std::string& defaultLevels,
                                  const std::string& defaultProfiles) {
    Console::Information("Setting up remote config values");
    const std::map<std::string, std::string> fetched = CloudDevice::Configuration();
    const std::string* const defaults[] = {&defaultAchievements, &defaultBannedNames, &defaultLevels,
                                           &defaultProfiles};
    Configuration configuration;
    for (std::size_t i = 0; i < std::size(parts); ++i) {
        const auto text = fetched.find(parts[i].key);
        const bool isFetched =
            text != fetched.end() && !text->second.empty() && Read(parts[i], text->second, configuration);
        if (!isFetched && !Read(parts[i], *defaults[i], configuration))
            return;
    }
    current = std::move(configuration);
    isInitialized = true;
}

bool RemoteConfigData::IsInitialized() {
    return isInitialized;
}

const std::vector<RemoteConfigData::AchievementConfig>& RemoteConfigData::Achievements() {
    return current.achievements;
}

const RemoteConfigData::AchievementConfig* RemoteConfigData::FindAchievement(const std::string& id) {
    const auto found = std::ranges::find(current.achievements, id, &AchievementConfig::id);
    return found == current.achievements.end() ? nullptr : &*found;
}

const std::vector<std::string>& RemoteConfigData::BannedNames() {
    return current.bannedNames;
}

const std::vector<RemoteConfigData::LevelConfig>& RemoteConfigData::Levels() {
    return current.levels;
}

const RemoteConfigData::LevelConfig* RemoteConfigData::FindLevel(int level) {
    const auto found = std::ranges::find(current.levels, level, &LevelConfig::level);
    return found == current.levels.end() ? nullptr : &*found;
}

const RemoteConfigData::ProfileConfig& RemoteConfigData::Profiles() {
    return current.profiles;
}

bool RemoteConfigData::IsNameBanned(const std::string& name) {
    const std::string lowered = Lowered(name);
    return std::ranges::any_of(current.bannedNames, [&](const std::string& banned) {
        return lowered.find(Lowered(banned)) != std::string::npos;
    });
}
