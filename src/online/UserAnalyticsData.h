#pragma once

#include <string_view>

// Counts what the player does. The counters are kept among the settings of the device.
class UserAnalyticsData {
public:
    static void Initialize();

    static void SetLastSession(int turnNo, int stepNo, std::string_view storyPack);

    enum class Counter {
        TotalFragmentFinished,
        ConversationFragmentFinished,
        DecisionFragmentFinished,
        BillFragmentFinished,
        WarFragmentFinished,
        ExperienceGainStoryFragmentFinish
    };
    static int Get(Counter counter);
    static void Add(Counter counter, int amount = 1);
};
