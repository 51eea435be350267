#pragma once

#include "narrative/StoryHost.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/StoryReader.h"
#include "platform/scene/Console.h"

#include <gtest/gtest.h>

#include <fstream>
#include <map>
#include <memory>
#include <string>
#include <vector>

// A story of its own for each test. What records report for saving and what reaches the console is kept.
class StoryFixture : public testing::Test {
protected:
    StoryFixture() {
        StoryHost::Instance() = {};
        StoryHost::Instance().addEntityUpdate = [this](const auto& name, const auto& field,
                                                       const auto& value) {
            updates.push_back(name + "." + field + "=" + value);
        };
        Console::OnMessage().Add([this](const ConsoleMessage& message) { messages += message.text + "\n"; });
    }
    ~StoryFixture() override {
        Console::OnMessage().RemoveAll();
        StoryHost::Instance() = {};
        DialogueState::Reset();
    }

    static void LoadFile(const std::string& path) {
        DialogueState::Reset();
        DialogueState::AddDatabase(std::make_shared<DialogueDatabase>(StoryReader::ReadFiles({path})));
        DialogueState::ResetKeepingDatabases();
    }

    // The elements of a story file.
    static void Load(const std::string& story) {
        const std::string path = testing::TempDir() + "story.xml";
        std::ofstream(path) << "<story>" << story << "</story>";
        LoadFile(path);
    }

    std::vector<std::string> updates; // "SchoolRoofs.IsDone=True"
    std::string messages;
};
