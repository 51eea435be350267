/*
 * Checks how the short syntax of the narrative becomes Lua, and how conditions are answered from
 * it. Each test starts with the same four variables in DialogueState, since a name is turned into
 * a table element only if such a variable is known. Conversion is compared as text, whereas
 * conditions really run. The last two tests ask the same condition twice, because the helper keeps
 * what it has converted and must neither miss a new variable nor swallow an error.
 */
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/SceneFixture.h"

class ArticyLuaHelperTest : public SceneFixture {
protected:
    ArticyLuaHelperTest() {
        DialogueState::Reset();
        // The names overlap on purpose: Democratic begins DemocraticLimit, and BaseGame begins
        // BaseGameSetup. A replacement that does not look for the end of a name would spoil the
        // longer ones.
        DialogueState::WriteVariable("BaseGame.Democratic", 3);
        DialogueState::WriteVariable("BaseGame.DemocraticLimit", 9);
        DialogueState::WriteVariable("BaseGame.Capitalist", 10);
        DialogueState::WriteVariable("BaseGameSetup.IsStoryPackCompleted", false);
    }
};

// {D}, {L}, {C} and {S} stand for the four variables: by name, or as elements of Lua's table.
static std::string Spell(std::string text, bool isLua) {
    // Each sign is three characters long, as the replacement below counts on. The search starts
    // from the front every time and still ends, because no name contains a sign.
    for (const auto& [letter, name] : {std::pair("{D}", "BaseGame.Democratic"),
                                       {"{L}", "BaseGame.DemocraticLimit"},
                                       {"{C}", "BaseGame.Capitalist"},
                                       {"{S}", "BaseGameSetup.IsStoryPackCompleted"}})
        for (std::size_t at = text.find(letter); at != std::string::npos; at = text.find(letter))
            text.replace(at, 3, isLua ? "Variable[\"" + std::string(name) + "\"]" : name);
    return text;
}

TEST_F(ArticyLuaHelperTest, ConvertsNarrativeSyntax) {
    // Blanks matter on both sides. "&&" becomes " and " between the blanks already there, hence
    // two on each side, and "+=" is rewritten only after a blank. Each ";" ends a line, and a last
    // one goes unless a blank follows it. Brackets keep a subtraction whole: with 10 and 3, "{C}
    // -= {D} + 1" has to give 10 - (3 + 1) = 6, and without them it would give 8.
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},
        {"{D} > 2", "{D} > 2"},
        {"{D} >= 3 && {S} == true", "{D} >= 3  and  {S} == true"},
        {"{D} < 2 || {C} != 0", "{D} < 2  or  {C} ~= 0"},
        {"!{S}", "false == {S}"},
        {"{D}++", "{D} = {D} + 1"},
        {"{D} --", "{D} = {D} - 1"},
        {"{C} += 2", "{C} = {C} + 2"},
        {"{C}+=2", "{C}+=2"},
        {"{C} +=2", "{C} = {C} + 2"},
        {"{D} = 1; {C} -= 1", "{D} = 1;\n{C} = {C} - 1"},
        {"{D} = 1;", "{D} = 1"},
        {"{D} = 1; ", "{D} = 1;\n"},
        {"{D} = 1;;{C} = 2", "{D} = 1;\n{C} = 2"},
        {"random(1, 3) > 2 // roll", "math.random(1, 3) > 2 -- roll"},
        {"random (1, 6) + math.random(2)", "math.random(1, 6) + math.random(2)"},
        {"{L} > {D}", "{L} > {D}"},
        {"MyBaseGame.Democratic + BaseGame.Democratic_", "MyBaseGame.Democratic + BaseGame.Democratic_"},
        // Quoted texts stay as they are, and the blanks beside them go.
        {"\"BaseGame.Democratic\" == Name", "\"BaseGame.Democratic\"== Name"},
        {"Say(\"a \\\" b\", \"c\") && {S}", "Say(\"a \\\" b\",\"c\")  and  {S}"},
        // A comment keeps its line to itself, or the next change would be lost.
        {"{D} += 1 // one\n{C} += 2", "{D} = {D} + 1 -- one\n{C} = {C} + 2"},
        {"{D} // now\n= 2", "{D} -- now\n= 2"},
        {"{D} = 1 // the \"old\" one\n{C} = 2", "{D} = 1 -- the \"old\" one\n{C} = 2"},
        {"{D} +=\n1", "{D} = {D} + 1"},
        // Everything on the right is taken away.
        {"{C} -= {D} + 1", "{C} = {C} - ({D} + 1)"},
        {"{C} -= {D} - 1 // less", "{C} = {C} - ({D} - 1) -- less"},
        {"{C} -= {D} * 2", "{C} = {C} - {D} * 2"},
        {"{C} -= -1", "{C} = {C} - -1"},
        {"{C} -= Count({D} + 1)", "{C} = {C} - Count({D} + 1)"},
        {"{C} -= 1 + Count(\"a\")", "{C} = {C} - 1 + Count(\"a\")"},
        {"if {S} then {C} -= {D} + 1 end", "if {S} then {C} = {C} - ({D} + 1) end"},
        {"{C}  -= 2", "{C}  = {C} - 2"},
    };
    for (const auto& [narrative, lua] : cases) {
        // Both sides come from one pattern, so a row differs only in what the conversion itself
        // does.
        const std::string source = Spell(narrative, false);
        EXPECT_EQ(ArticyLuaHelper::ConvertExpression(source), Spell(lua, true)) << source;
    }
}

TEST_F(ArticyLuaHelperTest, LeavesLuaAlone) {
    // A text that already uses the Variable table passes unchanged as a whole, even the "++" and
    // the trailing blank that would be converted elsewhere.
    for (const std::string text :
         {"Variable[\"BaseGame.Democratic\"] = 5; BaseGame.Capitalist++", "Variable={a=1}; "})
        EXPECT_EQ(ArticyLuaHelper::ConvertExpression(text), text);
}

TEST_F(ArticyLuaHelperTest, TestsConditions) {
    // No condition counts as met, and so does a text that says true in any mixture of capitals.
    // One closing ";" is allowed, but two statements are no condition, and a name that nobody
    // knows gives false.
    const std::pair<const char*, bool> cases[] = {
        {"", true},
        {" \n ", true},
        {"BaseGame.Democratic == 3", true},
        {"BaseGame.Democratic == 3;", true},
        {"!BaseGameSetup.IsStoryPackCompleted", true},
        {"\"tRuE\"", true},
        {"BaseGame.Democratic", false}, // a number is no answer
        {"!(BaseGame.Democratic == 4)", false},
        {"BaseGame.Democratic == 3; BaseGame.Democratic == 3", false},
        {"Nobody.Knows == 3", false},
    };
    for (const auto& [condition, holds] : cases)
        EXPECT_EQ(ArticyLuaHelper::IsTrue(condition), holds) << condition;
}

// What a text became is kept, and once outlived the birth of the variable that it asks for.
TEST_F(ArticyLuaHelperTest, SeesVariablesBornInPlay) {
    EXPECT_FALSE(ArticyLuaHelper::IsTrue("War.Won == 1"));
    DialogueState::Run("Variable[\"War.Won\"] = 1");
    EXPECT_TRUE(ArticyLuaHelper::IsTrue("War.Won == 1"));

    EXPECT_FALSE(ArticyLuaHelper::IsTrue("War.Lost == 1"));
    // This replaces the whole table, where the case above sets one element; both ways of making a
    // variable have to be noticed.
    DialogueState::Run("Variable = {[\"War.Lost\"] = 1}");
    EXPECT_TRUE(ArticyLuaHelper::IsTrue("War.Lost == 1"));
}

// What is kept of a condition must not keep its mistake quiet the next time.
TEST_F(ArticyLuaHelperTest, TellsAMistakeEachTime) {
    // The first cannot be parsed, while the second parses and fails when it runs, as Nobody is nil
    // in Lua. The two take different ways to their message.
    for (const char* condition : {"BaseGame.Democratic >", "Nobody.Knows == 3"}) {
        messages.clear();
        EXPECT_FALSE(ArticyLuaHelper::IsTrue(condition));
        EXPECT_FALSE(ArticyLuaHelper::IsTrue(condition));
        ASSERT_EQ(messages.size(), 2u) << condition;
        EXPECT_EQ(messages[0], messages[1]);
    }
}
