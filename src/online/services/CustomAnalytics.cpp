#include "online/services/CustomAnalytics.h"

#include "core/settings/LocalPlayerSettings.h"
#include "online/services/AnalyticsManager.h"
#include "online/services/OnlineSettings.h"
#include "platform/device/Device.h"
#include "platform/device/JsonReader.h"
#include "platform/net/Http.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Time.h"
#include "util/EncryptionHelper.h"
#include "util/Platform.h"

#include <algorithm>
#include <array>
#include <cstdio>

static const ComponentClass<CustomAnalytics> registration;

namespace {

using Json = nlohmann::ordered_json;

constexpr const char* clientId = "velmarch";
constexpr const char* userIdKey = "AnalyticsUserId";
constexpr double batchInterval = 10.0;
constexpr std::size_t mostWaiting = 4;
constexpr std::array<std::string_view, 7> reservedKeys = {
    "event_name", "timestamp", "session_id", "user_id", "game_version", "platform", "device_model"};

bool isReporting = false;

void Report(const std::string& problem) {
    isReporting = true;
    Console::Error(problem);
    isReporting = false;
}

// "2026-03-01T09:05:07.1230000Z"
std::string Timestamp() {
    const UtcTime now = Time::Utc();
    const auto day = std::chrono::floor<std::chrono::days>(now);
    const std::chrono::year_month_day date(day);
    const std::chrono::hh_mm_ss time(now - day);
    std::array<char, 40> text;
    std::snprintf(text.data(), text.size(), "%04d-%02u-%02uT%02d:%02d:%02d.%03d0000Z",
                  static_cast<int>(date.year()), static_cast<unsigned>(date.month()),
                  static_cast<unsigned>(date.day()), static_cast<int>(time.hours().count()),
                  static_cast<int>(time.minutes().count()), static_cast<int>(time.seconds().count()),
                  static_cast<int>(time.subseconds().count()));
    return text.data();
}

const char* PlatformName() {
    return Platform::IsAndroid() ? "Android" : Platform::IsIPhone() ? "IPhonePlayer" : "LinuxPlayer";
}

Task<HttpAnswer> Post(const char* path, Json body) {
    const OnlineSettings& settings = OnlineSettings::Instance();
    body["clientId"] = clientId;
    body["clientKey"] = settings.analyticsKey;
    return Http::Post({.address = settings.analytics + path,
                       .headers = {"Content-Type: application/json"},
                       .body = body.dump(-1, ' ', false, Json::error_handler_t::replace),
                       .followsRedirections = false});
}

Task<HttpAnswer> PostBatch(const std::vector<Json>& events) {
    const int size = static_cast<int>(events.size());
    return Post("/api/analytics", {{"data", {{"events", events}, {"batch_size", size}}}});
}

Task<HttpAnswer> PostConsentRecord(const std::string& userId, bool consentStatus) {
    return Post("/api/record-consent", {{"userId", userId}, {"consentStatus", consentStatus}});
}

Task<HttpAnswer> PostDeletionRequest() {
    return Post("/api/data-deletion", {{"userId", LocalPlayerSettings::GetString(userIdKey)}});
}

// Whether it worked, and what to say.
std::pair<bool, std::string> ReadDeletion(const HttpAnswer& answer) {
    if (!answer.IsSuccess())
        return {false, "Error sending deletion request: " + answer.Problem()};
    Json json;
    try {
        json = JsonReader::Read<Json>(answer.body);
    } catch (const std::exception&) {
        // It only had to arrive.
    }
    if (!json.is_object())
        return {true, "Deletion request was submitted successfully"};
    const auto success = json.find("success");
    if (success == json.end() || *success != true)
        return {false, "Deletion request was received but processing failed."};
    const auto count = json.find("recordsDeleted");
    const int deleted = count != json.end() && count->is_number_integer() ? count->get<int>() : 0;
    return {true, "Data deletion request successful. " + std::to_string(deleted) + " records deleted."};
}

} // namespace

void CustomAnalytics::Describe(Description<CustomAnalytics>&) {}

Ref<CustomAnalytics> CustomAnalytics::Instance() {
    static Ref<CustomAnalytics> instance;
    if (!instance && !OnlineSettings::Instance().analytics.empty()) {
        SceneObject& object = SceneObject::Create("CustomAnalytics");
        instance = &object.Add<CustomAnalytics>();
        object.Survive();
    }
    return instance;
}

bool CustomAnalytics::IsReporting() {
    return isReporting;
}

void CustomAnalytics::Initialize() {
    if (std::exchange(isInitialized, true))
        return;
    sessionId = EncryptionHelper::GenerateIdentifier();
    if (!LocalPlayerSettings::HasKey(userIdKey)) {
        LocalPlayerSettings::SetString(userIdKey, EncryptionHelper::GenerateIdentifier());
        LocalPlayerSettings::Save();
    }
    userId = LocalPlayerSettings::GetString(userIdKey);
    ProcessQueueRoutine();
    Queue("app_start", {{"session_start", Timestamp()}});
}

// --- events

void CustomAnalytics::SendAnalyticsEvent(const std::string& eventName, const Parameters& eventData) {
    if (!AnalyticsManager::IsAnalyticsEnabled())
        return;
    if (const Ref<CustomAnalytics> sender = Instance()) {
        sender->Initialize();
        sender->Queue(eventName, eventData);
    }
}

void CustomAnalytics::Queue(const std::string& eventName, const Parameters& eventData) {
    Json variables = Json::array();
    for (const auto& [name, value] : eventData)
        if (std::ranges::find(reservedKeys, name) == reservedKeys.end())
            variables.push_back({{"variableName", name}, {"variableValue", value}});
    eventQueue.push_back({{"event_name", eventName},
                          {"timestamp", Timestamp()},
                          {"session_id", sessionId},
                          {"user_id", userId},
                          {"game_version", Device::ApplicationVersion()},
                          {"platform", PlatformName()},
                          {"device_model", Device::Model()},
                          {"variables", variables}});
    if (eventQueue.size() > mostWaiting)
        FlushEvents();
}

void CustomAnalytics::FlushEvents() {
    if (!eventQueue.empty() && !isSending)
        SendBatch();
}

Sequence CustomAnalytics::ProcessQueueRoutine() {
    while (true) {
        co_await Seconds(batchInterval);
        FlushEvents();
    }
}

Task<> CustomAnalytics::SendBatch() {
    const Ref<CustomAnalytics> self = this;
    isSending = true;
    const int sent = generation;
    const std::vector<Json> batch = std::exchange(eventQueue, {});
    const Task<HttpAnswer> request = PostBatch(batch);
    const HttpAnswer answer = co_await request;
    if (!self)
        co_return;
    isSending = false;
    if (answer.IsSuccess())
        co_return;
    Report("Error sending analytics: " + answer.Problem());
    if (!answer.body.empty())
        Report("Response: " + answer.body);
    if (sent == generation)
        eventQueue.insert(eventQueue.end(), batch.begin(), batch.end());
}

void CustomAnalytics::DropEvents() {
    if (const Ref<CustomAnalytics> sender = Instance()) {
        sender->eventQueue.clear();
        ++sender->generation;
    }
}

// --- consent and deletion

void CustomAnalytics::BeginSession() {
    const Ref<CustomAnalytics> sender = Instance();
    if (sender && !sender->isInitialized)
        RecordConsent(true);
}

void CustomAnalytics::RecordConsent(bool consentStatus) {
    const Ref<CustomAnalytics> sender = Instance();
    if (!sender)
        return;
    if (consentStatus)
        sender->Initialize();
    if (!sender->userId.empty())
        sender->lastConsent = sender->PostConsent(consentStatus);
}

// One after another: the last to arrive counts.
Task<> CustomAnalytics::PostConsent(bool consentStatus) {
    const Task<> before = lastConsent;
    const std::string user = userId;
    if (!before.IsDone())
        co_await before;
    const Task<HttpAnswer> request = PostConsentRecord(user, consentStatus);
    const HttpAnswer answer = co_await request;
    if (!answer.IsSuccess())
        Report("Failed to record consent: " + answer.Problem());
}

void CustomAnalytics::RequestDataDeletion(DeletionCallback callback) {
    DropEvents();
    const Ref<CustomAnalytics> sender = Instance();
    if (sender && LocalPlayerSettings::HasKey(userIdKey))
        sender->PostDeletion(std::move(callback));
    else
        callback(true, "There is nothing to delete."); // nothing was ever sent
}

Task<> CustomAnalytics::PostDeletion(DeletionCallback callback) {
    const Task<HttpAnswer> request = PostDeletionRequest();
    const HttpAnswer answer = co_await request;
    const auto [success, message] = ReadDeletion(answer);
    if (!success)
        Report(message);
    callback(success, message);
}
