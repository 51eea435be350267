#include "online/services/UserAnalyticsData.h"

#include "core/settings/LocalPlayerSettings.h"
#include "online/cloud/CloudHelper.h"
#include "online/services/AnalyticsManager.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/device/Device.h"

#include <nlohmann/json.hpp>

namespace {

using Counter = UserAnalyticsData::Counter;

constexpr const char* lastPlayedKey = "lastPlayed";
constexpr const char* gameVersionKey = "gameVersion";
constexpr const char* lastSessionStoryPackKey = "lastSessionStoryPack";

// By their place in the enumeration.
constexpr const char* keys[] = {"totalPlayTime",
                                "inGamePlayTime",
                                "anonymousPlayTime",
                                "signedInPlayTime",
                                "kastmoorPlayTime",
                                "vexlaPlayTime",
                                "currentLevelPlayTime",
                                "currentTurnPlayTime",
                                "lastSessionTurnNo",
                                "lastSessionStepNo",
                                "lastSessionInGamePlayTime",
                                "totalFragmentFinished",
                                "conversationFragmentFinished",
                                "billFragmentFinished",
                                "decisionFragmentFinished",
                                "warFragmentFinished",
                                "unlockedAchievements",
                                "experienceGainStoryFragmentFinish",
                                "experienceGainUnlockAchievement",
                                "pushInactivity1DayClick",
                                "pushInactivity3DayClick",
                                "pushInactivity7DayClick",
                                "pushInactivity29DayClick"};
static_assert(std::size(keys) == static_cast<std::size_t>(Counter::PushInactivity29DayClick) + 1);

const char* KeyOf(Counter counter) {
    return keys[static_cast<std::size_t>(counter)];
}

// They change every second.
bool IsPlayTime(Counter counter) {
    return counter <= Counter::CurrentTurnPlayTime || counter == Counter::LastSessionInGamePlayTime;
}

} // namespace

void UserAnalyticsData::Initialize() {
    LocalPlayerSettings::SetString(gameVersionKey, Device::ApplicationVersion());
    LocalPlayerSettings::SetString(lastPlayedKey,
                                   CloudHelper::UnixSeconds(CloudHelper::GetCurrentTimestamp()));
    Set(Counter::LastSessionInGamePlayTime, 0);
    SetLastSession(0, 0, "");
}

void UserAnalyticsData::SetLastSession(int turnNo, int stepNo, std::string_view storyPack) {
    LocalPlayerSettings::SetInt(KeyOf(Counter::LastSessionTurnNo), turnNo);
    LocalPlayerSettings::SetInt(KeyOf(Counter::LastSessionStepNo), stepNo);
    LocalPlayerSettings::SetString(lastSessionStoryPackKey, storyPack);
    LocalPlayerSettings::Save();
}

int UserAnalyticsData::Get(Counter counter) {
    return LocalPlayerSettings::GetInt(KeyOf(counter));
}

void UserAnalyticsData::Set(Counter counter, int value) {
    LocalPlayerSettings::SetInt(KeyOf(counter), value);
    if (!IsPlayTime(counter))
        LocalPlayerSettings::Save();
}

void UserAnalyticsData::SavePlayTimeAnalyticsToPlayerPrefs() {
    LocalPlayerSettings::Save();
}

nlohmann::ordered_json UserAnalyticsData::ToDictionary() {
    nlohmann::ordered_json document = {{lastPlayedKey, LocalPlayerSettings::GetString(lastPlayedKey)},
                                       {gameVersionKey, LocalPlayerSettings::GetString(gameVersionKey)}};
    for (const char* key : keys) {
        if (key == KeyOf(Counter::LastSessionInGamePlayTime))
            document[lastSessionStoryPackKey] = LocalPlayerSettings::GetString(lastSessionStoryPackKey);
        document[key] = LocalPlayerSettings::GetInt(key);
    }
    return document;
}

void UserAnalyticsData::SyncToCloud() {
    if (AnalyticsManager::IsAnalyticsEnabled())
        CloudHelper::Set(CloudDevice::User().id, collection, ToDictionary());
}

void UserAnalyticsData::ResetUserAnalytics() {
    for (const char* key : keys)
        LocalPlayerSettings::DeleteKey(key);
    for (const char* key : {lastPlayedKey, gameVersionKey, lastSessionStoryPackKey})
        LocalPlayerSettings::DeleteKey(key);
    LocalPlayerSettings::Save();
    if (AnalyticsManager::IsAnalyticsEnabled())
        SyncToCloud();
    else
        CloudHelper::Delete(CloudDevice::User().id, collection);
}
