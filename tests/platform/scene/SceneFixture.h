#pragma once

#include "platform/assets/Assets.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/Console.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Theme.h"
#include "platform/scene/Time.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

// An empty scene on a clock that the test moves; what reaches the console is kept.
class SceneFixture : public testing::Test {
protected:
    SceneFixture() {
        auto made = std::make_unique<ManualClock>();
        clock = made.get();
        Time::SetClock(std::move(made));
        Time::Reset();
        Console::SetEnabled(true); // the game of an earlier test has switched it off
        Console::OnMessage().Add([this](const ConsoleMessage& message) { messages.push_back(message.text); });
    }
    // Before the members of derived fixtures go: callbacks may still write there.
    void TearDown() override {
        FrameLoop::ShutDown();
        Assets::ReleaseAll(); // the next test may bring other files
        Theme::Reset();
        Screen::Reset();
        Console::OnMessage().RemoveAll();
    }

    void Step(int frames = 1, double seconds = 1.0 / 60.0) {
        for (int i = 0; i < frames; ++i) {
            clock->Advance(seconds);
            FrameLoop::Step();
        }
    }

    ManualClock* clock;
    std::vector<std::string> messages;
};
