#pragma once

#include "platform/scene/Component.h"

#include <string>

// Keeps the tokens of the map.
class TokenManager : public Component {
public:
    virtual void SetupAllTokens() = 0;
    // There is such a token and it stands on the map.
    virtual bool IsTokenEnabled(const std::string& tokenDataNameInDatabase) = 0;
    virtual void DeselectAllTokens() = 0;
    // Each token stands on the map when its record is enabled.
    virtual void SetTokenObjectStates() = 0;
    virtual void EvaluateConditionalStatusEffectGroups() = 0;
    virtual void EvaluateScheduledProgresses() = 0;

    bool isTokenSelectionEnabled = true; // off while a save is written or a conversation is open
};
