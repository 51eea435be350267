#include "ui/story/ConversationPanel.h"

#include "core/GameManager.h"
#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/ConversationData.h"
#include "narrative/records/people/CharacterData.h"
#include "platform/dialogue/DialogueRuntimeController.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/options/OptionsManager.h"
#include "ui/screens/EscapeMenuPanel.h"
#include "ui/story/ConversantRow.h"
#include "ui/story/ConversationLog.h"
#include "ui/story/FragmentsFixture.h"
#include "ui/story/TemplateConversant.h"
#include "ui/story/TemplateConversationText.h"
#include "util/Managers.h"
#include "util/Platform.h"

namespace {

constexpr const char* audit = R"xml(
    <Conversation name="Audit" AppBundle="Base" StoryPack_1="StoryPack_Main" Dialogue="Audit"
        ConversationTitle="The Audit" ConversationSubtitle="The cabinet room"
        OnStoryFragmentEndInstruction='Game.Said = "done"'/>
    <conversation title="Audit">
        <Narrator do='AddConversant("Osk")'>The cabinet room smells of wet coats.</Narrator>
        <Ada>We have {Game.Gold} millions left.</Ada>
        <menu>
            <choice say="Out of {Game.Gold}, one for the teachers." do="Game.Gold -= 1">
                <Ada>They will remember it.</Ada>
            </choice>
            <choice say="Nobody gets a crown."> <Osk>I will tell them.</Osk> </choice>
        </menu>
        <Ada>Then we are done.</Ada>
    </conversation>)xml";

std::string Talk(const std::string& name, const std::string& lines) {
    return "<Conversation name=\"" + name + R"(" AppBundle="Base" StoryPack_1="StoryPack_Main" Dialogue=")" +
           name + "\"/><conversation title=\"" + name + "\">" + lines + "</conversation>";
}

// How often the frame comes to a control: a gamepad hears a tick with each.
struct FrameCounter : Component, SelectionHandler {
    void OnSelect() override { ++count; }
    void OnDeselect() override {}

    int count = 0;
};

class ConversationPanelTest : public FragmentsFixture {
protected:
    static ConversationPanel& Panel() {
        return *Ref<ConversationPanel>(Panels::Instance()->ConversationPanel());
    }
    static const std::vector<Ref<TemplateConversationText>>& Lines() {
        return Panel().Object().GetInChildren<ConversationLog>().front()->Lines();
    }
    static std::string LastLine() {
        if (Lines().empty())
            return "";
        const std::vector<Text*> texts = Lines().back()->Object().GetInChildren<Text>();
        return texts.back()->VisibleText();
    }
    // Of a character's portrait; 0 for none.
    static float PortraitWidth(const std::string& character) {
        for (const Ref<TemplateConversant>& portrait : Panel().Object().Get<ConversantRow>()->Conversants())
            if (portrait->GetCharacterData()->nameInDatabase == character)
                return RectTransform::Of(portrait->Object()).Width();
        return 0.0f;
    }
};

} // namespace

TEST_F(ConversationPanelTest, PlaysFromTheFirstLineToTheEndOfTheFragment) {
    Tell(audit);
    Open("ForceStartConversation", "Audit");
    game.Expect("The cabinet room smells of wet coats.");
    game.Click("Continue");
    game.Expect("We have 4 millions left.");
    game.Click("Continue");
    game.Click("Out of 4, one for the teachers.");
    game.Expect("Out of 3, one for the teachers."); // said after its instruction
    game.Click("Continue");
    game.Expect("They will remember it.");
    game.Click("Continue");
    game.Expect("Then we are done.");
    EXPECT_FALSE(IsDone("Audit"));
    game.Click("Continue");
    game.Wait(1.0);
    EXPECT_FALSE(Panel().IsShowing());
    EXPECT_TRUE(IsDone("Audit"));
    EXPECT_EQ(Value("Game.Said"), "done");
    EXPECT_FALSE(Flow().IsStoryFragmentActive());
    EXPECT_EQ(GameManager::Instance()->GetGameState(), GameState::FreeLook);

    // The story's own text kept its variable.
    DialogueState::WriteVariable("Game.Gold", 9);
    Open("ForceStartConversation", "Audit");
    game.Click("Continue");
    game.Expect("We have 9 millions left.");
}

// It once ran on to its end behind the map, and left a way back to nothing.
TEST_F(ConversationPanelTest, WaitsWhileItIsPutAside) {
    Tell(audit);
    Open("ForceStartConversation", "Audit");
    game.Press("space");
    Panel().Minimize();
    for (int press = 0; press < 5; ++press) {
        game.Press("space");
        game.Wait(0.3);
    }
    EXPECT_EQ(Lines().size(), 1u);
    EXPECT_TRUE(Flow().IsStoryFragmentActive());
    game.Click("Return to Conversation");
    game.Wait(0.5);
    game.Click("Continue");
    game.Expect("We have 4 millions left.");

    Panel().Minimize();
    game.Expect("Return to Conversation");
    Managers::Instance()->DialogueRuntimeController()->StopConversation();
    game.Wait(1.0);
    game.ExpectNo("Return to Conversation");
    EXPECT_TRUE(IsDone("Audit"));
    expectedErrors = 1; // it had no planned end
}

TEST_F(ConversationPanelTest, OnePressDoesOneThing) {
    Tell(audit);
    Open("ForceStartConversation", "Audit");
    game.Click("Continue"); // which is selected now
    game.Wait(0.5);
    game.Press("space");
    game.Expect("Nobody gets a crown.");
    game.Press("enter");     // too soon: nobody can have read the answers
    game.Press("downArrow"); // from the first one, which has the frame
    game.Wait(1.0);
    EXPECT_EQ(Selected(), "Nobody gets a crown.");
    game.Press("enter");
    game.Wait(0.5);
    EXPECT_EQ(LastLine(), "Nobody gets a crown."); // said, and not skipped by the same press
    game.Hover("Continue");
    game.Click("Continue");
    game.Wait(0.5);
    EXPECT_EQ(LastLine(), "I will tell them.");
    game.Press("enter");
    game.Wait(0.5);
    EXPECT_EQ(LastLine(), "Then we are done.");
}

// Who clicked on once also picked the answer that appeared in the same place, or had the frame. And whoever
// pressed an answer again that he meant was never heard.
TEST_F(ConversationPanelTest, ClickingOnGivesNoAnswerAndAShortPauseIsEnough) {
    Tell(Talk("Quick", R"(<Ada>Well?</Ada> <menu> <choice say="Yes."/> <choice say="No."/> </menu>)"));
    using Device = GameManager::InputType;
    const struct {
        const char* name;
        Device device;
        Control button;
        const char* answer; // that came to the player
    } hands[] = {{"mouse", Device::MouseKeyboard, Control::MouseLeft, "No."},
                 {"Enter", Device::MouseKeyboard, Control::Enter, "Yes."},
                 {"finger", Device::Touch, Control::TouchPress, "No."},
                 {"gamepad", Device::Gamepad, Control::SouthButton, "Yes."}};
    for (const auto& hand : hands) {
        SCOPED_TRACE(hand.name);
        game.PressControl(hand.button);                // takes up the device
        Panels::Instance()->EscapeMenuPanel()->Hide(); // which comes with it
        Open("ForceStartConversation", "Quick");
        if (hand.device != Device::Gamepad)
            game.Hover("Well?"); // the last answer appears right there
        if (hand.device == Device::Touch)
            Input::Send({.control = Control::TouchPosition, .value = Input::PointerPosition()});
        const auto press = [&](double pause) {
            game.Wait(pause);
            game.PressControl(hand.button);
        };
        for (int count = 0; count < 10; ++count)
            press(count % 2 == 0 ? 0.1 : 0.4);
        Input::Press(hand.button);
        game.Wait(0.6); // whoever presses for long hasn't read more
        Input::Release(hand.button);
        EXPECT_EQ(LastLine(), "Well?");
        press(0.55);
        game.Wait(0.5);
        EXPECT_EQ(LastLine(), hand.answer);
    }
}

// Whoever tapped on the text came on, and whoever hit the gap between two paragraphs thought that it hung.
TEST_F(ConversationPanelTest, AnyPlaceOnThePaperGoesOn) {
    Tell(audit);
    Open("ForceStartConversation", "Audit");
    const Rectangle log = RectTransform::Of(*Panel().Object().Find("Sheet/Content/Log")).WorldArea();
    Pointer::Press({log.Center().x, log.high.y - 30.0f});
    Pointer::Release({log.Center().x, log.high.y - 30.0f});
    game.Expect("We have 4 millions left.");
}

// Every other tap was lost where the next line came under it.
TEST_F(ConversationPanelTest, QuickTapsOnTheTextAllGoOn) {
    Tell(audit);
    Open("ForceStartConversation", "Audit");
    game.Hover("The cabinet room smells of wet coats.");
    for (int tap = 0; tap < 2; ++tap) {
        game.PressControl(Control::MouseLeft);
        game.Wait(0.3);
    }
    game.Expect("Nobody gets a crown.");
}

// For a frame they stood where they were to slide to: when answers came, and when a line got its second row.
TEST_F(ConversationPanelTest, LinesSlideWhereOthersNeedTheirRoom) {
    std::string lines;
    for (int line = 0; line < 9; ++line)
        lines +=
            "<Ada>The cabinet room smells of wet coats, and of the men who wore them to the station.</Ada>";
    Tell(Talk("Coats", lines + R"(<menu> <choice say="Yes."/> <choice say="No."/> </menu>)"));
    Open("ForceStartConversation", "Coats");
    game.Hover("Continue");
    const RectTransform& first = RectTransform::Of(Lines().front()->Object());
    for (int frame = 0; frame < 300; ++frame) {
        if (frame % 20 == 0)
            game.PressControl(Control::MouseLeft);
        const float before = first.WorldArea().low.y;
        game.Step();
        EXPECT_NEAR(first.WorldArea().low.y, before, 30.0f);
    }
    game.Expect("No.");
}

// At whatever pace.
TEST_F(ConversationPanelTest, NoAnswerLiesWhereContinueWas) {
    Tell(Talk("Slow", R"(<Ada>Well?</Ada> <menu> <choice say="Yes."/> <choice say="No."/> </menu>)"));
    Open("ForceStartConversation", "Slow");
    game.Hover("Continue");
    for (int press = 0; press < 4; ++press) {
        game.PressControl(Control::MouseLeft);
        game.Wait(3.0);
    }
    EXPECT_EQ(LastLine(), "Well?");
    game.Expect("No.");
}

// It went with the panel, half written, and had been the instruction itself.
TEST_F(ConversationPanelTest, APressOnTheLastLineFirstLeavesItToBeRead) {
    const std::string last =
        "Land on the shore below the road, and not in the harbour, whatever the map says.";
    Tell(Talk("Order", "<Ada>Listen.</Ada><Ada>" + last +
                           "</Ada><Ada if=\"Game.Gold == 99\">Never said.</Ada><run>Game.Gold = 7</run>"));
    TakeGamepad();
    Open("ForceStartConversation", "Order");
    game.Pad("south");
    game.Expect("Land on");
    game.ExpectNo(last);
    game.Pad("south");
    game.Step();
    game.Expect(last);
    game.Wait(1.0);
    EXPECT_TRUE(Panel().IsShowing());
    game.Pad("south");
    game.Wait(1.0);
    EXPECT_FALSE(Panel().IsShowing());
    EXPECT_EQ(Value("Game.Gold"), "7");
}

// Impatient presses reach as far as the menu.
TEST_F(ConversationPanelTest, APressBeforeAMenuDoesNotSkipTheLineAfterIt) {
    Tell(Talk(
        "Quick",
        R"(<Ada>Well?</Ada> <menu> <choice say="Yes."> <Ada>Hm.</Ada> </choice> <choice say="No."/> </menu>
                          <menu> <choice say="Surely."/> </menu> <Ada>Good.</Ada>)"));
    Open("ForceStartConversation", "Quick");
    game.Press("space");
    game.Step(5);
    game.Press("space");
    game.Click("Yes.");
    game.Wait(0.5);
    EXPECT_EQ(LastLine(), "Yes.");
    game.Press("space");
    game.Expect("Hm.");
    game.Press("space");
    game.Click("Surely.");
    game.Wait(0.5);
    EXPECT_EQ(LastLine(), "Surely.");
}

TEST_F(ConversationPanelTest, CanBePlayedWithAGamepadAlone) {
    Tell(audit);
    TakeGamepad();
    Open("ForceStartConversation", "Audit");
    EXPECT_EQ(Selected(), "Continue");
    const FrameCounter& frame = Selection::Current()->Add<FrameCounter>();
    game.Pad("south");
    game.Wait(0.5);
    EXPECT_EQ(Selected(), "Continue");
    EXPECT_EQ(frame.count, 0) << "it stays there from line to line";
    game.Pad("south");
    game.Wait(0.5);
    EXPECT_EQ(Selected(), "Out of 4, one for the teachers.");
    game.Pad("down");
    game.Wait(0.5);
    game.Pad("south");
    game.Wait(0.5);
    EXPECT_EQ(LastLine(), "Nobody gets a crown.");
    EXPECT_EQ(Selected(), "Continue");
    game.Pad("east");
    game.Expect("Return to Conversation");
    game.Pad("north");
    game.Wait(1.0);
    EXPECT_TRUE(Panel().IsShowing());
    EXPECT_EQ(Selected(), "Continue");
}

// Rows are used again: another question would have had the place of the last answer framed.
TEST_F(ConversationPanelTest, NewAnswersBeginAtTheFirstAlsoAfterAChangeOfDevice) {
    Tell(Talk("Two", R"(<menu> <choice say="Now."/> <choice say="Later."/> </menu>
                        <menu> <choice say="Coal."/> <choice say="Wood."/> </menu>)"));
    TakeGamepad();
    Open("ForceStartConversation", "Two");
    game.Pad("down");
    game.Wait(0.5);
    ASSERT_EQ(Selected(), "Later.");
    const auto goOn = [this] {
        Panels::Instance()->EscapeMenuPanel()->Hide(); // it comes with another device
        game.Wait(1.0);
    };
    game.Press("tab");
    goOn();
    game.Pad("up");
    goOn();
    EXPECT_EQ(Selected(), "Later.") << "the question is the same";
    game.Press("tab");
    goOn();
    game.Click("Later.");
    game.Wait(1.0);
    game.Click("Continue");
    game.Wait(1.0);
    game.Pad("up");
    goOn();
    EXPECT_EQ(Selected(), "Coal.");
}

// On a phone an answer in the middle of the screen lost the frame in every second frame: nobody could give
// any.
TEST_F(ConversationPanelTest, AGamepadKeepsItsAnswerOnAPhone) {
    Platform::forceEnableMobileBackend = true;
    std::string answers;
    for (int i = 1; i <= 9; ++i)
        answers += "<choice say=\"Answer " + std::to_string(i) + "\"/>";
    Tell(Talk("Many", "<Ada>Which one?</Ada><menu>" + answers + "</menu>"));
    TakeGamepad();
    Open("ForceStartConversation", "Many");
    game.Pad("south");
    game.Wait(1.0);
    for (int i = 1; i <= 9; ++i) {
        EXPECT_EQ(Selected(), "Answer " + std::to_string(i));
        game.Pad("down");
        game.Wait(0.1);
    }
    Platform::forceEnableMobileBackend = false;
}

// The end of the first once finished the second, or never came.
TEST_F(ConversationPanelTest, AConversationThatReplacesAnotherEndsBoth) {
    Tell(Talk("First", R"(<Ada>One.</Ada> <Ada do='ForceStartConversation("Second")'>Never heard.</Ada>)") +
         Talk("Second", "<Osk>Two.</Osk>"));
    int firstEnds = 0;
    int fragmentEnds = 0;
    Panel().Setup(ArticyDataManager::Find<ConversationData>("First"), [&] { ++firstEnds; });
    Flow().RegisterToOnNextStoryFragmentEnd([&] { ++fragmentEnds; });
    game.Click("Continue");
    game.Expect("Two.");
    EXPECT_EQ(firstEnds, 1);
    EXPECT_TRUE(IsDone("First"));
    EXPECT_FALSE(IsDone("Second"));
    EXPECT_EQ(fragmentEnds, 0); // the story goes on once, with the second
    EXPECT_TRUE(Panel().IsShowing());
    game.Click("Continue");
    game.Wait(1.0);
    EXPECT_TRUE(IsDone("Second"));
    EXPECT_EQ(firstEnds, 1);
    EXPECT_EQ(fragmentEnds, 1);
    EXPECT_FALSE(Panel().IsShowing());
}

TEST_F(ConversationPanelTest, AWarsConversationStaysUntilItsEnd) {
    Tell(audit);
    Panel().Setup(ArticyDataManager::Find<ConversationData>("Audit"), {}, true);
    game.Wait(1.0);
    EXPECT_FALSE(Panel().IsMinimizable());
    Panels::Instance()->HideOrMinimizeCenteredPanels();
    EXPECT_TRUE(Panel().IsShowing());
    game.ExpectNo("Minimise");
}

TEST_F(ConversationPanelTest, OnlyWhoStillSpeaksIsLarge) {
    Tell(Talk(
        "Quarrel",
        R"(<Narrator do='AddConversant("Ada"); AddConversant("Osk"); AddConversant("Osk")'>Two men shout.</Narrator>
                            <Ada>No.</Ada> <Osk>Yes.</Osk> <Ada>No!</Ada> <Narrator do='RemoveConversant("Osk")'>He goes.</Narrator>
                            <Ada>Well.</Ada>)"));
    Open("ForceStartConversation", "Quarrel");
    const float normal = PortraitWidth("Ada");
    EXPECT_GT(normal, 100.0f);
    game.Press("space"); // Ada leaves for the top
    game.Step(4);
    game.Press("space"); // and Osk speaks already
    game.Wait(1.5);
    EXPECT_EQ(LastLine(), "Yes.");
    EXPECT_EQ(PortraitWidth("Ada"), normal);
    EXPECT_GT(PortraitWidth("Osk"), normal);
    game.Press("space");
    game.Wait(1.5);
    EXPECT_GT(PortraitWidth("Ada"), normal);
    EXPECT_EQ(PortraitWidth("Osk"), normal);
    const RectTransform& osk =
        RectTransform::Of(Panel().Object().Get<ConversantRow>()->Conversants()[1]->Object());
    const float height = osk.Height();
    game.Press("space");
    game.Step(12);
    EXPECT_LT(osk.Height(), 0.9f * height) << "he folds";
    game.Wait(1.5);
    EXPECT_EQ(PortraitWidth("Ada"), normal);
    EXPECT_EQ(PortraitWidth("Osk"), 0.0f);
}

// Their names flashed at the left edge of the screen as the codex closed.
TEST_F(ConversationPanelTest, PortraitsChangeTheirSizeBehindTheSheet) {
    Tell(audit);
    Open("ForceStartConversation", "Audit");
    game.Wait(1.0);
    const float normal = PortraitWidth("Osk");
    ConversantRow& row = *Panel().Object().Get<ConversantRow>();
    row.StandAtLeft(0.0f);
    game.Step(4);
    EXPECT_EQ(PortraitWidth("Osk"), normal);
    game.Wait(1.0);
    EXPECT_EQ(PortraitWidth("Osk"), 0.0f);
    row.StandAtRight();
    game.Step(4);
    EXPECT_EQ(PortraitWidth("Osk"), 0.0f);
    game.Wait(1.0);
    EXPECT_EQ(PortraitWidth("Osk"), normal);
}

TEST_F(ConversationPanelTest, AFaceStaysUnderTheMouseThatRestsOnIt) {
    Tell(audit);
    Open("ForceStartConversation", "Audit");
    game.Wait(1.0);
    game.Hover("Osk");
    const SceneObject* face = Pointer::Hovered();
    for (int frame = 0; frame < 4; ++frame) {
        game.Step();
        EXPECT_EQ(Pointer::Hovered(), face);
    }
}

TEST_F(ConversationPanelTest, TheLogKeepsTheLatestLines) {
    std::string lines;
    for (int i = 1; i <= 25; ++i)
        lines += "<Ada>Line " + std::to_string(i) + ".</Ada>";
    Tell(Talk("Long", lines));
    Open("ForceStartConversation", "Long");
    for (int i = 2; i <= 24; ++i) {
        game.Press("space");
        game.Step(10); // the next line comes before the typewriter is done
    }
    game.Wait(1.0);
    EXPECT_EQ(Lines().size(), 19u);
    game.Expect("Line 24.");
    game.ExpectNo("Line 5.");
    game.ExpectNo("Ada Voss:"); // she began to speak long ago
}

// It went on to the paper's watermark, and nothing of the text was left.
TEST_F(ConversationPanelTest, ScrollingUpEndsAtTheFirstLine) {
    std::string answers;
    for (int i = 1; i <= 8; ++i)
        answers += "<choice say=\"" + std::to_string(i) + " crowns.\"/>";
    Tell(Talk("Price", "<Ada>How many?</Ada><menu>" + answers + "</menu>"));
    Open("ForceStartConversation", "Price");
    game.Click("Continue");
    game.Expect("8 crowns.");
    game.Hover("How many?");
    game.Scroll(20.0f);
    game.Wait(1.0);
    game.Expect("How many?");
}

// The mouse lies there after each press, and the wheel did nothing.
TEST_F(ConversationPanelTest, TheWheelMovesTheLinesAlsoOverTheAnswers) {
    std::string lines = "<Ada>How many?</Ada>";
    for (int i = 1; i <= 15; ++i)
        lines += "<Osk>" + std::to_string(i) + " crowns.</Osk>";
    Tell(Talk("Price", lines + "<menu><choice say=\"Enough.\"/></menu>"));
    Open("ForceStartConversation", "Price");
    game.ListenFor("Enough.");
    game.ExpectNo("How many?");
    game.Hover("Enough.");
    game.Scroll(20.0f);
    game.Expect("How many?");
}

TEST_F(ConversationPanelTest, LinesReadBeforeRunOnWhenThePlayerWantsThat) {
    game.Build("<Object name=\"Options\"><OptionsManager/></Object>");
    Managers::Instance()->Initialize();
    const Ref<OptionsManager> options = Managers::Instance()->OptionsManager();
    Tell(audit);
    Open("ForceStartConversation", "Audit");
    options->SetSkipText(OptionsManager::SkipTextState::On);
    game.Click("Continue");
    game.Wait(1.0);
    EXPECT_EQ(LastLine(), "We have 4 millions left.");
    Open("ForceStartConversation", "Audit");
    game.Wait(1.0);
    game.Click("Nobody gets a crown.");
    game.Wait(1.0);
    EXPECT_EQ(LastLine(), "Nobody gets a crown."); // the player's own lines wait

    // Under the pause menu they wait.
    Panels::Instance()->EscapeMenuPanel()->Show();
    Open("ForceStartConversation", "Audit");
    game.Wait(1.0);
    EXPECT_EQ(LastLine(), "The cabinet room smells of wet coats.");
    Panels::Instance()->EscapeMenuPanel()->Hide();
    game.Wait(1.0);
    EXPECT_EQ(LastLine(), "We have 4 millions left.");
    options->SetSkipText(OptionsManager::SkipTextState::Off);
}

// The answer was a press, and so was the skip after it: two of them in one frame count as one.
TEST_F(ConversationPanelTest, LinesReadBeforeRunOnWhateverWasAnswered) {
    game.Build("<Object name=\"Options\"><OptionsManager/></Object>");
    Managers::Instance()->Initialize();
    const Ref<OptionsManager> options = Managers::Instance()->OptionsManager();
    Tell(Talk("Door", R"(<menu> <choice menu="A nod."/> </menu> <Ada>Good.</Ada>
                         <Ada do='ForceStartDecision("Door")'>Then there is the door.</Ada> <run>End()</run>)") +
         R"xml(<Decision name="Door" AppBundle="Base" StoryPack_1="StoryPack_Main" DecisionName="A door">
            <slot DecisionOptionText="Shut it"/> </Decision>)xml");
    Open("ForceStartConversation", "Door");
    game.Click("A nod.");
    game.Wait(1.0);
    EXPECT_EQ(LastLine(), "Good.");
    game.Click("Continue");
    game.Click("Shut it");
    game.Wait(2.0);
    EXPECT_EQ(LastLine(), "Then there is the door.");
    game.Click("Continue");
    game.Wait(1.0);

    options->SetSkipText(OptionsManager::SkipTextState::On);
    Open("ForceStartConversation", "Door");
    game.Click("A nod.");
    game.Click("Shut it");
    game.Wait(2.0);
    EXPECT_FALSE(Panel().IsShowing());
    options->SetSkipText(OptionsManager::SkipTextState::Off);
}

TEST_F(ConversationPanelTest, MistakesOfTheStoryAreNamed) {
    Tell(
        Talk("Odd",
             R"(<Narrator do='AddConversant("Nobody"); UpdateCharacterName("Ada", "Ada Krell")'>Hm.</Narrator>
                        <Ada>It's me.</Ada>)"));
    Open("ForceStartConversation", "Nothing");
    Open("ForceStartConversation", "Odd");
    game.Press("space");
    game.Expect("ADA KRELL");
    const std::vector<std::string> errors = game.Log().Errors();
    ASSERT_EQ(errors.size(), 2u);
    EXPECT_NE(errors[0].find("Cant find conversation with name: Nothing"), std::string::npos);
    EXPECT_NE(errors[1].find("Can't find character data with name: Nobody"), std::string::npos);
    expectedErrors = 2;
}
