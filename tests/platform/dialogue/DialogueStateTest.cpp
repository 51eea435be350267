#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/ScriptFunction.h"
#include "platform/scene/SceneFixture.h"

class DialogueStateTest : public SceneFixture {
protected:
    DialogueStateTest() {
        static constexpr DialogueField minister[] = {{"Title", "Minister"}, {"Age", "50"}};
        static constexpr DialogueField cook[] = {{"Title", "Cook"}, {"Wage", "3"}};
        DialogueDatabase story;
        story.actors = {{"Ada", minister}, {"Bo", {}}, {"Ada", cook}};
        story.variables = {{"S.Zeal", DialogueVariableType::Number, "7"},
                           {"S.Done", DialogueVariableType::Boolean, "True"},
                           {"S.Name", DialogueVariableType::Text, "3.0"}};
        DialogueState::Reset();
        DialogueState::AddDatabase(std::make_shared<const DialogueDatabase>(std::move(story)));
    }
    ~DialogueStateTest() override {
        DialogueState::SetLanguage("en");
        DialogueState::Reset();
    }
};

TEST_F(DialogueStateTest, ActorsOfOneNameShareTheFirstOnesState) {
    ASSERT_EQ(DialogueState::GetActors().size(), 3u);
    EXPECT_EQ(DialogueState::ReadField("Ada", "Title"), "Minister");
    EXPECT_EQ(DialogueState::ReadField("Ada", "Wage"), "3");
    EXPECT_TRUE(DialogueState::ReadField("Ada", "Hat").IsMissing());

    DialogueState::WriteField("Ada", "Title", "President");
    DialogueState::WriteField("Ada", "Hat", true);
    EXPECT_EQ(DialogueState::ReadField("Ada", "Title"), "President");

    DialogueState::ResetKeepingDatabases();
    EXPECT_EQ(DialogueState::ReadField("Ada", "Title"), "Minister");
    EXPECT_FALSE(DialogueState::HasField("Ada", "Hat"));
}

TEST_F(DialogueStateTest, ReportsAWriteToNobody) {
    DialogueState::WriteField("Eve", "Title", 1);
    EXPECT_TRUE(DialogueState::ReadField("Eve", "Title").IsMissing());
    ASSERT_EQ(messages.size(), 1u);
    EXPECT_NE(messages[0].find("\"Eve\""), std::string::npos);
}

TEST_F(DialogueStateTest, ALoadedSaveLacksNothing) {
    DialogueState::ReplaceVariables({{"S.Zeal", 1}, {"New.B", 2}, {"New.A", 3}});
    EXPECT_TRUE(DialogueState::ReadVariable("S.Done").IsMissing());
    DialogueState::AddMissing();
    EXPECT_EQ(DialogueState::GetVariableNames(),
              (std::vector<std::string>{"S.Zeal", "S.Done", "S.Name", "New.A", "New.B"}));
    EXPECT_EQ(DialogueState::ReadVariable("S.Zeal"), 1);
    EXPECT_EQ(DialogueState::ReadVariable("S.Done"), true);
    EXPECT_EQ(DialogueState::ReadVariable("S.Name"), "3.0");
    DialogueState::WriteVariable("", 5);
    EXPECT_EQ(DialogueState::GetVariableNames().size(), 5u);
}

TEST_F(DialogueStateTest, AnotherLanguageHasFieldsOfItsOwn) {
    DialogueState::WriteField("Ada", "Title zh-CN", "部长");
    DialogueState::SetLanguage("zh-CN");
    EXPECT_EQ(DialogueState::ReadField("Ada", "Title"), "部长");
    EXPECT_EQ(DialogueState::ReadField("Ada", "Age"), "50");
    DialogueState::WriteField("Ada", "Title", "总统");
    DialogueState::SetLanguage("en");
    EXPECT_EQ(DialogueState::ReadField("Ada", "Title"), "Minister");
}

// Saved scripts come from elsewhere.
TEST_F(DialogueStateTest, ScriptsReachNothingBeyondTheStory) {
    for (const char* name :
         {"io", "os", "package", "require", "debug", "ffi", "jit", "load", "loadstring", "loadfile", "dofile",
          "pcall", "coroutine", "getfenv", "setfenv", "setmetatable", "string", "table", "_G"})
        EXPECT_FALSE(DialogueState::IsTrue(std::string(name) + " ~= nil")) << name;
    EXPECT_NE(DialogueState::RunReporting("\x1bLJ\x02"), "");
    // A search for a pattern can take longer than anybody lives, in a single instruction.
    EXPECT_NE(DialogueState::RunReporting("local found = ('a'):find('a')"), "");
}

TEST_F(DialogueStateTest, StopsWhatNeverEnds) {
    EXPECT_NE(DialogueState::RunReporting("while true do end").find("never to end"), std::string::npos);
    EXPECT_EQ(DialogueState::RunReporting("for i = 1, 100000 do Variable['S.Zeal'] = i end"), "");
    EXPECT_EQ(DialogueState::ReadVariable("S.Zeal"), 100000);
}

// It took three gigabytes until it was stopped, and the phone would have ended the game.
TEST_F(DialogueStateTest, AScriptsMemoryHasAnEnd) {
    for (int round = 0; round < 3; ++round) {
        EXPECT_NE(DialogueState::RunReporting("local s = 'x' while true do s = s .. s end").find("memory"),
                  std::string::npos);
        EXPECT_EQ(DialogueState::RunReporting("local s = 'x' for i = 1, 20 do s = s .. s end"), "");
    }
}

// The next save couldn't be read any more.
TEST_F(DialogueStateTest, WhatNoSaveCanHoldIsLeftOutAndTold) {
    DialogueState::Run("Variable['S.Zeal'] = 7; Variable['S.Deep'] = {{{1}}}");
    for (const char* script : {"local t = {} t.a = t t.b = t", "local t = {} for i = 1, 28 do t = {t, t} end",
                               "local t = 'x' for i = 1, 21 do t = t .. t end"}) {
        messages.clear();
        EXPECT_EQ(DialogueState::RunReporting(std::string(script) + " Variable['S.Bad'] = t"), "");
        const std::vector<std::string> names = DialogueState::GetVariableNames();
        EXPECT_EQ(std::ranges::count(names, "S.Bad"), 0);
        EXPECT_EQ(std::ranges::count(names, "S.Deep") + std::ranges::count(names, "S.Zeal"), 2);
        EXPECT_EQ(messages.size(), 1u);
    }
}

// Each call takes some of the program's own stack, so the depth has an end of its own.
TEST_F(DialogueStateTest, EndsScriptsThatCallThemselves) {
    Component& target = SceneObject::Create("Target").Add<Component>();
    DialogueState::Register({"Again", &target, {}, [](const auto&) {
                                 DialogueState::Run("Again()");
                                 return DialogueValue();
                             }});
    DialogueState::Run("Again(); Variable['S.Zeal'] = 1");
    EXPECT_EQ(DialogueState::ReadVariable("S.Zeal"), 1);
    ASSERT_EQ(messages.size(), 1u);
    EXPECT_NE(messages[0].find("without an end"), std::string::npos);
    DialogueState::Unregister("Again");
}
