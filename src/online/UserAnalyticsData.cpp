#include "online/UserAnalyticsData.h"

#include "core/settings/LocalPlayerSettings.h"

namespace {

const char* KeyOf(UserAnalyticsData::Counter counter) {
    using enum UserAnalyticsData::Counter;
    switch (counter) {
    case TotalFragmentFinished:
        return "totalFragmentFinished";
    case ConversationFragmentFinished:
        return "conversationFragmentFinished";
    case DecisionFragmentFinished:
        return "decisionFragmentFinished";
    case BillFragmentFinished:
        return "billFragmentFinished";
    case WarFragmentFinished:
        return "warFragmentFinished";
    case ExperienceGainStoryFragmentFinish:
        break;
    }
    return "experienceGainStoryFragmentFinish";
}

} // namespace

void UserAnalyticsData::Initialize() {
    SetLastSession(0, 0, "");
}

void UserAnalyticsData::SetLastSession(int turnNo, int stepNo, std::string_view storyPack) {
    LocalPlayerSettings::SetInt("lastSessionTurnNo", turnNo);
    LocalPlayerSettings::SetInt("lastSessionStepNo", stepNo);
    LocalPlayerSettings::SetString("lastSessionStoryPack", storyPack);
    LocalPlayerSettings::Save();
}

int UserAnalyticsData::Get(Counter counter) {
    return LocalPlayerSettings::GetInt(KeyOf(counter));
}

void UserAnalyticsData::Add(Counter counter, int amount) {
    LocalPlayerSettings::SetInt(KeyOf(counter), Get(counter) + amount);
    LocalPlayerSettings::Save();
}
