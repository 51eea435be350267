#pragma once

#include <nlohmann/json_fwd.hpp>

#include <string_view>

// Counts what the player does. The counters are kept among the settings of the device.
class UserAnalyticsData {
public:
    // In the order of the document.
    enum class Counter {
        TotalPlayTime,
        InGamePlayTime,
        AnonymousPlayTime,
        SignedInPlayTime,
        KastmoorPlayTime,
        VexlaPlayTime,
        CurrentLevelPlayTime,
        CurrentTurnPlayTime,
        LastSessionTurnNo,
        LastSessionStepNo,
        LastSessionInGamePlayTime,
        TotalFragmentFinished,
        ConversationFragmentFinished,
        BillFragmentFinished,
        DecisionFragmentFinished,
        WarFragmentFinished,
        UnlockedAchievements,
        ExperienceGainStoryFragmentFinish,
        ExperienceGainUnlockAchievement,
        PushInactivity1DayClick,
        PushInactivity3DayClick,
        PushInactivity7DayClick,
        PushInactivity29DayClick
    };

    static constexpr const char* collection = "analytics";

    // Once a scene.
    static void Initialize();
    static void SetLastSession(int turnNo, int stepNo, std::string_view storyPack);

    static int Get(Counter counter);
    // Play times reach the disk with the next save of the settings; all else at once.
    static void Set(Counter counter, int value);
    static void Add(Counter counter, int amount = 1) { Set(counter, Get(counter) + amount); }
    static void SavePlayTimeAnalyticsToPlayerPrefs();

    static nlohmann::ordered_json ToDictionary();
    // Only with the player's consent.
    static void SyncToCloud();
    // Erases all counters, here and among the documents.
    static void ResetUserAnalytics();
};
