#pragma once

#include "map/TokenManager.h"
#include "platform/scene/Description.h"
#include "ui/hud/ContinueButtonPanel.h"

#include <functional>
#include <string>

// What the scenes of the core's tests have in place of the map and the panels.

// One token, the capital, always on the map.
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

class TestContinueButton : public ContinueButtonPanel {
public:
    static void Describe(Description<TestContinueButton>&) {}
    void SetupForTurnEnd(std::function<void()> callback) override { onPress = std::move(callback); }

    bool IsShowing() const { return static_cast<bool>(onPress); }
    void Press() { std::exchange(onPress, {})(); }

private:
    std::function<void()> onPress;
};
