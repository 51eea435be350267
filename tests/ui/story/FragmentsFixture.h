#pragma once

#include "platform/scene/SceneObject.h"
#include "support/TestGame.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

class GameFlowManager;

// A story scene without a map: the panels that play fragments, the real dialogue runtime and game flow, and a
// small story of the test's own.
class FragmentsFixture : public testing::Test {
protected:
    FragmentsFixture();
    void TearDown() override;

    // The elements of a story file, besides the cast, and whole files such as "tests/story/Printed
    // Matter.xml".
    void Tell(const std::string& story, std::vector<std::string> files = {});
    // One that can be saved, in its first turn.
    void BeginCampaign();
    // Opens a fragment as scripts do, by its name, and waits until it stands.
    void Open(const std::string& function, const std::string& name);

    static std::string Value(const std::string& variable);
    static bool IsDone(const std::string& fragment);
    // And closes the pause menu, which opens when players change their device.
    void TakeGamepad();
    // What keyboard and gamepad speak to, by its text.
    static std::string Selected();
    static GameFlowManager& Flow();

    TestGame game;
    std::size_t expectedErrors = 0;
    int saves = 0; // of the campaign
};
