#include "core/settings/LocalPlayerSettings.h"
#include "narrative/records/flow/ReportData.h"
#include "narrative/records/flow/TurnData.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/input/Input.h"
#include "platform/ui/Selection.h"
#include "support/Reachable.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/saves/CampaignLoader.h"
#include "ui/story/OpeningFixture.h"
#include "ui/story/PrologueEpiloguePanel.h"
#include "ui/story/ResponseButtonHandler.h"

#include <algorithm>

namespace {

class PrologueTest : public OpeningFixture {
protected:
    static constexpr double quoteSeconds = 16.0;

    void SetUp() override { BeginCampaign("Spring"); }
    void Continue() {
        Quit();
        Start();
        EnterStory();
        Wait(6.0);
    }
    static PrologueEpiloguePanel& Panel() { return *Panels::Instance()->PrologueEpiloguePanel(); }
};

} // namespace

TEST_F(PrologueTest, TellsOneTextAtATimeAndLeadsToTheFirstTurn) {
    int finished = 0;
    Panel().RegisterToOnPrologueFinished([&] { ++finished; });
    for (int frame = 0; frame < 1200 && !ScreenReader::Shows("Its reader"); ++frame)
        Step();
    Expect("A short story.");
    Wait(quoteSeconds);
    EXPECT_FALSE(ScreenReader::Shows("A short story."));
    Expect("Place of birth. There is a pen.");
    Expect("Box one");
    EXPECT_FALSE(ScreenReader::Shows("You learn to read."));

    Press("Tamsk.");
    Expect("Nobody is from Tamsk.");
    Expect("1908"); // the header's empty part leaves it
    Expect("Box two");
    Expect("You learn to read.");
    EXPECT_FALSE(ScreenReader::Shows("Place of birth"));

    Press("So they say.");
    EXPECT_FALSE(Panel().IsShowing());
    EXPECT_EQ(finished, 1);
    Expect("Game.Turns", "1");
    EXPECT_FALSE(LocalPlayerSettings::HasKey("LastPrologueDialogueFragment"));
}

// A ruled line stands above them: it was framed, and nobody saw where he was.
TEST_F(PrologueTest, ArrowsLeadFromAnswerToAnswer) {
    Wait(quoteSeconds);
    const SceneObject& answers =
        *Panel().Object().GetInChildren<ResponseButtonHandler>().front()->Object().Parent();
    for (int i = 0; i < 4; ++i) {
        ResponseButtonHandler::SelectNext(answers, true);
        ASSERT_TRUE(Selection::Current());
        EXPECT_TRUE(Selection::Current()->Get<ResponseButtonHandler>());
    }
}

// The first answer is framed late, and what was pressed before didn't count: all were answered unread.
TEST_F(PrologueTest, WhoeverPressesOnAnswersOneQuestion) {
    Wait(quoteSeconds);
    const auto press = [this](Control key) {
        Input::Press(key);
        Step();
        Input::Release(key);
        Wait(0.2);
    };
    press(Control::DownArrow);
    for (int count = 0; count < 20; ++count)
        press(Control::Enter);
    Expect("Box two");
    EXPECT_TRUE(Panel().IsShowing());
}

// The script of the answer finishes the prologue, and so does the end of the conversation that it stops.
TEST_F(PrologueTest, FinishesOnceForEachSetUp) {
    int finished = 0;
    Panel().RegisterToOnPrologueFinished([&] { ++finished; });
    Wait(quoteSeconds);
    Press("Qoll.");
    Press("I am.");
    Panel().Finish();
    Wait(3.0);
    EXPECT_EQ(finished, 1);
    Expect("Game.Turns", "1");
}

// Each resume once added the promises again, and moved the timeline on.
TEST_F(PrologueTest, GoesOnAnotherDayWhereItWasLeft) {
    Wait(quoteSeconds);
    Press("Tamsk.");
    for (int day = 0; day < 3; ++day) {
        Continue();
        EXPECT_FALSE(ScreenReader::Shows("A short story."));
        Expect("Nobody is from Tamsk.");
        Expect("1908");
        Expect("Box two");
        Expect("Game.Promises", "1");
        Expect("You learn to read.");
        EXPECT_FALSE(ScreenReader::Shows("You forget it."));
        EXPECT_EQ(LocalPlayerSettings::GetString("LastPrologueBackgroundImage"), "strike");
    }
    Press("So they say.");
    Expect("Game.Promises", "2");
    Continue();
    EXPECT_FALSE(Panel().IsShowing());
    Expect("Game.Promises", "2");
}

// It was asked again, and counted twice.
TEST_F(PrologueTest, TheLastAnswerCountsOnceAlsoWhenTheWindowIsClosedRightAfterIt) {
    Wait(quoteSeconds);
    Press("Tamsk.");
    Press("So they say.", 0.5);
    Continue();
    Expect("Nobody is from Tamsk.");
    Expect("Game.Promises", "1");
    Press("So they say.");
    Expect("Game.Promises", "2");
}

TEST_F(PrologueTest, LeadsToTheFirstTurnAlsoWhenSkipped) {
    DialogueState::WriteVariable("Game.IsPrologueSkipped", true);
    Saves().Autosave();
    Step(5);
    LocalPlayerSettings::DeleteAll();
    Continue();
    Wait(5.0);
    EXPECT_FALSE(Panel().IsShowing());
    Expect("Game.Turns", "1");
    Expect("Game.IsPrologueDone", "True");
    Expect("The photograph");
}

// Who left before the first conversation had ended was photographed again.
TEST_F(PrologueTest, ThePhotographAfterItIsSavedAtOnce) {
    DialogueState::WriteVariable("Game.IsPrologueSkipped", true);
    Saves().Autosave();
    Step(5);
    Continue();
    Wait(5.0);
    DialogueState::WriteVariable("Game.Hair", 2);
    Press("Done");
    Press("Yes");
    Continue();
    Wait(5.0);
    Expect("Game.Hair", "2");
    EXPECT_FALSE(ScreenReader::Shows("The photograph"));
}

// What the turn begins with lies beneath it, and the game is saved only after that.
TEST_F(PrologueTest, ThePhotographAfterItLeavesTheScreenToAConversation) {
    Flow().GetCurrentTurn()->turnProperties.onTurnStartInstruction = "ForceStartConversation('Toast')";
    Wait(quoteSeconds);
    Press("Qoll.");
    Press("I am.");
    Press("Done");
    Press("Yes");
    Expect("Somebody has brought wine.");
    EXPECT_TRUE(Reachable::Find("Continue")) << Reachable::WhyNot("Continue");
}

// It was there only after the first part that the turn had offered anyway.
TEST_F(PrologueTest, TheFirstTurnOffersWhatItBeginsWith) {
    Flow().GetCurrentTurn()->turnProperties.onTurnStartInstruction =
        "EnableReport('Weather'); EnableConversation('Toast')";
    Wait(quoteSeconds);
    Press("Qoll.");
    Press("I am.");
    ASSERT_EQ(Flow().GetAvailableReportData().size(), 1u);
    EXPECT_EQ(Flow().GetAvailableReportData()[0]->nameInDatabase, "Weather");
    ASSERT_FALSE(Flow().GetEnabledNotDoneStoryFragments().empty());
    EXPECT_EQ(Flow().GetEnabledNotDoneStoryFragments().back()->nameInDatabase, "Toast");
}

// Its answers were lost as soon as another campaign was played.
TEST_F(PrologueTest, WaitsWhileAnotherCampaignIsPlayed) {
    const auto load = [this](const std::string& fileName) {
        const std::vector<Ref<SaveFile>> saves = Saves().AllSaveFiles();
        CampaignLoader::Load(
            *std::ranges::find(saves, fileName, [](const auto& save) { return save->fileName; }));
        for (int frame = 0; frame < 600 && GameManager::IsChangingScene(); ++frame)
            Step();
        Wait(3.0);
    };
    Wait(quoteSeconds);
    Press("Tamsk.");
    const std::string spring = Saves().AllSaveFiles().back()->fileName;
    Quit();
    BeginCampaign("Autumn");
    Wait(quoteSeconds);
    Expect("Place of birth. There is a pen.");

    load(spring);
    Expect("Nobody is from Tamsk.");
    Expect("Game.Promises", "1");
    load(Saves().AllSaveFiles().back()->fileName); // of the same campaign: it begins anew
    Wait(quoteSeconds);
    Expect("Place of birth. There is a pen.");
}

TEST_F(PrologueTest, TheEpilogueLeavesNothingToResume) {
    Wait(quoteSeconds);
    Press("Qoll.");
    Press("I am.");
    int finished = 0;
    Panel().RegisterToOnEpilogueFinished([&] { ++finished; });
    Panel().SetupEpilogue();
    Wait(5.0);
    Expect("Here lies somebody from Qoll.");
    Expect("1961");
    EXPECT_FALSE(ScreenReader::Shows("You learn to read."));
    Panel().PrologueImage("ballot");
    Panel().AdvanceTimeline();
    Press("And still does.");
    EXPECT_EQ(finished, 1);
    for (const char* key : {"LastPrologueDialogueFragment", "LastPrologueHeader", "LastPrologueVariables",
                            "LastPrologueBackgroundImage", "LastPrologueTimeline"})
        EXPECT_FALSE(LocalPlayerSettings::HasKey(key)) << key;
}
