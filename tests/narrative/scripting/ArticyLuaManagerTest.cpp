/*
 * Checks how instructions run over time and how scripts call C++ functions. ArticyLuaHelper::Run
 * hands over statements that are carried out in turn until a Wait holds them; from then on
 * everything waits in one queue, including what later calls add, and Step lets the time pass.
 * FunctionRegistry makes a component's method known to Lua under a name and converts the
 * arguments.
 */
#include "narrative/scripting/ArticyLuaManager.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneFixture.h"
#include "util/Managers.h"

class ArticyLuaManagerTest : public SceneFixture {
protected:
    ArticyLuaManagerTest() {
        DialogueState::Reset();
        for (const char* name : {"S.A", "S.B", "S.C"})
            DialogueState::WriteVariable(name, 0);
        SceneObject& managers = SceneObject::Create("Managers");
        // The manager has to be on the object before Managers is initialized in the next line.
        managers.Add<ArticyLuaManager>();
        managers.Add<Managers>().Initialize();
    }
    // The three values stand side by side without a separator: "100" means that S.A is 1 and the
    // others are 0.
    static std::string Values() {
        return DialogueState::ReadVariable("S.A").AsText() + DialogueState::ReadVariable("S.B").AsText() +
               DialogueState::ReadVariable("S.C").AsText();
    }
};

TEST_F(ArticyLuaManagerTest, OneWaitHoldsEveryInstruction) {
    ArticyLuaHelper::Run("S.A = 1; Wait(2);; S.B = 1;");
    EXPECT_EQ(Values(), "100");
    ArticyLuaHelper::Run("S.C = 1");
    // 19 steps of 0.1 make 1.9 seconds, just short of the wait; three more pass it.
    Step(19, 0.1);
    EXPECT_EQ(Values(), "100");
    Step(3, 0.1);
    EXPECT_EQ(Values(), "111");
}

// Once the later one came first, and the older value won.
TEST_F(ArticyLuaManagerTest, WhatWaitsGoesOnInItsOrder) {
    ArticyLuaHelper::Run("Wait(1); Concat(\"S.A\", \"1\"); Wait(1); Concat(\"S.A\", \"2\")");
    ArticyLuaHelper::Run("Concat(\"S.A\", \"3\")");
    Step(12, 0.1);
    // S.A started as "0" and has gained "1"; the last two digits are S.B and S.C. The second wait
    // starts only when the first is over, so "2" and the "3" of the other call are still held.
    EXPECT_EQ(Values(), "0100");
    Step(12, 0.1);
    EXPECT_EQ(Values(), "012300");
}

TEST_F(ArticyLuaManagerTest, TheFirstWaitToEndFreesAll) {
    ArticyLuaHelper::Run("Wait(5); S.A = 1");
    // Run directly, this wait does not queue behind the first. It ends after 1 second and releases
    // the statement that was to wait for 5.
    DialogueState::Run("Wait(1)");
    Step(12, 0.1);
    EXPECT_EQ(Values(), "100");
}

TEST_F(ArticyLuaManagerTest, AFailingStatementDoesNotHoldTheNext) {
    ArticyLuaHelper::Run("Nonsense(; S.A = 1; Concat(\"S.B\", \" more\")");
    // S.A is 1, S.B is "0 more" and S.C is 0, so both statements after the broken one ran.
    EXPECT_EQ(Values(), "10 more0");
    EXPECT_EQ(messages.size(), 1u);
}

class Counter : public Component {
public:
    int Add(std::string name, float number, bool isDoubled) {
        last = name;
        return static_cast<int>(number) * (isDoubled ? 2 : 1);
    }
    bool Fail() { throw std::runtime_error("the ledger is lost"); }
    std::string last;
};

TEST_F(ArticyLuaManagerTest, ScriptsCallTheNewestTarget) {
    Counter& before = SceneObject::Create("Before").Add<Counter>();
    Counter& now = SceneObject::Create("Now").Add<Counter>();
    const std::size_t known = FunctionRegistry::LuaFunctions().size();
    for (Counter* counter : {&before, &now})
        FunctionRegistry::Register(counter, "Add", &Counter::Add);
    FunctionRegistry::Register(&now, "Fail", &Counter::Fail);

    // Arguments are converted to the parameter types: 7 arrives as the text "7", "2" as a number,
    // and true doubles it to 4.
    ArticyLuaHelper::Run("S.A = Add(7, \"2\", true)");
    EXPECT_EQ(Values(), "400");
    EXPECT_EQ(now.last, "7");
    EXPECT_EQ(before.last, "");
    // A name registered twice is listed twice, so two of Add and one of Fail make three.
    ASSERT_EQ(FunctionRegistry::LuaFunctions().size(), known + 3);
    EXPECT_EQ(FunctionRegistry::LuaFunctions()[known].parameterTypes,
              (std::vector<std::string>{"String", "Single", "Boolean"}));

    EXPECT_NE(DialogueState::RunReporting("Fail()").find("the ledger is lost"), std::string::npos);
    now.Object().Destroy();
    // The older counter still lives, but the call does not fall back to it.
    EXPECT_NE(DialogueState::RunReporting("Add()").find("is gone"), std::string::npos);
}
