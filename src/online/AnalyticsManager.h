#pragma once

#include "platform/scene/Component.h"

#include <string>

// Sends what players do and what goes wrong to the maker, once they agreed to it.
class AnalyticsManager : public Component {
public:
    // True while the player hasn't answered whether analytics may be sent.
    virtual bool IsAnalyticsConsentRequired() = 0;
    virtual void ErrorLogAnalyticsEvent(const std::string& errorText) = 0;
    virtual void TurnEndAnalyticsEvents() = 0;
    virtual void GameEndAnalyticsEvents() = 0;
    // A conversation ran out where its writer had planned no end.
    virtual void BrokenLinkAnalyticsEvent(const std::string& lastDialogueEntryArticyId) = 0;
};
