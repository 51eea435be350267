#include "ui/story/choices/TutorialPanel.h"
#include "platform/ui/ScrollView.h"
#include "ui/framework/panels/Panels.h"
#include "ui/story/FragmentsFixture.h"
#include "ui/story/choices/TemplateTutorialPage.h"

namespace {

constexpr const char* lessons = R"xml(
    <TutorialPanel name="Desk" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="The desk">
        <slot Page="Ink"/> <slot Page="Lost"/> <slot Page="Keys"/> </TutorialPanel>
    <TutorialPage name="Ink" Title="It freezes" Description="Here.\nAnd here."/>
    <TutorialPage name="Keys" Title="There are three"/>
    <TutorialPanel name="War_Tutorial_Panel" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="The guns"> <slot Page="Keys"/> </TutorialPanel>
    <Conversation name="Talk" AppBundle="Base" StoryPack_1="StoryPack_Main" Dialogue="Talk"/>
    <conversation title="Talk"> <Ada do='SetupAndShowTutorialPanel("Desk")'>Sit down.</Ada> <Ada>Comfortable?</Ada> </conversation>)xml";

using TutorialPanelTest = FragmentsFixture;

} // namespace

TEST_F(TutorialPanelTest, ItsPagesTurnAndCancelClosesIt) {
    Tell(lessons);
    Open("ForceStartConversation", "Talk");
    game.Expect("It freezes");
    game.ExpectNo("Back");
    game.Click("Next Page");
    game.Expect("There are three");
    game.ExpectNo("Next Page");
    game.Click("Back");
    TakeGamepad();
    EXPECT_EQ(Selected(), "Next");
    game.Pad("south");
    EXPECT_EQ(Selected(), "Done"); // and not "Back": who presses on gets out
    game.Pad("east");
    game.Wait(1.0);
    const Ref<TutorialPanel> panel = Panels::Instance()->TutorialPanel();
    EXPECT_FALSE(panel->IsShowing());
    game.Expect("Sit down.");
    panel->Show();
    game.Expect("It freezes"); // who has read it to its end begins anew
}

// With large letters one press turned a page whose end nobody had seen.
TEST_F(TutorialPanelTest, ALongPageIsSeenToItsEndBeforeItTurns) {
    std::string page = R"(<TutorialPanel name="Rules" AppBundle="Base" StoryPack_1="StoryPack_Main">
        <slot Page="Long"/> <slot Page="Short"/> </TutorialPanel>
        <TutorialPage name="Short" Title="The end"/> <TutorialPage name="Long" Title="Rules" Description=")";
    for (int i = 0; i < 80; ++i)
        page += R"(Don't.\n)";
    Tell(page + "\"/>");
    Open("SetupAndShowTutorialPanel", "Rules");
    TakeGamepad();
    const ScrollView* view =
        Panels::Instance()->TutorialPanel()->Object().GetInChildren<ScrollView>().front();
    float seen = view->VerticalPosition();
    EXPECT_EQ(seen, 1.0f);
    for (int presses = 0; presses < 20 && view->Object().IsActiveInTree(); ++presses) {
        seen = view->VerticalPosition();
        game.Pad("south");
        game.Wait(0.5);
    }
    EXPECT_NEAR(seen, 0.0f, 0.01f);
    game.Expect("The end");
    game.Pad("south");
    game.Wait(1.0);
    Panels::Instance()->TutorialPanel()->Show();
    EXPECT_EQ(view->VerticalPosition(), 1.0f); // and not where it was left
}

// It once showed the tutorial of before, or an empty sheet.
TEST_F(TutorialPanelTest, AnUnknownOneIsNotOpened) {
    Tell(lessons);
    expectedErrors = 1;
    Open("SetupAndShowTutorialPanel", "Cellar");
    EXPECT_FALSE(Panels::Instance()->TutorialPanel()->IsShowing());
    Panels::Instance()->TutorialPanel()->Setup("Cellar"); // a story without a war has none for it either
}

TEST_F(TutorialPanelTest, ItsToggleFollowsIt) {
    game.Build(
        R"xml(<Object name="Screen"> <Canvas order="60"/> <Object name="Help" id="help"> <RectTransform anchor="topLeft" size="80"/> <Sheet/>
        <Toggle> <on event="onValueChanged" call="help.OnToggleStateChange"/> </Toggle> <TutorialTogglePanel toggle="help"/> </Object> </Object>)xml");
    Tell(lessons);
    const Ref<TutorialPanel> panel = Panels::Instance()->TutorialPanel();
    panel->Setup(panel->warTutorialNameInDatabase);
    game.Click("Help");
    game.Expect("The guns");
    panel->Hide();
    game.Wait(1.0);
    game.Click("Help"); // opens it again: the toggle went off with the panel
    game.Expect("The guns");
    game.Click("Help");
    EXPECT_FALSE(panel->IsShowing());
    TakeGamepad();
    EXPECT_TRUE(ScreenReader::Find("Help").empty()) << "no button of a gamepad reaches it";
}

TEST_F(TutorialPanelTest, ReadsWhatABackslashStandsFor) {
    for (const auto& [written, read] :
         {std::pair(R"(One.\nTwo.)", "One.\nTwo."), std::pair(R"(a\\b\.)", "a\\b."),
          std::pair(R"(\u00e9\x41)", "éA"), std::pair(R"(\q \x4 \u12 \)", R"(\q \x4 \u12 \)")})
        EXPECT_EQ(TemplateTutorialPage::Unescaped(written), read);
}
