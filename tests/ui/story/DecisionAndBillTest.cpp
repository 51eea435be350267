#include "core/GameManager.h"
#include "flow/GameFlowManager.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/scene/FrameLoop.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/HyperlinkHandler.h"
#include "ui/framework/texts/HyperlinksPanel.h"
#include "ui/screens/EscapeMenuPanel.h"
#include "ui/story/BillPanel.h"
#include "ui/story/DecisionPanel.h"
#include "ui/story/FragmentsFixture.h"

namespace {

constexpr const char* roofs = R"xml(
    <Decision name="Roofs" AppBundle="Base" StoryPack_1="StoryPack_Main" DecisionName="Forty roofs"
        OnStoryFragmentBeginInstruction="Game.Gold += 1">
        <DecisionDescription>There are {Game.Gold} millions.</DecisionDescription>
        <slot DecisionOptionText="The cities" DecisionOptionInstruction='Game.Said = "cities"'/>
        <slot DecisionOptionText="The villages, for {Game.Gold}" DecisionOptionCondition="Game.Gold < 6"
            DecisionOptionInstruction='Game.Said = "villages"'/>
    </Decision>)xml";

std::string Act(const std::string& more = "") {
    return R"xml(<Bill name="Act" AppBundle="Base" StoryPack_1="StoryPack_Main" BillName="The Railway Act"
        SignVariables='Game.Said = "signed"; Game.Gold += 1' VetoVariables='Game.Said = "sent back"' )xml" +
           more + "><BillDescription>By the first of May.</BillDescription></Bill>";
}

constexpr const char* twoMonths = R"xml(
    <Turn name="January" TurnNo="1" AssignedStoryPack="StoryPack_Main"> <slot Step="Monday"/> </Turn>
    <Turn name="February" TurnNo="2" AssignedStoryPack="StoryPack_Main"> <slot Step="Monday"/> </Turn>
    <Step name="Monday"/>)xml";

std::string SavedVariables() {
    const PersistenceManager& persistence = *PersistenceManager::Instance();
    return persistence.Folder().Form().LoadDataFromFile(persistence.ActiveSaveFile()->path).variables;
}

using DecisionPanelTest = FragmentsFixture;
using BillPanelTest = FragmentsFixture;

} // namespace

TEST_F(DecisionPanelTest, TheAnswerCountsOnceThePanelHasGone) {
    Tell(roofs);
    Open("ForceStartDecision", "Roofs");
    game.Expect("There are 5 millions.");
    game.Click("Minimise");
    game.Click("Return to Decision");
    game.Click("The villages, for 5");
    EXPECT_EQ(Value("Game.Said"), "");
    EXPECT_FALSE(IsDone("Roofs"));
    game.Wait(1.0);
    EXPECT_EQ(Value("Game.Said"), "villages");
    EXPECT_TRUE(IsDone("Roofs"));

    // It is asked anew each time: now there are six.
    Open("ForceStartDecision", "Roofs");
    game.Expect("The cities");
    game.ExpectNo("The villages, for 6");
}

TEST_F(DecisionPanelTest, TheGamepadChoosesFromTheTop) {
    Tell(roofs);
    TakeGamepad();
    Open("ForceStartDecision", "Roofs");
    EXPECT_EQ(Selected(), "The cities");
    game.Pad("down");
    game.Pad("south");
    game.Wait(1.0);
    EXPECT_EQ(Value("Game.Said"), "villages");
}

// Whoever pressed it again at the end, at whatever pace, had given the last answer.
TEST_F(DecisionPanelTest, NoAnswerLiesWhereTheArrowWas) {
    std::string text = "There is no coal.";
    std::string answers;
    std::string choices;
    for (int i = 0; i < 12; ++i) {
        text += "\n\nThere is no money, either.";
        answers += R"(<slot DecisionOptionText="Wait." DecisionOptionInstruction='Game.Said = "decided"'/>)";
        choices += R"(<choice say="Wait." do='Game.Said = "answered"'/>)";
    }
    Tell(R"(<Decision name="Coal" AppBundle="Base" StoryPack_1="StoryPack_Main" DecisionName="Coal">
        <DecisionDescription>)" +
         text + "</DecisionDescription>" + answers + R"(</Decision>
        <Bill name="Act" AppBundle="Base" StoryPack_1="StoryPack_Main" BillName="The Coal Act"
            SignVariables='Game.Said = "signed"' VetoVariables='Game.Said = "sent back"'>
        <BillDescription>)" +
         text + R"(</BillDescription></Bill>
        <Conversation name="Talk" AppBundle="Base" StoryPack_1="StoryPack_Main" Dialogue="Talk"/>
        <conversation title="Talk"> <menu>)" +
         choices + "</menu> </conversation>");
    for (const auto& [function, name] : {std::pair("ForceStartDecision", "Coal"),
                                         {"ForceStartBill", "Act"},
                                         {"ForceStartConversation", "Talk"}}) {
        SCOPED_TRACE(name);
        Open(function, name);
        game.Wait(1.0);
        game.Hover("Lower Edge/More");
        for (int press = 0; press < 12; ++press) {
            game.PressControl(Control::MouseLeft);
            game.Wait(0.8);
        }
        game.ExpectNo("Lower Edge/More");
        EXPECT_EQ(Value("Game.Said"), "");
        Panels::Instance()->HideOrMinimizeCenteredPanels();
        game.Wait(1.0);
    }
}

// A bill was once put aside while the pen moved, and signed twice.
TEST_F(BillPanelTest, ASignatureCannotBeTakenBack) {
    Tell(Act());
    Open("ForceStartBill", "Act");
    const Ref<BillPanel> panel = Panels::Instance()->BillPanel();
    game.Click("Sign");
    game.Step(10);
    panel->Minimize();
    Panels::Instance()->HideOrMinimizeCenteredPanels();
    EXPECT_TRUE(panel->IsShowing());
    panel->SignBill();
    panel->VetoBill();
    EXPECT_EQ(Value("Game.Said"), "");
    game.Wait(4.0);
    EXPECT_EQ(Value("Game.Said"), "signed");
    EXPECT_EQ(Value("Game.Gold"), "5");
    EXPECT_TRUE(IsDone("Act"));
    EXPECT_FALSE(panel->IsShowing());
}

// Quick taps on a town's page went on into the bill that it had opened.
TEST_F(BillPanelTest, NobodySignsWhatIsOnlyJustOpening) {
    Tell(Act());
    TakeGamepad();
    ArticyLuaHelper::Run("ForceStartBill(\"Act\")");
    const Ref<BillPanel> panel = Panels::Instance()->BillPanel();
    const auto signAfter = [&](double seconds) {
        game.Wait(seconds);
        game.Pad("south");
    };
    for (int press = 0; press < 8; ++press)
        signAfter(0.25);
    EXPECT_TRUE(panel->IsMinimizable());
    signAfter(0.55);
    EXPECT_FALSE(panel->IsMinimizable()) << "it is signed";
    game.Wait(4.0);
    EXPECT_EQ(Value("Game.Said"), "signed");
}

// It had lain under the menu for long, or under the fade of a new turn.
TEST_F(BillPanelTest, WhoeverPressesOnAsTheMenuClosesSignsNothing) {
    Tell(Act());
    TakeGamepad();
    Open("ForceStartBill", "Act");
    const Ref<BillPanel> panel = Panels::Instance()->BillPanel();
    Panels::Instance()->EscapeMenuPanel()->Show();
    game.Wait(1.0);
    game.Pad("south"); // "Return"
    for (int press = 0; press < 4; ++press) {
        game.Wait(0.25);
        game.Pad("south");
    }
    EXPECT_TRUE(panel->IsMinimizable());
    game.Wait(0.55);
    game.Pad("south");
    EXPECT_FALSE(panel->IsMinimizable()) << "it is signed";
    game.Wait(4.0);
}

// The codex had opened over the pen.
TEST_F(BillPanelTest, NoLinkOpensWhileTheBillIsSigned) {
    Tell(Act());
    Open("ForceStartBill", "Act");
    const Ref<BillPanel> panel = Panels::Instance()->BillPanel();
    HyperlinkHandler& description = *panel->Object().GetInChildren<HyperlinkHandler>().front();
    Ref<Text>(description.Object().Get<Text>())->SetText("By the first of <link=\"may\">May</link>.");
    int opened = 0;
    description.onLinkClick.Add(panel, [&] { ++opened; });
    game.Click("May");
    EXPECT_EQ(opened, 1);
    game.Click("Sign");
    game.Step(10);
    game.Click("May");
    EXPECT_EQ(opened, 1);
    game.Wait(4.0);

    TakeGamepad();
    Open("ForceStartBill", "Act");
    const Ref<HyperlinksPanel> links = Panels::Instance()->HyperlinksPanel();
    game.Pad("leftStick/press");
    game.Wait(0.5);
    EXPECT_TRUE(links->IsShowing());
    game.Pad("east");
    game.Wait(0.5);
    game.Pad("south");
    game.Step(10);
    game.Pad("leftStick/press");
    EXPECT_FALSE(links->IsShowing());
    game.Wait(4.0);
    EXPECT_EQ(Value("Game.Gold"), "6") << "signed twice";
}

// The main menu had come before the ink was dry, and the bill was asked again.
TEST_F(BillPanelTest, WhoeverSignsAndLeavesHasSigned) {
    Tell(Act() + twoMonths);
    BeginCampaign();
    Open("ForceStartBill", "Act");
    EXPECT_FALSE(Flow().IsAnswerOnItsWay()) << "nobody could leave an open bill";
    const auto leave = [this] {
        game.Press("escape");
        game.Click("Main Menu");
        game.Expect("Are you sure you want to go back to Main Menu?");
    };
    leave();
    game.Expect("What you are in the middle of will begin anew.");
    game.Click("No");
    game.Click("Return");
    game.Click("Sign");
    game.Step(10);
    leave();
    game.ExpectNo("What you are in the middle of will begin anew.");
    game.Click("Yes");
    game.WaitUntil(&GameManager::IsChangingScene, "the way to the main menu");
    EXPECT_NE(SavedVariables().find("signed"), std::string::npos);
}

TEST_F(BillPanelTest, WhoeverSignsAndClosesTheWindowHasSigned) {
    Tell(Act() + twoMonths);
    BeginCampaign();
    Open("ForceStartBill", "Act");
    game.Click("Sign");
    FrameLoop::Quit();
    game.WaitUntil(&FrameLoop::IsQuitting, "the end of the program");
    EXPECT_NE(SavedVariables().find("signed"), std::string::npos);
}

// One that was longer than its sheet opened at its end: whoever pressed on had signed it unread.
TEST_F(BillPanelTest, AGamepadReadsALongBillFromItsBeginning) {
    std::string act = Act();
    for (int i = 0; i < 200; ++i)
        act.insert(act.find("By the first"), "The line shall be finished, and so shall the stations. ");
    Tell(act);
    TakeGamepad();
    Open("ForceStartBill", "Act");
    game.Wait(1.0);
    SceneObject& panel = Ref<BillPanel>(Panels::Instance()->BillPanel())->Object();
    const ScrollView& page = *panel.GetInChildren<ScrollView>().front();
    EXPECT_NEAR(page.VerticalPosition(), 1.0f, 0.001f);
    game.Pad("south"); // shows what it would press
    game.Wait(5.0);
    EXPECT_NEAR(page.VerticalPosition(), 0.0f, 0.001f);
    EXPECT_EQ(Value("Game.Said"), "");
    game.Pad("south");
    game.Wait(5.0);
    EXPECT_EQ(Value("Game.Said"), "signed");
}

TEST_F(BillPanelTest, ABillIsSentBackUnlessItsConditionForbidsThat) {
    Tell(Act("IsVetoDisabledCondition=\"Game.Gold < 3\""));
    Open("ForceStartBill", "Act");
    game.ExpectNo("This act can't be sent back.");
    game.Click("Send back");
    game.Wait(1.0);
    EXPECT_EQ(Value("Game.Said"), "sent back");

    Tell(Act("IsVetoDisabledCondition=\"Game.Gold < 5\""));
    Open("ForceStartBill", "Act");
    game.Expect("This act can't be sent back.");
    EXPECT_THROW(game.Click("Send back"), std::exception);
}
