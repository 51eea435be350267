#include "map/TokenStatusEffects.h"
#include "map/TokenManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/TurnData.h"
#include "narrative/records/map/TokenData.h"
#include "narrative/records/map/TokenStatusEffectData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "startup/GameFixture.h"

namespace {

// Told to the scripts as a story does it.
class TokenStatusEffectsTest : public GameFixture {
protected:
    void SetUp() override { StartInKastmoor(); }
    static TokenManager& Tokens() { return *Managers::Instance()->TokenManager(); }
    static std::vector<std::string> OnCapital() {
        return Tokens().GetTokenDataByTokenDataNameInDatabase("Capital")->TokenStatusEffects();
    }
    static int Progress() {
        return ArticyDataManager::Find<TokenStatusEffectData>("Bridge")->ProgressPercentage();
    }
    static int Gold() { return DialogueState::ReadVariable("Game.Gold").AsInt(); }
    static int ProgressInTurn(int turnNo) {
        Flow().GetCurrentTurn()->turnProperties.turnNo = turnNo;
        TokenStatusEffects::EvaluateScheduledProgresses();
        return Progress();
    }
};

using Names = std::vector<std::string>;

} // namespace

TEST_F(TokenStatusEffectsTest, AnAssignmentGoesOnWithTheTurnsAndLeavesWhenItIsDone) {
    ArticyLuaHelper::Run("AddTokenStatus(\"Capital\", \"Bridge\")");
    EXPECT_EQ(OnCapital(), Names()); // not before the fragment ends
    Flow().OnNextStoryFragmentEnd();
    EXPECT_EQ(OnCapital(), Names{"Bridge"});

    ArticyLuaHelper::Run("ScheduleProgress(\"Bridge\", 3)"); // in turn 1
    EXPECT_EQ(ProgressInTurn(0), 0);                         // one below 0 would have ended it for good
    EXPECT_EQ(ProgressInTurn(2), 33);
    ArticyLuaHelper::Run("DelayScheduledProgress(\"Bridge\", 1)");
    EXPECT_EQ(ProgressInTurn(3), 50);
    const int gold = Gold();
    EXPECT_EQ(ProgressInTurn(5), 100);
    EXPECT_EQ(Gold(), gold + 100);
    EXPECT_EQ(OnCapital(), Names());
    EXPECT_EQ(record->Errors(), Names());
}

TEST_F(TokenStatusEffectsTest, ConditionsAndDisablingTakeOffWhatTheyShould) {
    ArticyLuaHelper::Run("AddTokenStatusImmediately(\"Capital\", \"Bridge\")");
    TokenStatusEffects::EvaluateConditionalStatusEffectGroups();
    EXPECT_EQ(OnCapital(), (Names{"Bridge", "Rich"}));
    DialogueState::WriteVariable("Game.Gold", 1);
    TokenStatusEffects::EvaluateConditionalStatusEffectGroups();
    EXPECT_EQ(OnCapital(), Names{"Bridge"});

    ArticyLuaHelper::Run("AddTokenStatusImmediately(\"Capital\", \"Rich\")");
    Tokens().DisableToken("Capital");
    EXPECT_EQ(OnCapital(), Names{"Rich"}); // no assignment
}

TEST_F(TokenStatusEffectsTest, ProgressByScriptKeepsToItsRange) {
    const auto update = [](const std::string& value) {
        ArticyLuaHelper::Run("UpdateProgress(\"Bridge\", " + value + ")");
        Flow().OnNextStoryFragmentEnd();
        return Progress();
    };
    EXPECT_EQ(update("57.9"), 57);
    EXPECT_EQ(update("100.5"), 57);
    EXPECT_EQ(update("-1"), 57);
    EXPECT_EQ(update("100"), 100);
}
