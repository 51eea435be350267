#include "flow/GameFlowManager.h"
#include "map/TokenManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/ContinueButtonPanel.h"
#include "ui/story/ConversationPanel.h"
#include "ui/story/FragmentsFixture.h"
#include "util/Managers.h"

namespace {

constexpr const char* council = R"xml(
    <CityToken name="Capital" AppBundle="Base" StoryPack_1="StoryPack_Main" Population="9" GDP="1" IsTokenEnabled="True"/>
    <Turn name="January" TurnNo="1" AssignedStoryPack="StoryPack_Main"> <slot Step="Monday"/> </Turn>
    <Turn name="February" TurnNo="2" AssignedStoryPack="StoryPack_Main"> <slot Step="Monday"/> </Turn>
    <Step name="Monday"> <slot StoryFragment="Council"/> </Step>

    <Conversation name="Council" AppBundle="Base" StoryPack_1="StoryPack_Main" AssignedToken="Capital"
        ConversationTitle="The Council" Dialogue="Council"/>
    <conversation title="Council">
        <Narrator do='AddConversant("Osk")'>The treasury is open, and empty.</Narrator>
        <Ada do='ForceStartDecision("Loan")'>Somebody has to lend us money.</Ada>
        <Ada if='Game.Said == "abroad"'>Abroad, then, for {Game.Gold}.</Ada>
        <Ada if='Game.Said == ""'>Nobody, then.</Ada>
        <run>End()</run>
    </conversation>
    <Decision name="Loan" AppBundle="Base" StoryPack_1="StoryPack_Main" DecisionName="A loan">
        <slot DecisionOptionText="From abroad" DecisionOptionInstruction='Game.Said = "abroad"; ForceStartConversation("Envoy")'/>
    </Decision>
    <Conversation name="Envoy" AppBundle="Base" StoryPack_1="StoryPack_Main" ConversationTitle="The Envoy"
        Dialogue="Envoy" OnStoryFragmentEndInstruction='ForceStartBill("Treaty")'/>
    <conversation title="Envoy"> <Halvar>You will sign.</Halvar> <run>End()</run> </conversation>
    <Bill name="Treaty" AppBundle="Base" StoryPack_1="StoryPack_Main" BillName="The Treaty" SignVariables="Game.Gold += 10"/>)xml";

constexpr const char* questions = R"xml(
    <Decision name="Roofs" AppBundle="Base" StoryPack_1="StoryPack_Main" DecisionName="Forty roofs"
        OnStoryFragmentBeginInstruction='ForceStartDecision("Walls")'>
        <slot DecisionOptionText="Mend them" DecisionOptionInstruction="Game.Gold -= 1"/> </Decision>
    <Decision name="Walls" AppBundle="Base" StoryPack_1="StoryPack_Main" DecisionName="Four walls">
        <slot DecisionOptionText="Paint them" DecisionOptionInstruction="Game.Gold -= 2"/> </Decision>
    <Decision name="Doors" AppBundle="Base" StoryPack_1="StoryPack_Main" DecisionName="A door">
        <slot DecisionOptionText="Shut it" DecisionOptionInstruction="Game.Gold -= 4"/> </Decision>)xml";

constexpr const char* talks = R"xml(
    <Conversation name="Audit" AppBundle="Base" StoryPack_1="StoryPack_Main" Dialogue="Audit"/>
    <conversation title="Audit">
        <Ada do="OpenLedger()">Look for yourself.</Ada> <Ada>Seen enough?</Ada> <run>End()</run>
    </conversation>
    <Conversation name="Clerk" AppBundle="Base" StoryPack_1="StoryPack_Main" Dialogue="Clerk"/>
    <conversation title="Clerk"> <Osk>Page nine is missing.</Osk> <run>End()</run> </conversation>)xml";

// Neither a fragment nor to be put aside, and it ends in a follow-up.
class LedgerPanel : public FragmentPanel {
public:
    static void Describe(Description<LedgerPanel>& description) { description.Inherits<FragmentPanel>(); }
    void OpenLedger() { Begin(MakeShared<Run>(), false); }
    void Close() {
        Finish(CurrentRun(), [] {
            Panels::Instance()->ConversationPanel()->Setup(
                ArticyDataManager::Find<ConversationData>("Clerk"));
        });
    }
    bool IsMinimizable() const override { return false; }

protected:
    void OnCreated() override {
        FragmentPanel::OnCreated();
        FunctionRegistry::Register(this, "OpenLedger", &LedgerPanel::OpenLedger);
    }
    void Open() override { Show(); }
};
const ComponentClass<LedgerPanel> registration("LedgerPanel");

// With a map of one town, the button that ends the turn, and a campaign that can be saved.
class RunningPartsTest : public FragmentsFixture {
protected:
    void Begin() {
        game.Build(R"xml(<Object name="Map"> <Include file="panels/End Turn.xml"/>
          <Object name="Capital"> <Token tokenDataEntityName="Capital"/> </Object> </Object>)xml");
        Panels::Instance()->Initialize();
        Tell(council);
        Managers::Instance()->TokenManager()->SetupAllTokens();
        BeginCampaign();
    }
    void PutAsideAndTakeUp(const std::string& what) {
        game.Wait(1.0);
        game.Click("Minimise");
        game.Wait(1.0);
        EXPECT_FALSE(Panels::Instance()->IsAnyCenterPanelShowing()) << what;
        game.Click("Return to " + what);
        game.Wait(1.0);
        game.ExpectNo("Return to");
    }
    void ExpectTheStoryToWait() {
        EXPECT_EQ(saves, 0);
        EXPECT_FALSE(IsDone("Council"));
        EXPECT_FALSE(Panels::Instance()->ContinueButtonPanel()->IsShowing());
    }
};

} // namespace

TEST_F(RunningPartsTest, AConversationGoesOnAfterAllThatItHasBroughtAbout) {
    Begin();
    Open("ForceStartConversation", "Council");
    game.Click("Continue");
    game.Expect("A loan");
    PutAsideAndTakeUp("Decision");
    game.Click("From abroad");
    game.Expect("You will sign.");
    game.ExpectNo("Somebody has to lend us money.");
    PutAsideAndTakeUp("Conversation");
    ExpectTheStoryToWait();
    game.Click("Continue");
    game.Expect("The Treaty");
    PutAsideAndTakeUp("Bill");
    ExpectTheStoryToWait();
    game.Click("Sign");
    game.Wait(4.0);
    ExpectTheStoryToWait();

    game.Expect("The Council");
    game.Expect("The treasury is open, and empty.");
    game.Expect("Somebody has to lend us money.");
    game.Expect("Abroad, then, for 14."); // the line before it was answered by the decision
    PutAsideAndTakeUp("Conversation");
    ExpectTheStoryToWait();
    game.Click("Continue");
    game.Wait(2.0);
    for (const char* fragment : {"Council", "Loan", "Envoy", "Treaty"})
        EXPECT_TRUE(IsDone(fragment)) << fragment;
    EXPECT_EQ(saves, 1);
    EXPECT_TRUE(Panels::Instance()->ContinueButtonPanel()->IsShowing());
    EXPECT_FALSE(Panels::Instance()->IsAnyCenterPanelShowing());
}

// It stood behind them, and was gone as soon as they were.
TEST_F(RunningPartsTest, TheLastLineIsLeftToBeReadAfterWhatItHasOpened) {
    const struct {
        const char* opened;
        std::vector<const char*> answers;
    } cases[] = {{R"(ForceStartDecision("Doors"))", {"Shut it"}},
                 {R"(ForceStartDecision("Loan"))", {"From abroad", "Continue", "Sign"}}};
    TakeGamepad();
    for (const auto& [opened, answers] : cases) {
        Tell(std::string(council) + questions + R"xml(
            <Conversation name="Parting" AppBundle="Base" StoryPack_1="StoryPack_Main" Dialogue="Parting"/>
            <conversation title="Parting"> <Ada>You are late.</Ada> <Ada do=')xml" +
             opened + R"xml('>One thing more.</Ada> <run>End()</run> </conversation>)xml");
        Open("ForceStartConversation", "Parting");
        game.Pad("south");
        for (const char* answer : answers) {
            game.Wait(3.0);
            game.Choose(answer);
        }
        game.Wait(4.0);
        game.Expect("One thing more.");
        EXPECT_FALSE(IsDone("Parting")) << opened;
        EXPECT_EQ(Selected(), "Continue");
        game.Pad("south");
        game.Wait(1.0);
        EXPECT_TRUE(IsDone("Parting")) << opened;
        EXPECT_FALSE(Flow().IsStoryFragmentActive());
    }
}

TEST_F(RunningPartsTest, QuestionsThatComeTogetherAreAskedOneAfterTheOther) {
    Tell(questions);
    ArticyLuaHelper::Run("ForceStartDecision(\"Doors\"); ForceStartDecision(\"Roofs\")");
    game.Click("Paint them");
    game.Click("Mend them");
    game.Click("Shut it");
    game.Wait(1.0);
    EXPECT_EQ(Value("Game.Gold"), "-3");
    EXPECT_FALSE(Flow().IsStoryFragmentActive());
}

TEST_F(RunningPartsTest, AnyPanelMayPlayAPartOverAConversation) {
    LedgerPanel& ledger = *game.Build(R"xml(<Object name="Ledger"> <Canvas order="21"/> <Object name="Panel">
      <RectTransform size="600 0"/> <CanvasGroup/> <CenterPanelAnimation/> <FocusablePanelComponent/> <LedgerPanel/> </Object> </Object>)xml")
                               .GetInChildren<LedgerPanel>()
                               .front();
    Panels::Instance()->Initialize();
    Tell(talks);
    Open("ForceStartConversation", "Audit");
    EXPECT_TRUE(ledger.IsShowing());
    game.Press("space");
    game.Wait(1.0);
    game.ExpectNo("Seen enough?");
    ledger.Close();
    game.Expect("Page nine is missing.");
    game.Click("Continue");
    game.Expect("Seen enough?");
    game.Click("Continue");
    game.Wait(1.0);
    EXPECT_FALSE(Flow().IsStoryFragmentActive());
}
