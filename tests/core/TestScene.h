#pragma once

#include "map/TokenManager.h"
#include "platform/scene/Description.h"

#include <string>

// In place of the map: one token, the capital, always there.
class TestTokenManager : public TokenManager {
public:
    static void Describe(Description<TestTokenManager>&) {}
    void SetupAllTokens() override {}
    bool IsTokenEnabled(const std::string& name) override { return name == "Capital"; }
    void DeselectAllTokens() override {}
    void SetTokenObjectStates() override {}
    void EvaluateConditionalStatusEffectGroups() override {}
    void EvaluateScheduledProgresses() override {}
};
