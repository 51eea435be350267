#include "online/services/AnalyticsTest.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/AnalyticsEventData.h"
#include "online/services/AnalyticsManager.h"
#include "online/services/OnlineSettings.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "util/Log.h"
#include "util/Managers.h"

static const ComponentClass<AnalyticsTest> registration;

void AnalyticsTest::Describe(Description<AnalyticsTest>& description) {
    using Self = AnalyticsTest;
    description.Fields<&Self::testAnalyticsDataNameInDatabase>()
        .Operations<&Self::SendFirstFoundEvent, &Self::SendTestAnalyticsDataWithNameInDatabase,
                    &Self::SendTestEvent, &Self::SendScreenView, &Self::SendButtonClick, &Self::FlushEvents,
                    &Self::RequestDataDeletion>();
}

void AnalyticsTest::OnCreated() {
    Object().SetActive(!OnlineSettings::Instance().analytics.empty());
}

// --- events of the story

void AnalyticsTest::SendFirstFoundEvent() {
    const std::vector<Ref<AnalyticsEventData>>& events = ArticyDataManager::AnalyticsEventData();
    if (!events.empty())
        Managers::Instance()->AnalyticsManager()->SendAnalyticsEvent(*events.front());
}

void AnalyticsTest::SendTestAnalyticsDataWithNameInDatabase() {
    Log::Info("Sending test analytics event with name in database");
    if (const auto event = ArticyDataManager::Find<AnalyticsEventData>(testAnalyticsDataNameInDatabase))
        Managers::Instance()->AnalyticsManager()->SendAnalyticsEvent(*event);
    else
        Log::Error("No analytics event found with name: " + testAnalyticsDataNameInDatabase);
}

// --- events of its own

void AnalyticsTest::SendTestEvent() {
    Log::Info("Sending test event");
    CustomAnalytics::SendAnalyticsEvent("test_event", {{"test_param", "test_value"}, {"test_number", "123"}});
}

void AnalyticsTest::SendScreenView() {
    Log::Info("Sending screen view event");
    CustomAnalytics::SendAnalyticsEvent("screen_view", {{"screen_name", "TestScreen"}});
}

void AnalyticsTest::SendButtonClick() {
    Log::Info("Sending button click event");
    CustomAnalytics::SendAnalyticsEvent("button_click",
                                        {{"button_name", "TestButton"}, {"screen_name", "TestScreen"}});
}

// --- what waits, and what was sent

void AnalyticsTest::FlushEvents() {
    Log::Info("Flushing events");
    CustomAnalytics::Instance()->FlushEvents();
}

void AnalyticsTest::RequestDataDeletion() {
    Log::Info("Requesting data deletion");
    CustomAnalytics::RequestDataDeletion([](bool, const std::string& answer) { Log::Info(answer); });
}
