#include "ui/story/closing/SummaryPanel.h"
#include "narrative/records/people/CharacterDetailsSectionData.h"
#include "narrative/records/people/CompassConfigurationData.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/input/Input.h"
#include "platform/ui/ScrollView.h"
#include "ui/framework/panels/Panels.h"
#include "ui/story/FragmentsFixture.h"

namespace {

constexpr const char* ending = R"xml(
    <variables set="BaseGameEnd"> <number name="X" value="-7"/> <number name="Y" value="99"/> <number name="GridX"/> <number name="GridY"/> </variables>
    <CharacterDetailsPanel name="File" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="Toma Vashk" Subtitle="President">
        <slot Section="Known"/> <slot Section="Never"/> <slot Section="Lost"/> </CharacterDetailsPanel>
    <CharacterDetailsSection name="Known" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="Known for" IsAdditive="True">
        <slot Condition="true" Value="a tram"/> <slot Condition="Game.Gold == 4" Value="four coins"/> <slot Condition="Game.Gold == 5" Value="five"/> </CharacterDetailsSection>
    <CharacterDetailsSection name="Never" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="Regrets"> <slot Condition="false" Value="None"/> </CharacterDetailsSection>
    <Summary name="End" AppBundle="Base" StoryPack_1="StoryPack_Main" SummaryTitle="A winter"> <slot Segment="Money"/> <slot Segment="Silence"/> <slot Segment="Vote"/> <slot Segment="Lost"/> </Summary>
    <SummarySegment name="Money" AppBundle="Base" StoryPack_1="StoryPack_Main" DefaultSegmentText="Nothing was left.">
        <slot Condition="Game.Gold == 4" SegmentText="There were {Game.Gold} coins."/> <slot Condition="true" SegmentText="There was something."/> </SummarySegment>
    <SummarySegment name="Silence" AppBundle="Base" StoryPack_1="StoryPack_Main"> <slot Condition="false" SegmentText="No."/> </SummarySegment>
    <SummarySegment name="Vote" AppBundle="Base" StoryPack_1="StoryPack_Main" DefaultSegmentText="Voted out."/>
    <CompassConfiguration name="Compass" AppBundle="Base" StoryPack_1="StoryPack_Main" XVariable="BaseGameEnd.X" YVariable="BaseGameEnd.Y"
        MinX="-10" MaxX="10" MinY="-10" MaxY="10" GridXVariable="BaseGameEnd.GridX" GridYVariable="BaseGameEnd.GridY" FlipPlayerYAxis="True"
        TopTitle="Orders" BottomTitle="Asks" LeftTitle="Spends" RightTitle="Saves"/>
    <CompassTitle name="Words" AppBundle="Base" StoryPack_1="StoryPack_Main" MainTitle="Where you stood"> <slot Condition="BaseGameEnd.GridX == -7" Text="Left of the door"/> </CompassTitle>
    <CompassCharacterGroup name="Cabinet" AppBundle="Base" StoryPack_1="StoryPack_Main" GroupTitle="The cabinet"> <slot Character="AdaThere"/> </CompassCharacterGroup>
    <CompassCharacter name="AdaThere" AppBundle="Base" StoryPack_1="StoryPack_Main" Character="Ada" GridX="3" GridY="3"/>
    <CompassCharacter name="OskThere" AppBundle="Base" StoryPack_1="StoryPack_Main" Character="Osk" GridX="-3" GridY="3"/>
    <CompassCharacter name="HalvarThere" AppBundle="Base" StoryPack_1="StoryPack_Main" Character="Halvar" GridX="-7" GridY="-10"/>)xml";

class SummaryPanelTest : public FragmentsFixture {
protected:
    SummaryPanelTest() {
        game.Build(R"(<Object name="End"> <Include file="panels/Summary.xml"/> </Object>)");
        Panels::Instance()->AcquireReferences();
    }

    void Begin(const std::string& story) {
        Tell(story);
        expectedErrors += 2; // this president has no looks, twice
        Summary().Setup();
        game.Wait(1.5);
    }
    static SummaryPanel& Summary() { return *Panels::Instance()->SummaryPanel(); }
};

} // namespace

TEST_F(SummaryPanelTest, TellsWhoThePlayerWasAndWhatBecameOfEverybody) {
    Begin(ending);
    game.Expect("four coins, a tram");
    game.ExpectNo("Regrets:");
    game.Click("Next/Text");
    game.Expect("There were 4 coins.");
    EXPECT_EQ(Summary().GetSummaryText(), "• There were 4 coins.<br>• Voted out.<br>");
    game.Click("Back");
    game.Expect("four coins, a tram");
}

// With large letters a gamepad read three lines of what had become of everybody, and one press led past them.
TEST_F(SummaryPanelTest, AGamepadReadsTheLastPageToItsEnd) {
    std::string story = ending;
    for (int i = 0; i < 200; ++i)
        story.insert(story.find("Voted out."), "The votes were counted, and then they were counted again. ");
    Begin(story);
    TakeGamepad();
    game.Choose("Next/Text");
    game.Wait(1.0);
    game.Choose("Next/Text");
    game.ExpectNo("Are you sure you want to end the game?");
    Input::Send(
        {.time = Time::RealSeconds(), .control = Control::RightStick, .value = {0.0f, -1.0f}, .text = ""});
    game.Wait(2.0);
    EXPECT_NEAR(Summary().Object().GetInChildren<ScrollView>().back()->VerticalPosition(), 0.0f, 0.01f);
}

// The end of a story leads to its credits and nowhere else.
TEST_F(SummaryPanelTest, TheEndIsAskedForAndCannotBeCancelled) {
    Begin(ending);
    game.Click("Next/Text");
    game.Click("Next/Text"); // it says "End" now
    game.Expect("Are you sure you want to end the game?");
    game.Click("No");
    game.Wait(1.0);
    Summary().OnCloseButtonClick();
    Summary().OnCloseButtonClick();
    EXPECT_TRUE(Summary().IsShowing());
}

TEST_F(SummaryPanelTest, TheCompassWritesWhereThePlayerStandsAndItsGroupsCanBeHidden) {
    Begin(ending);
    EXPECT_EQ(Value("BaseGameEnd.GridX"), "-7");
    EXPECT_EQ(Value("BaseGameEnd.GridY"), "-10");
    game.Expect("Left of the door");
    game.Hover("People/Person");
    game.Expect("Ada Voss");
    game.Click("The cabinet");
    game.Wait(0.2);
    game.Hover("Where you stood");
    game.ExpectNo("Ada Voss");
}

TEST_F(SummaryPanelTest, AStoryWithoutAnEndingHasAnEmptyOne) {
    Tell("");
    expectedErrors = 1; // nothing is known of the player
    Summary().Setup();
    EXPECT_EQ(Summary().GetSummaryTitleText() + Summary().GetSummaryText(), "");
    EXPECT_TRUE(Summary().IsShowing());
}

TEST(CompassConfigurationDataTest, AVariableBecomesAPlaceOnTheGrid) {
    struct Case {
        int value, minimum, maximum;
        bool isFlipped;
        int place;
    };
    for (const Case& example :
         {Case{10, -10, 10, false, 10}, Case{5, -10, 10, false, 5}, Case{-7, -10, 10, false, -7},
          Case{99, -10, 10, true, -10}, Case{3, 0, 0, false, 0}}) {
        CompassConfigurationData compass;
        CompassConfigurationProperties& axes = compass.compassConfigurationProperties;
        axes.minX = example.minimum;
        axes.maxX = example.maximum;
        axes.flipPlayerXAxis = example.isFlipped;
        EXPECT_EQ(compass.GridX(example.value, 21), example.place) << example.value;
    }
}
