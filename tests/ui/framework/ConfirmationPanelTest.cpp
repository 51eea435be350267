#include "ui/framework/PanelsFixture.h"

#include "platform/ui/RectTransform.h"

using ConfirmationPanelTest = PanelsFixture;
using Answers = std::vector<std::string>;

// The next prompt is laid out on the same buttons during the click.
TEST_F(ConfirmationPanelTest, TheLatestIsAnsweredFirstByAnyDevice) {
    Ask("Army?");
    Ask("Bread?");
    Ask("Coal?");
    Ask("Debt?");
    game.Expect("Debt?");
    game.Click("Yes");
    game.Expect("Army?");
    game.Tap("Row/First");
    game.Expect("Bread?");
    SetInputType(GameManager::InputType::Gamepad);
    game.Wait(0.5);
    game.Pad("south"); // the harmless one is selected, and only framed after a finger
    game.Pad("south");
    game.Expect("Coal?");
    game.Wait(0.5);
    game.Pad("east");
    game.ExpectNo("Coal?");
    EXPECT_EQ(answers, (Answers{"Debt? Yes", "Army? No", "Bread? No", "Coal? ..."}));
    EXPECT_FALSE(Registry().ConfirmationPanel()->IsShowing());
}

// The second of two quick presses once answered what nobody had read, and a third one loaded a save.
TEST_F(ConfirmationPanelTest, APromptThatStillAppearsIsNotAnswered) {
    SetInputType(GameManager::InputType::Gamepad);
    Ask("Bread?");
    Ask("Army?");
    for (const char* question : {"Army?", "Bread?"}) {
        game.Wait(0.1);
        game.Pad("south");
        game.Wait(0.5);
        game.Expect(question);
        game.Pad("south");
    }
    EXPECT_EQ(answers, (Answers{"Army? No", "Bread? No"}));
}

// A gamepad's button for the pause said "No", and turned pages unread.
TEST_F(ConfirmationPanelTest, EscapeCancelsAndTheGamepadsPauseDoesnt) {
    SetInputType(GameManager::InputType::Gamepad);
    Ask("Bread?");
    game.Wait(0.5);
    game.Pad("start");
    game.Wait(0.5);
    game.Expect("Bread?");
    game.Press("escape");
    game.ExpectNo("Bread?");
    EXPECT_EQ(answers, Answers{"Bread? ..."});
}

TEST_F(ConfirmationPanelTest, APromptThatAsksAgainDisplacesTheNext) {
    Ask("Waiting?");
    Ask("First?")->buttonAction_2 = [this] { Ask("Second?"); };
    game.Click("Yes");
    game.Expect("Second?");
    game.Click("Yes");
    game.Expect("Waiting?");
    EXPECT_EQ(answers, Answers{"Second? Yes"});
}

TEST_F(ConfirmationPanelTest, HiddenPromptsTellTheirCallersOnce) {
    const Ref<Prompt> first = Ask("Army?");
    Ask("Bread?");
    Registry().ConfirmationPanel()->Setup(first); // waits already
    Registry().ConfirmationPanel()->Hide();
    EXPECT_EQ(answers, (Answers{"Bread? ...", "Army? ..."}));
    Ask("Coal?");
    game.Wait(0.5);
    game.Click("No");
    game.ExpectNo("Coal?");
    EXPECT_EQ(answers.size(), 3u) << "what was put away doesn't come back";
}

TEST_F(ConfirmationPanelTest, AMovementThatIsOvertakenEndsInTheLatestState) {
    Ask("Army?");
    Registry().ConfirmationPanel()->Hide();
    game.Step(3);
    Ask("Bread?");
    game.Wait(1.0);
    game.Click("Yes");
    game.Step(3);
    Ask("Coal?");
    game.Wait(1.0);
    Registry().ConfirmationPanel()->Hide();
    game.Wait(1.0);
    game.ExpectNo("Coal?");
    Panel("Act").Setup("Railway Act");
    game.Wait(1.0);
    game.Click("Close"); // nothing catches the click
    EXPECT_FALSE(Panel("Act").IsShowing());
}

TEST_F(ConfirmationPanelTest, StandsWhereItIsWanted) {
    const auto prompt = MakeShared<Prompt>();
    prompt->subtitleData = "Here";
    prompt->buttonTextData_3 = "OK";
    prompt->panelStyle = ConfirmationPanel::PanelStyle::Narrow;
    prompt->panelAlignment = ConfirmationPanel::PanelAlignment::BottomRight;
    Registry().ConfirmationPanel()->Setup(prompt);
    game.Wait(1.0);
    const SceneObject& sheet = *Registry().ConfirmationPanel()->Object().Find("Room/Sheet");
    const Rectangle area = sheet.Get<RectTransform>()->WorldArea();
    EXPECT_NEAR(area.high.x, 1920.0f * 0.92f, 1.0f);
    EXPECT_NEAR(area.low.y, 1080.0f * 0.08f, 1.0f);
    EXPECT_NEAR(area.high.x - area.low.x, 600.0f, 1.0f);
}

// With large letters on a phone, the answers to a conflict of saves lay below the screen.
TEST_F(ConfirmationPanelTest, ALongQuestionKeepsItsAnswersOnTheScreen) {
    std::string question = "Bread?";
    for (int i = 0; i < 60; ++i)
        question += "<br>Or coal?";
    Ask(question);
    game.Wait(1.0);
    game.Read();
    game.Click("Yes");
    EXPECT_EQ(answers.size(), 1u);
}
