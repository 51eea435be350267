#pragma once

#include "map/Token.h"
#include "map/TokenManager.h"
#include "map/camera/CameraManager.h"
#include "support/TestGame.h"
#include "util/Managers.h"

#include <gtest/gtest.h>

#include <functional>
#include <memory>
#include <string>
#include <vector>

// Kastmoor's own scene in its first turn, with the map before the player.
class MapFixture : public testing::Test {
protected:
    void Enter(ProgramOptions options = {}, bool hasWindow = false);

    // The pause menu, which comes with another device, is closed again.
    void TakeUpTouch();
    void TakeUpGamepad();

    static void Send(Control control, glm::vec2 value, int finger = 0);

    // For pictures, one run for each size.
    void Draw(const std::vector<glm::ivec2>& sizes, const std::function<void()>& draw);
    void Keep(const std::string& name);

    static CameraManager& Camera() { return *Managers::Instance()->CameraManager(); }
    static TokenManager& Tokens() { return *Managers::Instance()->TokenManager(); }
    // "City_Qoll"
    static Ref<Token> FindToken(const std::string& name) {
        return Tokens().GetTokenByTokenDataNameInDatabase("Kastmoor_" + name);
    }

    std::unique_ptr<TestGame> game;
};
