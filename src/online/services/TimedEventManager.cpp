#include "online/services/TimedEventManager.h"

#include "core/GameManager.h"
#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "online/cloud/UserDataObject.h"
#include "online/services/PushNotificationManager.h"
#include "online/services/UserAnalyticsData.h"
#include "platform/scene/Description.h"
#include "ui/story/DialogueSkipHelper.h"
#include "util/Managers.h"

static const ComponentClass<TimedEventManager> registration;
static const ManagerClass<TimedEventManager> slot;

using Counter = UserAnalyticsData::Counter;

void TimedEventManager::Describe(Description<TimedEventManager>&) {}

void TimedEventManager::Initialize() {
    if (const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager())
        flow->onTurnEnd.Add(this, &TimedEventManager::OnTurnEnd);
    UserDataObject::PublicUser().OnLevelUp.Add(this, &TimedEventManager::OnLevelUp);
    StartTimer();
}

void TimedEventManager::StartTimer() {
    StopTimer();
    timer = Tick();
}

void TimedEventManager::StopTimer() {
    timer.Stop();
}

Sequence TimedEventManager::Tick() {
    co_await Seconds(1.0);
    while (true) {
        co_await Seconds(1.0);
        EvaluatePlayTimeAnalytics();
        EvaluateTimedEvents();
    }
}

void TimedEventManager::EvaluatePlayTimeAnalytics() {
    UserAnalyticsData::Add(Counter::TotalPlayTime);
    if (GameManager::Instance()->IsInMainMenu())
        return;
    const bool isAnonymous = UserDataObject::Profile().IsAnonymous();
    for (const Counter counter :
         {Counter::InGamePlayTime, Counter::LastSessionInGamePlayTime, Counter::CurrentLevelPlayTime,
          Counter::CurrentTurnPlayTime, isAnonymous ? Counter::AnonymousPlayTime : Counter::SignedInPlayTime})
        UserAnalyticsData::Add(counter);
    const Ref<StoryPackData> storyPack = ArticyDataManager::CurrentStoryPackData();
    if (storyPack && storyPack->IsKastmoor())
        UserAnalyticsData::Add(Counter::KastmoorPlayTime);
    if (storyPack && storyPack->IsVexla())
        UserAnalyticsData::Add(Counter::VexlaPlayTime);
}

void TimedEventManager::EvaluateTimedEvents() {
    if (--evaluationsLeftInAMinute > 0)
        return;
    evaluationsLeftInAMinute = 60;
    EvaluateEveryMinute();
}

void TimedEventManager::EvaluateEveryMinute() {
    DialogueSkipHelper::SaveIfNeeded();
    Managers::Instance()->PushNotificationManager()->ResetNotifications();
}

void TimedEventManager::OnApplicationQuit() {
    DialogueSkipHelper::SaveIfNeeded();
}

void TimedEventManager::OnTurnEnd() {
    UserAnalyticsData::Set(Counter::CurrentTurnPlayTime, 0);
}

void TimedEventManager::OnLevelUp() {
    UserAnalyticsData::Set(Counter::CurrentLevelPlayTime, 0);
}
