#include "ui/story/opening/CarriedChoices.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "saves/SaveFile.h"
#include "ui/story/FragmentsFixture.h"

namespace {

using CarriedChoicesTest = FragmentsFixture;

SaveFile Finished(const std::string& variables) {
    SaveData save;
    save.currentStoryPack = "StoryPack_Main";
    save.variables = variables;
    return SaveFile("", "", save);
}

} // namespace

TEST_F(CarriedChoicesTest, OnlyTheStorysOwnVariablesAreTakenOver) {
    Tell(R"xml(<variables set="BaseGameEnd"> <text name="Title"/> </variables>)xml");
    const SaveFile save =
        Finished(R"(Variable={["BaseGameEnd.Title"]="The one, with the pen", ["Game.Gold"]=99};)");
    CarriedChoices::Apply(CarriedChoices::Read(save));
    EXPECT_EQ(Value("BaseGameEnd.Title"), "The one, with the pen");
    EXPECT_EQ(Value("Game.Gold"), "4");
}

// A save's text once ran as a script.
TEST_F(CarriedChoicesTest, AScriptAmongTheVariablesIsRefused) {
    Tell("");
    const SaveFile save =
        Finished(R"(Variable={["BaseGameEnd.Title"]=(function() Variable["Game.Gold"]=99 end)()};)");
    EXPECT_ANY_THROW(CarriedChoices::Read(save));
    EXPECT_EQ(Value("Game.Gold"), "4");
}
