#include "core/settings/BuildConfiguration.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/BillData.h"
#include "narrative/records/flow/DecisionData.h"
#include "narrative/records/flow/ReportData.h"
#include "narrative/records/flow/TurnData.h"
#include "narrative/records/flow/WarFragmentData.h"
#include "narrative/records/hud/HUDPanelData.h"
#include "narrative/records/hud/HUDStatData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "online/services/AnalyticsManager.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/FrameLoop.h"
#include "startup/GameFixture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/HUDPanel.h"
#include "war/operations/WarFlowManager.h"

#include <algorithm>

namespace {

class EndingAnalytics : public AnalyticsManager {
public:
    void GameEndAnalyticsEvents() override { ++endings; }

    int endings = 0;
};

class GameFlowManagerTest : public GameFixture {
protected:
    void SetUp() override { StartInKastmoor(); }
    static Ref<StoryFragmentData> Offered() { return Flow().GetEnabledNotDoneStoryFragments().at(0); }
    void PlayAll(int fragments) {
        for (int i = 0; i < fragments; ++i) {
            PlayFragment(Offered());
            Step(20);
        }
    }
    bool IsTurnSaved() const {
        return std::ranges::any_of(SaveFileNames(),
                                   [](const std::string& name) { return name.starts_with("TurnSave"); });
    }
    static int Gold() { return DialogueState::ReadVariable("Game.Gold").AsInt(); }
    static void AtItsEnd(const Ref<StoryFragmentData>& fragment, const std::string& instruction) {
        fragment->storyFragmentProperties.onStoryFragmentEndInstruction = instruction;
    }
};

} // namespace

// An operation may have several events in a row: none but the last one lets the war go on.
TEST_F(GameFlowManagerTest, AWarWaitsForAllItsEventsAndTheStoryForTheWar) {
    WarFlowManager& war = SceneObject::Create("War").Add<WarFlowManager>();
    war.SetIsWarFlowPaused(true);
    Managers::Instance()->Initialize();
    int changes = 0;
    const Ref<RunningPart> operation = MakeShared<RunningPart>(MakeShared<WarFragmentData>());
    const Ref<RunningPart> storm = MakeShared<RunningPart>(Offered());
    const Ref<RunningPart> mutiny = MakeShared<RunningPart>();
    for (const Ref<RunningPart>& part : {operation, storm, mutiny})
        Flow().OnStoryFragmentStart(part);
    Flow().RegisterToOnNextStoryFragmentEnd([&] { ++changes; });

    Flow().FinishStoryFragment(mutiny);
    Step(10);
    EXPECT_TRUE(war.IsWarFlowPaused());
    Flow().FinishStoryFragment(storm);
    Step(10);
    EXPECT_FALSE(war.IsWarFlowPaused());
    EXPECT_EQ(changes, 0);
    EXPECT_TRUE(Flow().IsStoryFragmentActive());
    EXPECT_EQ(Flow().CurrentStepNo(), 1);

    Flow().FinishStoryFragment(operation);
    Step(1);
    EXPECT_EQ(Flow().CurrentStepNo(), 2);
    EXPECT_EQ(changes, 0);
    Step(1);
    EXPECT_EQ(changes, 1);
    EXPECT_FALSE(Flow().IsStoryFragmentActive());
    Step(20);
    EXPECT_EQ(changes, 1);
}

// A change may ask for another one, and one that fails must not keep the rest from happening.
TEST_F(GameFlowManagerTest, ChangesMayFailAndBringOthers) {
    int changes = 0;
    Flow().RegisterToOnNextStoryFragmentEnd([] { throw std::runtime_error("as planned"); });
    Flow().RegisterToOnNextStoryFragmentEnd(
        [&] { Flow().RegisterToOnNextStoryFragmentEnd([&] { ++changes; }); });
    Flow().OnNextStoryFragmentEnd();
    EXPECT_EQ(changes, 0);
    Flow().OnNextStoryFragmentEnd();
    Flow().OnNextStoryFragmentEnd();
    EXPECT_EQ(changes, 1);
}

// Ending the turn can undo the condition of the one that its button promises.
TEST_F(GameFlowManagerTest, WithoutANextTurnTheOldOneGoesOn) {
    DialogueState::WriteVariable("Game.Taxes", 50);
    PlayAll(2);
    ASSERT_TRUE(EndTurnButton().IsShowing());
    const int before = Gold();
    EndTurnButton().OnContinueButtonClick();
    Wait(2.0);
    EXPECT_EQ(Flow().CurrentTurnNo(), 1);
    EXPECT_EQ(Flow().CurrentStepNo(), 2);
    EXPECT_EQ(Gold(), before);
    ASSERT_TRUE(EndTurnButton().IsShowing());

    DialogueState::WriteVariable("Game.Gold", 60);
    EndTurnButton().OnContinueButtonClick();
    Wait(2.0);
    EXPECT_EQ(Flow().CurrentTurnNo(), 2);
    EXPECT_EQ(Offered()->nameInDatabase, "Dance");
}

// It went on where it had stood: the next scene reads the saves anew.
TEST_F(GameFlowManagerTest, ForDevelopersTheButtonBeginsTheStoryAnew) {
    PlayAll(2);
    bool& isSet = BuildConfiguration::Instance()->debugSettings.endTurnButtonReloadsScene;
    isSet = true;
    EndTurnButton().OnContinueButtonClick();
    isSet = false;
    WaitUntilReady();
    EXPECT_EQ(Flow().CurrentStepNo(), 1);
    EXPECT_EQ(Offered()->nameInDatabase, "Roofs");
    EXPECT_EQ(Gold(), 10);
    EXPECT_EQ(Saves().ActiveSaveFile()->saveData.campaignName, "Spring");
}

// A save between the two turns would have one half of the new one and lose the other.
TEST_F(GameFlowManagerTest, ATurnEndsOnceItsLastFragmentIsSaved) {
    PlayAll(1);
    PlayFragment(Offered());
    Step(2);
    EndTurnButton().OnContinueButtonClick();
    Step(18);
    const auto& saves = Saves().AllSaveFiles();
    const auto autosave = std::find_if(saves.begin(), saves.end(), [](const Ref<SaveFile>& save) {
        return save->saveData.saveFileType == SaveFileType::Autosave;
    });
    ASSERT_NE(autosave, saves.end());
    EXPECT_EQ((*autosave)->saveData.turnNo, 1);
    EXPECT_EQ(Flow().CurrentTurnNo(), 2);
}

// Whoever leaves right after that save has no other.
TEST_F(GameFlowManagerTest, WhatWaitsAtAFragmentsEndIsSavedWithIt) {
    AtItsEnd(Offered(), "Wait(1); Game.Gold += 100");
    PlayFragment(Offered());
    Wait(2.0);
    DialogueState::WriteVariable("Game.Gold", 0);
    Saves().LoadSaveFile(Saves().ActiveSaveFile());
    EXPECT_EQ(Gold(), 111);
}

// Once the turn has changed, nobody can play it any more.
TEST_F(GameFlowManagerTest, WhatIsOfferedLateHoldsTheTurn) {
    PlayAll(1);
    AtItsEnd(Offered(), "Wait(1); EnableDecision(\"Dance\")");
    PlayFragment(Offered());
    Step(5);
    EndTurnButton().OnContinueButtonClick();
    Wait(3.0);
    EXPECT_EQ(Flow().CurrentTurnNo(), 1);
    EXPECT_EQ(Offered()->nameInDatabase, "Dance");
    EXPECT_FALSE(EndTurnButton().IsShowing());
}

// The step once ended with the operation, and took along what the result had to offer.
TEST_F(GameFlowManagerTest, AStepWaitsForTheResultsOfOperationsThatItsEndOvertakes) {
    ArticyLuaHelper::Run("EnableWarFragment(\"Raid_2\"); EnableWarFragment(\"Siege_2\")");
    AtItsEnd(Offered(), "Game.Gold = 30"); // ends the siege, and that the raid
    PlayFragment(Offered());
    Step(20);
    EXPECT_TRUE(Flow().GetEnabledNotDoneStoryFragments().empty());
    EXPECT_EQ(Flow().CurrentStepNo(), 1);
    Wait(2.0);
    EXPECT_EQ(Flow().CurrentStepNo(), 1);
    EXPECT_EQ(Offered()->nameInDatabase, "Dance");
    PlayAll(1);
    EXPECT_EQ(Flow().CurrentStepNo(), 2);
}

// No part of the story has to follow in which the rest would count, and a save may.
TEST_F(GameFlowManagerTest, AStepThatBeginsLateBeginsWhole) {
    int changes = 0;
    Flow().onStepEnd.Add(&Flow(), [&] { Flow().RegisterToOnNextStoryFragmentEnd([&] { ++changes; }); });
    Offered()->SetIsDone(true);
    ArticyLuaHelper::Run("Wait(1)");
    Flow().EvaluateCurrentStep();
    EXPECT_EQ(Flow().CurrentStepNo(), 1);
    Wait(2.0);
    EXPECT_EQ(Flow().CurrentStepNo(), 2);
    EXPECT_EQ(changes, 1);
}

// A part of the story that is saved while it runs never comes back.
TEST_F(GameFlowManagerTest, NothingIsSavedWhileAFragmentRuns) {
    const std::vector<std::string> before = SaveFileNames();
    const Ref<RunningPart> part = MakeShared<RunningPart>(Offered());
    Flow().OnStoryFragmentStart(part);
    Saves().ManualSave("In the middle");
    Step(30);
    EXPECT_EQ(SaveFileNames(), before);
    Flow().FinishStoryFragment(part);
    Step(30);
    EXPECT_EQ(SaveFileNames().size(), before.size() + 1);
}

// It happens once: a turn that is loaded doesn't begin with it again.
TEST_F(GameFlowManagerTest, ATurnIsSavedAfterWhatItBeginsWith) {
    PlayAll(2);
    EndTurnButton().OnContinueButtonClick();
    const Ref<RunningPart> speech = MakeShared<RunningPart>();
    Flow().OnStoryFragmentStart(speech);
    Wait(2.0);
    EXPECT_FALSE(IsTurnSaved());
    Flow().FinishStoryFragment(speech);
    Wait(1.0);
    EXPECT_TRUE(IsTurnSaved());
}

// The old turn was there again where the window had been closed over the title of the new one.
TEST_F(GameFlowManagerTest, WhoeverEndsATurnAndLeavesHasEndedIt) {
    PlayAll(2);
    EndTurnButton().OnContinueButtonClick();
    FrameLoop::Quit();
    for (int frame = 0; frame < 600 && !FrameLoop::IsQuitting(); ++frame)
        Step();
    EXPECT_TRUE(FrameLoop::IsQuitting());
    EXPECT_TRUE(IsTurnSaved());
}

// Nobody may be there to press again: the system ends programs, too.
TEST_F(GameFlowManagerTest, AStoryThatWaitsDoesntKeepTheProgramRunning) {
    ArticyLuaHelper::Run("Wait(1000)");
    FrameLoop::Quit();
    Wait(5.0);
    FrameLoop::Quit(); // whoever is impatient loses nothing by it
    EXPECT_FALSE(FrameLoop::IsQuitting());
    Wait(5.0);
    EXPECT_TRUE(FrameLoop::IsQuitting());
}

// Where nothing is left to play, the button is the only way on.
TEST_F(GameFlowManagerTest, ATurnThatOffersNothingMoreCanBeEnded) {
    PlayAll(2);
    Flow().SetCurrentTurnNo(0); // the same turn follows, and all of it is done
    EndTurnButton().OnContinueButtonClick();
    Wait(2.0);
    EXPECT_EQ(Flow().CurrentTurnNo(), 1);
    EXPECT_TRUE(EndTurnButton().IsShowing());
}

// A history gets its latest point as the fragment ends, which must reach the same save. It is what the bar
// shows: one had a number beyond the limits.
TEST_F(GameFlowManagerTest, WhatAFragmentChangesIsSavedWithItsHistory) {
    SceneFile::Build("panels/HUD Bar.xml").Awaken();
    Panels::Instance()->Initialize();
    HUDStatProperties& treasury = ArticyDataManager::Find<HUDStatData>("Treasury")->hudStatProperties;
    treasury.hasMaxValue = true;
    treasury.maxValue = 10;
    Panels::Instance()->HUDPanel()->Setup(ArticyDataManager::HUDPanelData().front());
    AtItsEnd(Offered(), "Wait(1)"); // and the next step, which waits for it, brings gold
    PlayAll(1);
    Wait(2.0);
    const std::string history = DialogueState::ReadVariable("Game.GoldSoFar").AsText();
    EXPECT_EQ(history, "10");
    DialogueState::WriteVariable("Game.GoldSoFar", "");
    Saves().LoadSaveFile(Saves().ActiveSaveFile());
    EXPECT_EQ(DialogueState::ReadVariable("Game.GoldSoFar").AsText(), history);
}

// Whoever closes the window over its end goes on with that, and not with the last part.
TEST_F(GameFlowManagerTest, TheStoryEndsOnceAndItsLastPartIsSaved) {
    const EndingAnalytics& analytics = SceneObject::Create("Analytics").Add<EndingAnalytics>();
    SceneFile::Build("panels/Prologue.xml").Awaken();
    Managers::Instance()->Initialize();
    Panels::Instance()->Initialize();
    PlayAll(2);
    EndTurnButton().OnContinueButtonClick();
    Wait(2.0);
    Saves().CreateCheckpoint();
    PlayFragment(Offered());
    Step(2);
    Flow().EvaluateCurrentStep(); // as scripts and panels do
    Wait(2.0);
    EXPECT_EQ(analytics.endings, 1);
    EXPECT_FALSE(Saves().HasCheckpoint());
    Enter("Kastmoor");
    EXPECT_TRUE(Flow().GetEnabledNotDoneStoryFragments().empty());
}

TEST_F(GameFlowManagerTest, ScriptsOfferFragmentsInTheCurrentStep) {
    // The step has "Roofs" already: it was offered twice.
    DialogueState::Run("EnableBill('Audit'); EnableDecision('Roofs'); EnableDecision('No such thing')");
    Flow().EvaluateCurrentStep();
    ASSERT_EQ(Flow().GetEnabledNotDoneStoryFragments().size(), 2u);
    EXPECT_EQ(Flow().GetEnabledNotDoneStoryFragments()[1]->nameInDatabase, "Audit");

    // It stays so in the next scene.
    Saves().Autosave();
    Step(2);
    Enter("Kastmoor");
    EXPECT_EQ(Flow().GetEnabledNotDoneStoryFragments().size(), 2u);
}

// It waited for the next load, and was gone with the turn of whoever played on.
TEST_F(GameFlowManagerTest, AReportThatAFragmentSwitchesOnWaitsAtItsPlace) {
    EXPECT_TRUE(Flow().GetAvailableReportData().empty());
    AtItsEnd(Offered(), "EnableReport('Frost')");
    PlayAll(1);
    ASSERT_EQ(Flow().GetAvailableReportData().size(), 1u);
    EXPECT_EQ(Flow().GetAvailableReportData()[0]->nameInDatabase, "Frost");
}

// A turn may begin on a condition that it ends itself: a load must not ask for it again.
TEST_F(GameFlowManagerTest, ALoadGoesOnInTheTurnThatWasPlayed) {
    PlayAll(2);
    EndTurnButton().OnContinueButtonClick();
    Wait(1.0);
    for (const int gold : {70, 200}) {
        DialogueState::WriteVariable("Game.Gold", gold);
        Saves().Autosave();
        Step(3);
        Enter("Kastmoor");
        EXPECT_EQ(Flow().CurrentTurnNo(), 2);
        ASSERT_TRUE(Flow().GetCurrentTurn()) << gold;
        EXPECT_EQ(Flow().GetCurrentTurn()->nameInDatabase, "Second Turn") << gold;
        EXPECT_EQ(Offered()->nameInDatabase, "Dance");
    }
}
