#include "online/services/StoreManager.h"

#include "core/settings/BuildConfiguration.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/ConditionalAchievementData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "online/cloud/CloudDocumentManager.h"
#include "online/cloud/RemoteConfigData.h"
#include "online/cloud/UserDataObject.h"
#include "online/services/UserAnalyticsData.h"
#include "platform/assets/Assets.h"
#include "platform/device/DesktopStore.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "saves/PersistenceManager.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <algorithm>

static const ComponentClass<StoreManager> registration;
static const ManagerClass<StoreManager> slot;

namespace {

constexpr const char* achievementsLabel = "achievements";

DesktopStore* FindSteam() {
    return BuildConfiguration::Instance()->storeType == BuildConfiguration::StoreType::Steam
               ? DesktopStore::Instance()
               : nullptr;
}

void GrantRewards(const std::string& achievementID) {
    const RemoteConfigData::AchievementConfig* found = RemoteConfigData::FindAchievement(achievementID);
    if (!found)
        return;
    const RemoteConfigData::AchievementConfig rewards = *found;
    if (rewards.unlockRewardExperience > 0) {
        PublicUserData& user = UserDataObject::PublicUser();
        user.SetExperience(user.Experience() + rewards.unlockRewardExperience);
        UserAnalyticsData::Add(UserAnalyticsData::Counter::ExperienceGainUnlockAchievement,
                               rewards.unlockRewardExperience);
    }
    Managers::Instance()->CloudDocumentManager()->UnlockRewards(rewards);
}

} // namespace

void StoreManager::Describe(Description<StoreManager>&) {}

void StoreManager::OnCreated() {
    FunctionRegistry::Register(this, "UnlockAchievement", &StoreManager::UnlockAchievement,
                               {Means::File("../labels/achievements/*.xml")});
    FunctionRegistry::Register<StoreManager, StoreManager, void, std::string, std::string, std::string>(
        this, "SetRichPresence", &StoreManager::SetRichPresence, {Means::Words, Means::Words, Means::Words});
}

Task<bool> StoreManager::LoadAchievementsAsync() {
    if (!achievements.empty()) {
        Console::Information("Achievements already loaded");
        co_return true;
    }
    achievements = Assets::LoadGroup<AchievementData>(achievementsLabel);
    co_return !achievements.empty();
}

const std::vector<Ref<AchievementData>>& StoreManager::GetAchievements() {
    return Managers::Instance()->StoreManager()->achievements;
}

void StoreManager::UnlockAchievement(std::string achievementID) {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    if (!saves->HasActiveSaveFile() || !saves->ActiveSaveFile()->saveData.isOrriskModeOn)
        return;
    if (achievementID.empty()) {
        Log::Error("Achievement ID is null or empty.");
        return;
    }
    const auto found = std::ranges::find_if(
        achievements, [&](const auto& known) { return known->achievementId == achievementID; });
    if (found == achievements.end()) {
        Log::Error("Achievement with ID " + achievementID + " not found in the list of achievements.");
        return;
    }
    if (IsAchievementUnlocked(achievementID))
        return;
    PublicUserData& user = UserDataObject::PublicUser();
    user.UnlockAchievement(**found);
    user.AddRecentActivity(**found);
    GrantRewards(achievementID);
}

bool StoreManager::IsAchievementUnlocked(const std::string& achievementID) const {
    return UserDataObject::PublicUser().IsAchievementUnlocked(achievementID);
}

void StoreManager::EvaluateConditionalAchievements() {
    for (const Ref<ConditionalAchievementData>& achievement :
         ArticyDataManager::ConditionalAchievementData()) {
        const std::string& condition = achievement->conditionalAchievementProperties.condition;
        if (!condition.empty() && ArticyLuaHelper::IsTrue(condition))
            UnlockAchievement(achievement->nameInDatabase);
    }
}

void StoreManager::SetRichPresence(std::string action, std::string place, std::string detail) {
    for (const std::string& part : {place, detail})
        if (!part.empty())
            action += ", " + part;
    SetRichPresence(action);
}

void StoreManager::SetRichPresence(const std::string& formattedText) {
    if (DesktopStore* steam = FindSteam())
        steam->SetRichPresence(formattedText);
}

void StoreManager::ClearRichPresence() {
    if (DesktopStore* steam = FindSteam())
        steam->ClearRichPresence();
}
