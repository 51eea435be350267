/*
 * Checks how variables are picked out of text without running it, in two formats: a save, which is
 * one Lua table, and a record of statements. One test reads single values, the other cuts the text
 * down to the variables whose names begin with a prefix.
 */
#include "narrative/scripting/VariableExtractor.h"
#include "platform/scene/SceneFixture.h"

using VariableExtractorTest = SceneFixture;

TEST_F(VariableExtractorTest, FindsValues) {
    const std::string save =
        "Variable={[\"BaseGame.Democratic\"]=3, [\"Other.Note\"]=\"a, b\", [\"S.Done\"]=True, "
        "[\"S.Share\"]=2.5}; ";
    // The first argument only settles the type to read; its value is not used.
    const auto fromSave = [&]<typename T>(T, const char* key) {
        return VariableExtractor::GetValue<T>(save, key, VariableFormat::SaveFile);
    };
    EXPECT_EQ(fromSave(0, "BaseGame.Democratic"), 3);
    EXPECT_EQ(fromSave(std::string(), "Other.Note"), "\"a");
    EXPECT_EQ(fromSave(false, "S.Done"), true);
    EXPECT_EQ(fromSave(0.0f, "S.Share"), 2.5f);
    // A key has to match the whole name. One that is not found gives 0 without a message, unlike a
    // value that does not fit its type.
    EXPECT_EQ(fromSave(0, "Democratic"), 0);
    EXPECT_EQ(fromSave(0, ""), 0);
    EXPECT_TRUE(messages.empty());
    EXPECT_EQ(fromSave(0, "S.Share"), 0);
    ASSERT_EQ(messages.size(), 1u);
    EXPECT_EQ(messages[0], "Failed to convert value '2.5' to type Int32 for key 'S.Share'");

    // The 9 stands in a comment and the 1 belongs to a longer name. Of the two real assignments
    // the later one counts, with or without blanks around "=".
    const std::string record =
        "// BaseGame.Democratic = 9\nXBaseGame.Democratic = 1; BaseGame.Democratic = 2\r\n"
        "Wait(1); BaseGame.Democratic=3;";
    EXPECT_EQ(VariableExtractor::GetValue<int>(record, "BaseGame.Democratic", VariableFormat::Articy), 3);
}

TEST_F(VariableExtractorTest, FiltersByPrefix) {
    struct Case {
        VariableFormat format;
        const char* text;
        const char* prefix;
        const char* expected;
    };
    const char* const save =
        " Variable={[\"BaseGame.A\"]=3, [\"Other.Note\"]=\"a\\\\\", [\"BaseGameSetup.B\"]=true, "
        "bare=1, [\"Set.T\"]={a=1, b={2}}}; ";
    const char* const record =
        "// Archetype\nBaseGame.Democratic = 3; BaseGame.Capitalist = 1;\nOther.Flag = true; Wait(1)";
    // The prefix is compared as plain text, so "BaseGame" also takes BaseGameSetup and "BaseGame."
    // does not. Nested tables stay whole, and a text without the Variable table comes back
    // trimmed. In a record, comments and calls such as Wait stay whatever the prefix; just
    // assignments to other variables go.
    const Case cases[] = {
        {VariableFormat::SaveFile, save, "BaseGame",
         "Variable[\"BaseGame.A\"]=3; Variable[\"BaseGameSetup.B\"]=true"},
        {VariableFormat::SaveFile, save, "BaseGame.", "Variable[\"BaseGame.A\"]=3"},
        {VariableFormat::SaveFile, save, "Other", "Variable[\"Other.Note\"]=\"a\\\\\""},
        {VariableFormat::SaveFile, save, "Set", "Variable[\"Set.T\"]={a=1, b={2}}"},
        {VariableFormat::SaveFile, save, "None", ""},
        {VariableFormat::SaveFile, " x={} ", "None", "x={}"},
        {VariableFormat::Articy, record, "BaseGame.",
         "// Archetype\nBaseGame.Democratic = 3; BaseGame.Capitalist = 1\nWait(1);"},
    };
    for (const Case& each : cases)
        EXPECT_EQ(VariableExtractor::FilterVariablesByPrefix(each.text, each.format, {each.prefix}),
                  each.expected);
    // No prefixes at all means no filter: the text comes back as it was, outer blanks included.
    EXPECT_EQ(VariableExtractor::FilterVariablesByPrefix(save, VariableFormat::SaveFile, {}), save);
}
