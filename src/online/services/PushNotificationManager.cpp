#include "online/services/PushNotificationManager.h"

#include "core/GameManager.h"
#include "online/cloud/UserDataObject.h"
#include "online/services/UserAnalyticsData.h"
#include "platform/device/LocalNotifications.h"
#include "platform/scene/Description.h"
#include "saves/PersistenceManager.h"
#include "util/Managers.h"
#include "util/Platform.h"

#include <chrono>

static const ComponentClass<PushNotificationManager> registration;
static const ManagerClass<PushNotificationManager> slot;

namespace {

using Counter = UserAnalyticsData::Counter;

struct Click {
    const char* payload;
    Counter counter;
};
constexpr Click clicks[] = {{"Inactivity1Day", Counter::PushInactivity1DayClick},
                            {"Inactivity3Day", Counter::PushInactivity3DayClick},
                            {"Inactivity7Day", Counter::PushInactivity7DayClick},
                            {"Inactivity29Day", Counter::PushInactivity29DayClick}};

LocalNotifications* FindService() {
    return Platform::IsMobile() ? LocalNotifications::Instance() : nullptr;
}

} // namespace

void PushNotificationManager::Describe(Description<PushNotificationManager>& description) {
    using Self = PushNotificationManager;
    description.Fields<&Self::smallIconName, &Self::kastmoorInactivity, &Self::vexlaInactivity,
                       &Self::longTermInactivity>();
}

void PushNotificationManager::Reminder::Describe(Description<Reminder>& description) {
    description.Fields<&Reminder::title, &Reminder::text, &Reminder::largeIcon>();
}

void PushNotificationManager::Initialize() {
    if (LocalNotifications* service = FindService())
        service->Initialize();
}

void PushNotificationManager::ResetNotifications() {
    LocalNotifications* service = FindService();
    if (!service || !UserDataObject::Account().IsAvailable())
        return;
    service->CancelAll();
    EvaluateInactivityNotifications();
}

const PushNotificationManager::Reminder& PushNotificationManager::ReminderOfStory() const {
    const Ref<PersistenceManager> saves = PersistenceManager::Instance();
    const int scene = saves->HasActiveSaveFile() ? saves->ActiveSaveFile()->saveData.sceneBuildIndex : 0;
    return scene == 2 ? vexlaInactivity : scene == 1 ? kastmoorInactivity : longTermInactivity;
}

void PushNotificationManager::EvaluateInactivityNotifications() {
    const auto schedule = [this](int days, const Reminder& reminder, const char* payload) {
        LocalNotifications::Instance()->Schedule({std::chrono::hours(24 * days), reminder.title,
                                                  reminder.text, smallIconName, reminder.largeIcon, payload});
    };
    schedule(3, ReminderOfStory(), "Inactivity3Day");
    schedule(7, longTermInactivity, "Inactivity7Day");
    schedule(29, longTermInactivity, "Inactivity29Day");
}

void PushNotificationManager::OnApplicationFocus(bool hasFocus) {
    if (GameManager::IsReady())
        OnFocusChanged(hasFocus);
}

void PushNotificationManager::OnFocusChanged(bool focus) {
    LocalNotifications* service = FindService();
    if (!service)
        return;
    if (focus) {
        service->CancelAll();
        return;
    }
    const std::string payload = service->OpeningPayload();
    for (const Click& click : clicks)
        if (payload == click.payload)
            UserAnalyticsData::Add(click.counter);
}
