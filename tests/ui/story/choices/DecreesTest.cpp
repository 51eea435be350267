#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/choices/DecreeApprovalData.h"
#include "narrative/records/choices/DecreeData.h"
#include "narrative/records/choices/ReusableDecreesPanelData.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/FrameLoop.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/ContinueButtonPanel.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/story/FragmentsFixture.h"
#include "ui/story/choices/ReusableDecreesPanel.h"
#include "ui/story/choices/TemplateDecreeApproval.h"
#include "util/Managers.h"

namespace {

constexpr const char* folder = R"xml(
    <variables set="GameDeeds"> <number name="Roofs"/> <text name="Counselled"/> </variables>
    <variables set="BaseGameDecrees"> <text name="InCounsel"/> </variables>
    <CityToken name="Capital" AppBundle="Base" StoryPack_1="StoryPack_Main" Population="9" GDP="1" IsTokenEnabled="True"/>
    <Turn name="January" TurnNo="1" AssignedStoryPack="StoryPack_Main"> <slot Step="Monday"/> </Turn>
    <Turn name="February" TurnNo="2" AssignedStoryPack="StoryPack_Main"> <slot Step="Monday"/> </Turn>
    <Step name="Monday"/>
    <ReusableDecreesPanel name="Folder" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="Ada's folder"/>
    <Decree name="Roof" AppBundle="Base" StoryPack_1="StoryPack_Main" AssignedDecreePanel="Folder" DecreeCategory="1" Title="The roof" CostText="Costs a ladder."
        OnDecreeEnact='GameDeeds.Roofs += 1; EnactDecree("Games")'> <slot DecreeApproval="Ada's"/> <slot DecreeApproval="Nobody's"/> </Decree>
    <Decree name="Stove" AppBundle="Base" StoryPack_1="StoryPack_Main" AssignedDecreePanel="Folder" DecreeCategory="2" Title="The stove">
        <slot ErrorCondition="Game.Gold > 3" ErrorMessage="There is too much gold."/> <slot ErrorCondition="Game.Gold > 9" ErrorMessage="Far too much."/>
        <slot ErrorCondition="Game.TurnNo == 1" ErrorMessage="It is January."/> </Decree>
    <Decree name="Lamp" AppBundle="Base" StoryPack_1="StoryPack_Main" AssignedDecreePanel="Folder" DecreeCategory="2" Title="The lamp" CostText="Costs oil."
        DecreeCounselConversation="Doubts" DecreeCounselConfirmationText="Osk has doubts. Hear him?"/>
    <Decree name="Hidden" AppBundle="Base" StoryPack_1="StoryPack_Main" AssignedDecreePanel="Folder" DecreeCategory="1" Title="Hidden" IsEnabled="Game.Gold > 90"/>
    <DecreeApproval name="Ada's" DecreeApprovalCharacter="Asked"> <slot Condition="false" Approval="2"/> <slot Condition="true" Approval="-1"/> <slot Approval="3"/> </DecreeApproval>
    <DecreeApprovalCharacter name="Asked" Character="Ada"/>
    <Conversation name="Doubts" AppBundle="Base" StoryPack_1="StoryPack_Main" Dialogue="Doubts"/>
    <conversation title="Doubts"> <Osk do='GameDeeds.Counselled = BaseGameDecrees.InCounsel; EnactDecree("Lamp")'>It is dark, though.</Osk> <run>End()</run> </conversation>

    <OneTimeDecreesPanel name="Ink" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="Ink for one" Subtitle="The rest is ice." MaxNumberOfEnactedDecrees="1"/>
    <Decree name="Bread" AppBundle="Base" StoryPack_1="StoryPack_Main" AssignedDecreePanel="Ink" Title="Bread" OnDecreeEnact="Game.Gold += 1"
        DecreeCounselCondition="GameDeeds.Roofs > 0" DecreeCounselConversation="Doubts"/>
    <Decree name="Games" AppBundle="Base" StoryPack_1="StoryPack_Main" AssignedDecreePanel="Ink" Title="Games"
        OnDecreeEnact="GameDeeds.Roofs += 10"/>
    <Conversation name="Thaw" AppBundle="Base" StoryPack_1="StoryPack_Main" Dialogue="Thaw"/>
    <conversation title="Thaw"> <Ada do='ShowOneTimeDecreesPanel("Ink")'>Quickly.</Ada> <Ada>And it's frozen.</Ada> <run>End()</run> </conversation>)xml";

class DecreesTest : public FragmentsFixture {
protected:
    void Begin() {
        game.Build(R"xml(<Object name="Map"> <Include file="panels/End Turn.xml"/> </Object>)xml");
        Managers::Instance()->Initialize();
        Panels::Instance()->Initialize();
        Tell(folder);
        BeginCampaign();
        Folder().Setup();
    }
    static ReusableDecreesPanel& Folder() { return *Panels::Instance()->ReusableDecreesPanel(); }
    static Ref<DecreeData> Find(const std::string& name) { return ArticyDataManager::Find<DecreeData>(name); }
    void OpenFolder() {
        Folder().Show();
        game.Wait(1.0);
    }
};

} // namespace

// Each of these once did something under the pen: a second "Yes" signed twice.
TEST_F(DecreesTest, NothingAnswersFromYesUntilTheSaveIsDone) {
    Begin();
    expectedErrors = 2; // nobody gives one of the approvals, whenever the paper is taken out
    game.Wait(1.0);
    EXPECT_TRUE(Panels::Instance()->ContinueButtonPanel()->IsShowing());
    OpenFolder();
    game.ExpectNo("Hidden");
    game.Click("The roof");
    game.Click("Sign/Text");
    game.Click("Yes");
    FrameLoop::Quit();
    for (int i = 0; i < 2; ++i) {
        for (const char* button : {"down", "south", "east", "north", "west", "start"}) // the first takes it up
            game.Pad(button);
        for (const char* key : {"enter", "escape", "space"})
            game.Press(key);
        EXPECT_EQ(Flow().CurrentTurnNo(), 1);
        EXPECT_FALSE(FrameLoop::IsQuitting());
    }
    EXPECT_TRUE(Folder().IsShowing());
    game.WaitUntil(&FrameLoop::IsQuitting, "the end of the program");
    EXPECT_EQ(Flow().CurrentTurnNo(), 1);
    EXPECT_EQ(Value("GameDeeds.Roofs"), "11");
    EXPECT_EQ(saves, 1);

    // What the signature puts off is in the save too.
    DialogueState::WriteVariable("GameDeeds.Roofs", 0);
    PersistenceManager::Instance()->LoadSaveFile(PersistenceManager::Instance()->AllSaveFiles().front());
    EXPECT_EQ(Value("GameDeeds.Roofs"), "11");

    game.ExpectNo("The roof");
    game.Click("Enacted");
    game.Click("The roof");
    game.Expect("You have already signed this decree.");
    game.ExpectNo("Sign/Text");
}

TEST_F(DecreesTest, TheGamepadTakesOutThePaperAndThePen) {
    Begin();
    expectedErrors = 1;
    TakeGamepad();
    OpenFolder();
    EXPECT_EQ(Selected(), "The roof");
    game.Pad("south");
    game.Wait(0.5);
    EXPECT_EQ(Selected(), "Sign");
    game.Pad("south");
    game.Expect("Are you sure about signing this decree?\nCosts a ladder.");
    game.Choose("Yes");
    game.Wait(5.0);
    EXPECT_EQ(Value("GameDeeds.Roofs"), "11");
    EXPECT_TRUE(Folder().IsShowing());
    game.Choose("Economy");
    game.Expect("The lamp");
    game.Pad("east");
    game.Wait(1.0);
    EXPECT_FALSE(Folder().IsShowing());
}

// The frame lay on the first paper of the folder, whichever was put back.
TEST_F(DecreesTest, TheGamepadGoesOnAtThePaperThatWasPutBack) {
    Begin();
    TakeGamepad();
    Open("ForceStartConversation", "Thaw");
    game.Expect("The rest is ice.");
    game.Choose("Games");
    game.Choose("Put back");
    game.Wait(0.5);
    EXPECT_EQ(Selected(), "Games");
}

TEST_F(DecreesTest, ANewDecreeIsFoundWhenSignedOnesWereReadLast) {
    Begin();
    OpenFolder();
    game.Click("Enacted");
    Folder().Hide();
    game.Wait(1.0);
    Find("Stove")->SetIsNotificationActive(true);
    Folder().Setup();
    OpenFolder();
    game.Expect("The stove");
}

TEST_F(DecreesTest, NobodyIsToldOfADecreeThatIsSignedAlready) {
    game.Build(R"xml(<Object name="Notes"> <Include file="panels/Notifications.xml"/> </Object>)xml");
    Begin();
    const Ref<NotificationPanel> notes = Panels::Instance()->NotificationPanel();
    notes->Setup();
    DialogueState::WriteVariable("Game.Gold", 91);
    notes->Show();
    game.Expect("Decree Available");
    Find("Hidden")->Enact();
    game.ExpectNo("Decree Available");
}

// The folder came with papers that nobody was told of, and the save was written before the rest was marked.
TEST_F(DecreesTest, WhatIsNewIsMarkedBeforeAnythingIsSaved) {
    game.Build(R"xml(<Object name="Notes"> <Include file="panels/Notifications.xml"/> </Object>)xml");
    Begin();
    const Ref<NotificationPanel> notes = Panels::Instance()->NotificationPanel();
    std::string& condition =
        ArticyDataManager::ReusableDecreesPanelData().front()->reusableDecreesPanelProperties.panelCondition;
    condition = "Game.Gold > 90";
    DialogueState::WriteVariable("Game.Gold", 1);
    notes->Setup();
    DialogueState::WriteVariable("Game.Gold", 91);
    notes->FindChanges();
    EXPECT_TRUE(Find("Stove")->IsNotificationActive());
    game.ExpectNo("Decree Available");
    notes->Show();
    game.Expect("Decree Available");
}

TEST_F(DecreesTest, TheFolderStaysClosedWhileTheStoryPlays) {
    Begin();
    Open("ForceStartConversation", "Thaw");
    OpenFolder();
    EXPECT_FALSE(Folder().IsShowing());
}

TEST_F(DecreesTest, TellsWhatSpeaksAgainstASignature) {
    Begin();
    OpenFolder();
    game.Click("Economy");
    game.Click("The stove");
    game.Expect("There is too much gold.");
    game.Expect("It is January.");
    game.ExpectNo("Far too much.");
    game.ExpectNo("Sign/Text");
    game.Click("Put back");
    game.Click("Religion");
    game.Expect("No papers lie here.");
}

TEST_F(DecreesTest, CounselIsHeardFirstAndMaySign) {
    Begin();
    OpenFolder();
    game.Click("Economy");
    game.Click("The lamp");
    game.Click("Sign/Text");
    game.Expect("Osk has doubts. Hear him?");
    game.ExpectNo("Hear him?\nCosts oil."); // that comes with the signature
    game.Click("Yes");
    game.Expect("It is dark, though.");
    EXPECT_FALSE(Folder().IsShowing());
    EXPECT_EQ(Value("GameDeeds.Counselled"), "Lamp");
    EXPECT_FALSE(Find("Lamp")->IsEnacted());
    game.Wait(1.0);
    game.Click("Continue");
    game.Wait(2.0);
    EXPECT_TRUE(Find("Lamp")->IsEnacted());
}

TEST_F(DecreesTest, TheFirstOpinionThatHoldsCounts) {
    Begin();
    EXPECT_EQ(TemplateDecreeApproval::GetApprovalValue(*ArticyDataManager::Find<DecreeApprovalData>("Ada's")),
              -1);
}

// Counsel lies over the folder, and the conversation under both goes on in the end.
TEST_F(DecreesTest, OneTimeDecreesWaitForCounselAndCloseWithTheLastSignature) {
    Begin();
    DialogueState::WriteVariable("GameDeeds.Roofs", 1);
    Open("ForceStartConversation", "Thaw");
    int changes = 0;
    Flow().RegisterToOnNextStoryFragmentEnd([&] { ++changes; });
    game.Expect("The rest is ice.");
    game.Press("escape");
    game.Press("escape");
    game.Click("Bread");
    game.Click("Sign/Text");
    game.Click("Yes");
    game.Expect("It is dark, though.");
    game.Wait(1.0);
    EXPECT_FALSE(Find("Lamp")->IsEnacted());
    game.Click("Continue");
    game.Expect("The rest is ice.");
    EXPECT_EQ(Value("Game.Gold"), "4");
    EXPECT_TRUE(Find("Lamp")->IsEnacted()) << "counsel has ended";
    EXPECT_EQ(changes, 0) << "the conversation beneath goes on";

    DialogueState::WriteVariable("GameDeeds.Roofs", 0);
    game.Wait(1.0);
    game.Click("Bread");
    game.Click("Sign/Text");
    game.Click("Yes");
    game.Wait(1.0);
    EXPECT_EQ(Value("Game.Gold"), "5");
    EXPECT_THROW(game.Click("Games"), std::exception);
    game.Click("Done");
    game.Click("Yes");
    game.Expect("And it's frozen.");
    EXPECT_EQ(Value("Game.Gold"), "5");
}
