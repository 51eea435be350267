#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/scene/Task.h"

#include <nlohmann/json_fwd.hpp>

#include <functional>
#include <string>
#include <utility>
#include <vector>

// Delivers events to the maker's analytics service in batches, and the player's consent and wish for
// deletion.
//
// One for the whole run, made when it is first needed. Without consent, or without a service in the settings,
// it sends nothing.
class CustomAnalytics : public Component {
public:
    using Parameters = std::vector<std::pair<std::string, std::string>>;
    using DeletionCallback = std::function<void(bool success, const std::string& message)>;

    static void Describe(Description<CustomAnalytics>& description);
    // None where the settings have no service.
    static Ref<CustomAnalytics> Instance();

    static void SendAnalyticsEvent(const std::string& eventName, const Parameters& eventData = {});
    // The player had agreed before: the service is told once a run.
    static void BeginSession();
    static void RecordConsent(bool consentStatus);
    static void RequestDataDeletion(DeletionCallback callback);
    static void DropEvents();
    // It is telling of its own trouble, which is no event.
    static bool IsReporting();
    // Sends at once what waits for its batch.
    void FlushEvents();

private:
    void Initialize();
    void Queue(const std::string& eventName, const Parameters& eventData);
    Sequence ProcessQueueRoutine();
    Task<> SendBatch();
    Task<> PostConsent(bool consentStatus);
    Task<> PostDeletion(DeletionCallback callback);

    std::string sessionId;
    std::string userId;
    std::vector<nlohmann::ordered_json> eventQueue;
    Task<> lastConsent;
    int generation = 0; // of the queue: what was dropped doesn't come back after a failure
    bool isSending = false;
    bool isInitialized = false;
};
