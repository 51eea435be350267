#pragma once

#include "online/services/AchievementData.h"
#include "platform/scene/Component.h"
#include "platform/scene/Task.h"

#include <string>
#include <vector>

// Unlocks achievements on the player's public record, with the rewards that the configuration has for them,
// and tells a desktop store what the player is doing.
class StoreManager : public Component {
public:
    static void Describe(Description<StoreManager>& description);

    // Once a scene.
    Task<bool> LoadAchievementsAsync();
    static const std::vector<Ref<AchievementData>>& GetAchievements();

    // Only in a campaign with the Orrisk mode on. A second time changes nothing.
    void UnlockAchievement(std::string achievementID);
    bool IsAchievementUnlocked(const std::string& achievementID) const;
    void EvaluateConditionalAchievements();

    void SetRichPresence(std::string action, std::string place, std::string detail);
    void SetRichPresence(const std::string& formattedText);
    void ClearRichPresence();

    // No store takes part yet.
    bool CanSyncAchievements() const { return false; }
    void SyncAchievements() {}

protected:
    void OnCreated() override;

private:
    std::vector<Ref<AchievementData>> achievements;
};
