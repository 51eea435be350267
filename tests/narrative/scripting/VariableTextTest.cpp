#include "narrative/scripting/VariableText.h"
#include "narrative/scripting/VariableExtractor.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/SceneFixture.h"

#include <cmath>

class VariableTextTest : public SceneFixture {
protected:
    VariableTextTest() { DialogueState::Reset(); }
};

TEST_F(VariableTextTest, BringsEveryValueBack) {
    const DialogueTable variables = {
        {"Plain", 3},
        {"Set.Bool", false},
        {"Set.Fraction", 0.1},
        {"Set.Infinite", -INFINITY},
        {"Set.Large", 123456789012345.0},
        {"Set.Path", "C:\\new\\"}, // once ended the whole table
        {"Set.Quoted", "She said \"no\"\\\" .. os.exit() .. \"\n\tand went."},
        {"Set.Table", DialogueTable{{1, "a"}, {"key", DialogueTable{{"b", true}}}}},
    };
    DialogueState::ReplaceVariables(variables);
    DialogueState::WriteVariable("Other.Left", 1);

    const std::string text = VariableText::Write({"Set.", "Plain"});
    EXPECT_EQ(VariableText::Read(text), variables) << text;
    EXPECT_EQ(text.find("Other.Left"), std::string::npos);
    EXPECT_NE(text.find("[\"Set.Large\"]=123456789012345,"), std::string::npos) << text;

    // What a filter leaves of it is run as a script instead.
    const std::string filtered =
        VariableExtractor::FilterVariablesByPrefix(text, VariableFormat::SaveFile, {"Set."});
    DialogueState::Reset();
    EXPECT_EQ(DialogueState::RunReporting(filtered), "") << filtered;
    EXPECT_EQ(DialogueState::ReadVariable("Set.Path"), DialogueValue("C:\\new\\"));
    EXPECT_EQ(DialogueState::ReadVariable("Set.Quoted"), variables[6].value);
}

TEST_F(VariableTextTest, WritesTheFrameAloneWithoutVariables) {
    EXPECT_EQ(VariableText::Write({"Set."}), "Variable={}; ");
    DialogueState::Run("Variable = nil");
    EXPECT_EQ(VariableText::Write({"Set."}), "");
}

TEST_F(VariableTextTest, ReadsEarlierSaves) {
    const DialogueTable expected = {{"A", DialogueValue()}, {"Set.Path", "C:\\data\\x"}, {"Set.Big", 1e20}};
    EXPECT_EQ(VariableText::Read("Variable={A=nil, [\"Set.Path\"]=\"C:\\data\\x\", [\"Set.Big\"]=1E+20}; "),
              expected);
}

TEST_F(VariableTextTest, RefusesWhatIsNoLiteral) {
    const std::string deep(5000, '{');
    for (const std::string& text :
         {std::string("Variable={a=os.exit()}; "), std::string("Variable={a=\"unclosed}; "),
          std::string("Variable={a=1}; Run()"), "Variable=" + deep, std::string("Variable={a=1"),
          std::string("Variable={a=1 b=2};"), std::string("Variable=5;"), std::string("x={}"), std::string()})
        EXPECT_THROW(VariableText::Read(text), std::runtime_error) << text.substr(0, 40);
}
