#include "startup/StoryAnswers.h"

#include "core/GameManager.h"
#include "flow/GameFlowManager.h"
#include "narrative/StoryHost.h"
#include "online/cloud/backups/BackupQueue.h"
#include "online/services/StoreManager.h"
#include "platform/scene/FrameLoop.h"
#include "saves/PersistenceManager.h"
#include "util/Managers.h"
#include "war/operations/WarFragmentEnd.h"

void StoryAnswers::Connect() {
    StoryHost& host = StoryHost::Instance();
    host.addEntityUpdate = [](const std::string& nameInDatabase, const std::string& fieldName,
                              const std::string& fieldValue) {
        PersistenceManager::Instance()->AddEntityUpdate(nameInDatabase, fieldName, fieldValue);
    };
    host.saveReading = [](const std::string& nameInDatabase, const std::string& fieldName,
                          const std::string& fieldValue) {
        PersistenceManager::Instance()->SaveReading({nameInDatabase, fieldName, fieldValue});
    };
    host.isInMainMenu = [] { return GameManager::Instance()->IsInMainMenu(); };
    host.currentTurnNo = [] {
        const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
        return flow ? flow->CurrentTurnNo() : 0;
    };
    host.currentStepNo = [] {
        const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
        return flow ? flow->CurrentStepNo() : 0;
    };
    host.isAtRest = [] {
        const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
        return !flow || flow->IsAtRest();
    };
    host.rest = [] {
        const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
        return flow ? flow->Rest() : Sequence();
    };
    host.isAchievementUnlocked = [](const std::string& achievementId) {
        return Managers::Instance()->StoreManager()->IsAchievementUnlocked(achievementId);
    };
    host.endOperation = &WarFragmentEnd::ClearOperation;
    FrameLoop::mayEnd = [] { // what the player has just signed counts, also on his other devices
        const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
        return !(flow && flow->IsAnswerOnItsWay()) && !BackupQueue::IsSending();
    };
}
