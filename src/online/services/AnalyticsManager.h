#pragma once

#include "online/services/CustomAnalytics.h"
#include "platform/scene/Component.h"

#include <string>

class AnalyticsEventData;

// Sends what players do and what goes wrong to the maker, once they agreed to it.
class AnalyticsManager : public Component {
public:
    static void Describe(Description<AnalyticsManager>& description);

    static bool IsAnalyticsEnabled();
    // True while the player hasn't answered, where there is somebody who would get anything.
    static bool IsAnalyticsConsentRequired();
    void OptIn();
    void OptOut();
    // The player hears only of a failure.
    void RequestDataDeletion();

    virtual void ErrorLogAnalyticsEvent(const std::string& errorText);
    void TurnEndAnalyticsEvents();
    virtual void GameEndAnalyticsEvents();
    // A conversation ran out where its writer had planned no end.
    void BrokenLinkAnalyticsEvent(const std::string& lastDialogueEntryArticyId);
    // By a script: an event of the story that is sent on request.
    void AnalyticsEvent(std::string nameInDatabase);
    void SendAnalyticsEvent(const AnalyticsEventData& event);

protected:
    void OnCreated() override;

private:
    void Begin();
    void SendAnalyticsEvent(const std::string& eventName, CustomAnalytics::Parameters parameters);
};
