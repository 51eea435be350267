#include "online/services/AnalyticsManager.h"

#include "core/GameManager.h"
#include "core/settings/LocalPlayerSettings.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/StoryHost.h"
#include "narrative/records/flow/AnalyticsEventData.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "online/services/OnlineSettings.h"
#include "online/services/UserAnalyticsData.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <algorithm>

static const ComponentClass<AnalyticsManager> registration;
static const ManagerClass<AnalyticsManager> slot;

namespace {

using Method = AnalyticsEventProperties::AnalyticsEventExecutionMethod;

constexpr const char* consentKey = "AnalyticsConsentProvided";
bool isAnalyticsEnabled = false;

bool HasAgreed() {
    return LocalPlayerSettings::GetInt(consentKey) == 1;
}

void StoreAnswer(bool isAgreed) {
    LocalPlayerSettings::SetInt(consentKey, isAgreed ? 1 : 0);
    LocalPlayerSettings::Save();
}

std::vector<Ref<AnalyticsEventData>> EventsOf(Method method) {
    std::vector<Ref<AnalyticsEventData>> events = ArticyDataManager::AnalyticsEventData();
    std::erase_if(events, [method](const Ref<AnalyticsEventData>& event) {
        return event->analyticsEventProperties.executionMethod != method;
    });
    return events;
}

} // namespace

void AnalyticsManager::Describe(Description<AnalyticsManager>&) {}

void AnalyticsManager::OnCreated() {
    isAnalyticsEnabled = false;
    FunctionRegistry::Register(this, "AnalyticsEvent", &AnalyticsManager::AnalyticsEvent,
                               {Means::Record("AnalyticsEvent")});
    GameManager::OnReady(this, &AnalyticsManager::Begin);
    Log::OnError().Add(this, [this](std::string_view error) { ErrorLogAnalyticsEvent(std::string(error)); });
}

// --- consent

bool AnalyticsManager::IsAnalyticsEnabled() {
    return isAnalyticsEnabled;
}

bool AnalyticsManager::IsAnalyticsConsentRequired() {
    const OnlineSettings& settings = OnlineSettings::Instance();
    return !LocalPlayerSettings::HasKey(consentKey) &&
           !(settings.analytics.empty() && settings.server.empty());
}

void AnalyticsManager::Begin() {
    isAnalyticsEnabled = HasAgreed();
    if (isAnalyticsEnabled)
        CustomAnalytics::BeginSession();
}

void AnalyticsManager::OptIn() {
    StoreAnswer(true);
    if (!std::exchange(isAnalyticsEnabled, true))
        CustomAnalytics::RecordConsent(true);
}

void AnalyticsManager::OptOut() {
    const bool hadAgreed = HasAgreed();
    StoreAnswer(false);
    isAnalyticsEnabled = false;
    CustomAnalytics::DropEvents();
    if (hadAgreed)
        CustomAnalytics::RecordConsent(false);
}

// The account has counters, and the service has events.
void AnalyticsManager::RequestDataDeletion() {
    UserAnalyticsData::ResetUserAnalytics();
    CustomAnalytics::RequestDataDeletion([](bool success, const std::string& message) {
        if (success)
            PlayerPrompt::Tell("What was counted of your play is deleted.");
        else
            PlayerPrompt::Warn("Not all of your data was deleted", message);
    });
}

// --- events

void AnalyticsManager::ErrorLogAnalyticsEvent(const std::string& errorText) {
    if (isAnalyticsEnabled && !CustomAnalytics::IsReporting())
        SendAnalyticsEvent("errorLog", {{"errorMessage", errorText}});
}

void AnalyticsManager::BrokenLinkAnalyticsEvent(const std::string& lastDialogueEntryArticyId) {
    SendAnalyticsEvent("brokenLink", {{"lastDialogueEntryArticyId", lastDialogueEntryArticyId}});
}

void AnalyticsManager::TurnEndAnalyticsEvents() {
    for (const Ref<AnalyticsEventData>& event : EventsOf(Method::TurnEnd))
        SendAnalyticsEvent(*event);
}

void AnalyticsManager::GameEndAnalyticsEvents() {
    for (const Ref<AnalyticsEventData>& event : EventsOf(Method::GameEnd))
        SendAnalyticsEvent(*event);
}

void AnalyticsManager::AnalyticsEvent(std::string nameInDatabase) {
    if (!isAnalyticsEnabled || nameInDatabase.empty())
        return;
    const auto event = ArticyDataManager::Find<AnalyticsEventData>(nameInDatabase);
    if (!event)
        Log::Error("Cant find analytics event data for name: " + nameInDatabase);
    else if (event->analyticsEventProperties.executionMethod == Method::Manual)
        SendAnalyticsEvent(*event);
}

void AnalyticsManager::SendAnalyticsEvent(const AnalyticsEventData& event) {
    if (!isAnalyticsEnabled)
        return;
    CustomAnalytics::Parameters parameters;
    for (const std::string_view part : Split(event.analyticsEventProperties.parameters, ',')) {
        const std::string name(Trimmed(part));
        const bool isKnown =
            std::ranges::any_of(parameters, [&](const auto& known) { return known.first == name; });
        if (!name.empty() && !isKnown)
            parameters.emplace_back(name, DialogueState::ReadVariable(name).AsText());
    }
    SendAnalyticsEvent(event.nameInDatabase, std::move(parameters));
}

// With the place in the story.
void AnalyticsManager::SendAnalyticsEvent(const std::string& eventName,
                                          CustomAnalytics::Parameters parameters) {
    if (!isAnalyticsEnabled)
        return;
    const Ref<StoryPackData> storyPack = ArticyDataManager::CurrentStoryPackData();
    const StoryHost& story = StoryHost::Instance();
    if (storyPack && story.currentTurnNo() > 0) { // none in the main menu
        parameters.emplace_back("StoryPack", storyPack->nameInDatabase);
        parameters.emplace_back("TurnNo", std::to_string(story.currentTurnNo()));
        parameters.emplace_back("StepNo", std::to_string(story.currentStepNo()));
    }
    CustomAnalytics::SendAnalyticsEvent(eventName, parameters);
}
