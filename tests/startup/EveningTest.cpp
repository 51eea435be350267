#include "startup/GameFixture.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/DecisionData.h"
#include "platform/dialogue/DialogueState.h"

namespace {

class EveningTest : public GameFixture {
protected:
    void Play(const std::string& fragment) {
        const auto& offered = Flow().GetEnabledNotDoneStoryFragments();
        ASSERT_FALSE(offered.empty()) << "nothing is offered in place of " << fragment;
        ASSERT_EQ(offered[0]->nameInDatabase, fragment);
        PlayFragment(offered[0]);
        Step(20);
    }
    static std::string Variable(const std::string& name) {
        return DialogueState::ReadVariable(name).AsText();
    }
};

} // namespace

TEST_F(EveningTest, AStoryGoesOnTheNextDayWhereItStood) {
    const bool wasPlayed = RunApart([this] {
        Start();
        Saves().CreateNewCampaign("Spring");
        Step(3);
        Enter("Kastmoor", [] { Saves().LoadSaveFile(Saves().ActiveSaveFile()); });
        EXPECT_EQ(Flow().CurrentTurnNo(), 1);
        Play("Roofs");
        EXPECT_EQ(Flow().CurrentStepNo(), 2);
        Play("Audit");
        ASSERT_TRUE(EndTurnButton().IsShowing());
        EndTurnButton().OnContinueButtonClick();
        Wait(1.0);
        EXPECT_EQ(Flow().CurrentTurnNo(), 2);
        Saves().ManualSave("Before the dance");
        Step(3);
        EXPECT_EQ(record->Errors(), std::vector<std::string>());
        Quit();
    });
    ASSERT_TRUE(wasPlayed);

    Start();
    EXPECT_EQ(Saves().ActiveSaveFile()->saveData.campaignName, "Spring");
    Enter("Kastmoor", [] { Saves().LoadSaveFile(Saves().ActiveSaveFile()); });
    EXPECT_EQ(Flow().CurrentTurnNo(), 2);
    EXPECT_EQ(Flow().CurrentStepNo(), 1);
    EXPECT_EQ(Variable("Game.Gold"), "13"); // 10 - 3 + 1 + 5
    EXPECT_EQ(Variable("Game.Motto"), "Frugal, and \"proud\"");
    EXPECT_EQ(DialogueState::ReadField("Roofs", "IsDone").AsText(), "True");
    ASSERT_EQ(Flow().GetEnabledNotDoneStoryFragments().size(), 1u);
    EXPECT_EQ(Flow().GetEnabledNotDoneStoryFragments()[0]->nameInDatabase, "Dance");
    EXPECT_EQ(record->Errors(), std::vector<std::string>());
}
