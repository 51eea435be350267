#include "ui/story/choices/PagedDecisionPanel.h"
#include "flow/GameFlowManager.h"
#include "ui/framework/panels/Panels.h"
#include "ui/story/FragmentsFixture.h"
#include "ui/story/choices/TemplatePagedDecisionsPage.h"

namespace {

constexpr const char* night = R"xml(
    <variables set="Night"> <number name="Left" value="10"/> <number name="Calm" value="3"/> <text name="Said"/> </variables>
    <Conversation name="Council" AppBundle="Base" StoryPack_1="StoryPack_Main" Dialogue="Council"/>
    <conversation title="Council">
        <Ada do='ShowPagedDecisionsPanel("Night")'>Divide it.</Ada> <Ada>Good night, then. {Night.Said}</Ada> <run>End()</run>
    </conversation>
    <Conversation name="Clerk" AppBundle="Base" StoryPack_1="StoryPack_Main" Dialogue="Clerk"/>
    <conversation title="Clerk"> <Ada>Written down.</Ada> <run>End()</run> </conversation>

    <PagedDecisionPanel name="Night" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="The Night" PanelCounterText="Sacks left"
        PanelCounterVariable="Night.Left" PanelBarText="Calm" PanelBarVariable="Night.Calm" PanelBarMin="0" PanelBarMax="10"
        PreventFinishOnNoChange="True" ConversationOnFinish="Clerk">
        <slot Page="Docks"/> <slot Page="Lost"/> <slot Page="Beds"/>
    </PagedDecisionPanel>
    <CarouselChoicePage name="Docks" Title="The docks"> <slot Option="Soup"/> <slot Option="Gone"/> <slot Option="Lamps"/> </CarouselChoicePage>
    <CarouselChoiceOption name="Soup" Title="Soup" PanelCounterIncrement="-2" Instruction='Night.Said = "soup"'/>
    <CarouselChoiceOption name="Lamps" Title="Lamps" PanelCounterIncrement="-1" PanelBarIncrement="2" Instruction='Night.Said = "lamps"'/>
    <MultipleChoicePage name="Beds" Title="The wards" MinimumChoiceCount="1" MaximumChoiceCount="2">
        <slot Option="First"/> <slot Option="Second"/> <slot Option="Third"/> <slot Option="Closed"/>
    </MultipleChoicePage>
    <MultipleChoiceOption name="First" Title="Ward one" PanelCounterIncrement="-3"/>
    <MultipleChoiceOption name="Second" Title="Ward two" PanelCounterIncrement="-3" Instruction="Game.Gold += 1"/>
    <MultipleChoiceOption name="Third" Title="Ward three" PanelCounterIncrement="-3"/>
    <MultipleChoiceOption name="Closed" Title="Ward four" Condition="Game.Gold > 90"/>)xml";

using PagedDecisionPanelTest = FragmentsFixture;

} // namespace

TEST_F(PagedDecisionPanelTest, AllChoicesCountTogetherAndTheConversationGoesOnAfterTheFollowUp) {
    Tell(night);
    expectedErrors = 2; // a page and an option that nobody has written
    Open("ForceStartConversation", "Council");
    game.Expect("The Night");
    game.Expect("8"); // the first soup is on the fire already
    Panels::Instance()->PagedDecisionPanel()->OnCloseButtonClick();
    game.Press("escape");
    game.Press("escape");
    game.Click("Previous Option"); // round to the last
    game.Expect("Lamps");
    game.Expect("9");
    game.Click("Next Page");
    game.ExpectNo("Ward four");
    EXPECT_THROW(game.Click("Decide"), std::exception); // nothing is ticked
    game.Click("Ward one");
    game.Click("Ward two");
    game.Expect("3");
    EXPECT_THROW(game.Click("Ward three"), std::exception); // two are enough
    game.Click("Decide");
    game.Click("No");
    game.Click("Decide");
    game.Click("Yes");
    game.Expect("Written down.");
    game.Expect("ADA VOSS"); // who has spoken last before it
    EXPECT_EQ(Value("Night.Left"), "3");
    EXPECT_EQ(Value("Night.Calm"), "5");
    EXPECT_EQ(Value("Game.Gold"), "5");
    game.ExpectNo("Good night, then.");
    game.Click("Continue");
    game.Expect("Good night, then. lamps");
}

TEST_F(PagedDecisionPanelTest, TheGamepadTurnsCarouselAndPages) {
    Tell(night);
    expectedErrors = 2;
    TakeGamepad();
    Open("ShowPagedDecisionsPanel", "Night");
    game.Pad("right");
    game.Expect("Lamps");
    game.Pad("down");
    game.Pad("south");
    game.Wait(0.5);
    EXPECT_EQ(Selected(), "Ward one");
    game.Pad("south");
    game.Pad("east"); // it can't be put aside
    game.Wait(0.5);
    game.Choose("Decide");
    game.Choose("Yes");
    game.Expect("Written down.");
    EXPECT_EQ(Value("Night.Left"), "6");
}

// "Down" led past it to "Decide": who had chosen with large letters never read what else there was.
TEST_F(PagedDecisionPanelTest, TheGamepadReachesWhatCannotBeTickedAnyMore) {
    Tell(night);
    expectedErrors = 2;
    TakeGamepad();
    Open("ShowPagedDecisionsPanel", "Night");
    game.Choose("Next Page");
    game.Choose("Ward one");
    game.Choose("Ward two");
    game.Pad("down");
    EXPECT_EQ(Selected(), "Ward three");
    game.Pad("south");
    game.ExpectNo("-1"); // sacks left
}

// "Decide" waited for a change and for a second option, and there was none.
TEST_F(PagedDecisionPanelTest, WhoHasChosenAllThereIsMayDecide) {
    Tell(R"xml(<PagedDecisionPanel name="Poor" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="Poor"
            PreventFinishOnNoChange="True"> <slot Page="Meals"/> </PagedDecisionPanel>
        <MultipleChoicePage name="Meals" Title="Meals" MinimumChoiceCount="2" MaximumChoiceCount="2">
            <slot Option="Bread"/> <slot Option="Roast"/> </MultipleChoicePage>
        <MultipleChoiceOption name="Bread" Title="Bread"/>
        <MultipleChoiceOption name="Roast" Title="Roast" Condition="Game.Gold > 90"/>)xml");
    Open("ShowPagedDecisionsPanel", "Poor");
    game.Click("Bread");
    game.Click("Decide");
    game.Click("Yes");
}

TEST_F(PagedDecisionPanelTest, TellsHowManyToChoose) {
    struct Case {
        int minimum, maximum;
        const char* text;
    };
    for (const Case& asked : {Case{1, 1, "Select one of the following options:"},
                              Case{0, 1, "Select one or none of the following options:"},
                              Case{0, -1, "Select any, all or none of the following options:"},
                              Case{3, 3, "Select 3 of the following options:"},
                              Case{0, 4, "Select none or up to 4 of the following options:"},
                              Case{2, -1, "Select at least 2 of the following options:"},
                              Case{2, 3, "Select at least 2 and up to 3 of the following options:"},
                              Case{0, 0, ""}, Case{-1, 3, ""}, Case{2, 0, ""}})
        EXPECT_EQ(TemplatePagedDecisionsPage::GetChoiceAmountText(asked.minimum, asked.maximum), asked.text);
}

// The callback was once lost with the name, and the president's looks were asked for at every load.
TEST_F(PagedDecisionPanelTest, AFollowUpThatNobodyHasWrittenEndsTheChain) {
    Tell(R"xml(<PagedDecisionPanel name="Alone" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="Alone"
        PagedDecisionPanelOnFinish="Nothing"/>)xml");
    expectedErrors = 1;
    int ended = 0;
    FollowUp{.pagedDecisionPanel = "Alone", .conversation = ""}.Start([&ended] { ++ended; });
    game.Wait(1.0);
    game.Click("Decide");
    game.Click("Yes");
    EXPECT_EQ(ended, 0);
    game.Wait(1.0);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(Flow().IsStoryFragmentActive());
    EXPECT_FALSE(Panels::Instance()->IsAnyFollowUpTransitionInProgress());
}
