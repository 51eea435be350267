#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Task.h"

#include <string>

// Keeps the achievements.
class StoreManager : public Component {
public:
    virtual Task<bool> LoadAchievementsAsync() = 0;
    virtual void ClearRichPresence() = 0;
    virtual bool IsAchievementUnlocked(const std::string& achievementID) = 0;
    virtual void EvaluateConditionalAchievements() = 0;
};
