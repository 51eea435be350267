#include "saves/PersistenceManager.h"
#include "ui/story/FragmentPictures.h"
#include "ui/story/choices/ReusableDecreesPanel.h"

namespace {

constexpr const char* cabinet = R"xml(
    <variables set="BaseGameDecrees"> <text name="InCounsel"/> </variables>
    <DecreeApprovalCharacter name="AskedAda" Character="Ada"/> <DecreeApprovalCharacter name="AskedOsk" Character="Osk"/>
    <DecreeApprovalCharacter name="AskedHalvar" Character="Halvar" CharacterTitleOverride="Army, and whatever else has wheels"/>
    <DecreeApproval name="Yes" DecreeApprovalCharacter="AskedAda"> <slot Approval="1"/> </DecreeApproval>
    <DecreeApproval name="No" DecreeApprovalCharacter="AskedOsk"> <slot Approval="-1"/> </DecreeApproval>
    <DecreeApproval name="Perhaps" DecreeApprovalCharacter="AskedHalvar"> <slot Approval="0"/> </DecreeApproval>
    <ReusableDecreesPanel name="Folder" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="Vera Odrin's folder"/>
    <Decree name="Roof" AppBundle="Base" StoryPack_1="StoryPack_Main" AssignedDecreePanel="Folder" DecreeCategory="1" Title="The Roof"
        CostText="A million, and some explaining at Merrowick" IsNotificationActive="True">
        <Description>
            The roof over the cabinet room shall be mended, from the outside, before the new year.

            The slater was here as an apprentice, under the president before last. He has looked at the leak and says
            that it has come on nicely.
        </Description>
        <slot DecreeApproval="Yes"/> <slot DecreeApproval="Perhaps"/> <slot DecreeApproval="No"/>
    </Decree>
    <Decree name="Steps" AppBundle="Base" StoryPack_1="StoryPack_Main" AssignedDecreePanel="Folder" DecreeCategory="1" Title="Steps at Brannoc Quay" IsNotificationActive="True"/>
    <Decree name="Stove" AppBundle="Base" StoryPack_1="StoryPack_Main" AssignedDecreePanel="Folder" DecreeCategory="1" Title="A Stove for the Balcony" IsEnacted="True"/>
    <Decree name="Door" AppBundle="Base" StoryPack_1="StoryPack_Main" AssignedDecreePanel="Folder" DecreeCategory="1"
        Title="A Third Door, for Those Who Have Come about the First Two" CostText="Nobody has dared to ask">
        <Description>
            Whoever comes about the first door shall leave by the second. Whoever comes about the second shall be shown the
            third, which is painted on.

            The painter has been here since Tuesday. He would like to know which way it opens.
        </Description>
        <slot DecreeApproval="Yes"/> <slot DecreeApproval="Perhaps"/> <slot DecreeApproval="No"/> <slot DecreeApproval="Yes"/> <slot DecreeApproval="Perhaps"/> <slot DecreeApproval="No"/>
        <slot DecreeApproval="Yes"/> <slot DecreeApproval="Perhaps"/> <slot DecreeApproval="No"/> <slot DecreeApproval="Yes"/> <slot DecreeApproval="Perhaps"/> <slot DecreeApproval="No"/>
        <slot DecreeApproval="Yes"/> <slot DecreeApproval="Perhaps"/> <slot DecreeApproval="No"/> <slot DecreeApproval="Yes"/> <slot DecreeApproval="Perhaps"/> <slot DecreeApproval="No"/>
        <slot ErrorCondition="Game.Gold > 0" ErrorMessage="The Treasury holds less than a million."/>
        <slot ErrorCondition="Game.Gold > 0" ErrorMessage="It is raining. Roofers don't go up in the rain. That is how it is."/>
        <slot ErrorCondition="Game.Gold > 0" ErrorMessage="The painter has left."/>
        <slot ErrorCondition="Game.Gold > 0" ErrorMessage="There is a wall where the door would have to be."/>
        <slot ErrorCondition="Game.Gold > 0" ErrorMessage="Nobody has read the second page."/>
    </Decree>
    <OneTimeDecreesPanel name="Ink" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="Ink for Two" Subtitle="It has thawed for two signatures. The rest is still ice." MaxNumberOfEnactedDecrees="2"/>
    <Decree name="Bread" AppBundle="Base" StoryPack_1="StoryPack_Main" AssignedDecreePanel="Ink" Title="Bread on Sundays"> <Description>On Sundays too.</Description> </Decree>
    <Decree name="Games" AppBundle="Base" StoryPack_1="StoryPack_Main" AssignedDecreePanel="Ink" Title="Games in the Gallery"/>
    <Decree name="Skates" AppBundle="Base" StoryPack_1="StoryPack_Main" AssignedDecreePanel="Ink" Title="Skates for the Postmen"/>

    <PagedDecisionPanel name="Night" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="Fifteen Wagons" PanelCounterText="Wagons left"
        PanelCounterVariable="Game.Gold" PanelBarText="How the country sleeps" PanelBarVariable="Game.Gold" PanelBarMin="0" PanelBarMax="10">
        <slot Page="Docks"/> <slot Page="Windows"/> </PagedDecisionPanel>
    <CarouselChoicePage name="Docks" Title="Merrowick. The cranes haven't turned since Sunday." ImageName="decision_docks"> <slot Option="Two"/> <slot Option="Four"/> </CarouselChoicePage>
    <CarouselChoiceOption name="Two" Title="Two wagons" Description="One crane turns by day. The men take turns at warming it."/>
    <CarouselChoiceOption name="Four" Title="Four wagons" Description="All of them."/>
    <MultipleChoicePage name="Windows" Title="Which windows stay lit?" Subtitle="A wagon each. The others are told that it's the wind." MinimumChoiceCount="1" MaximumChoiceCount="3">
        <slot Option="W1"/> <slot Option="W2"/> <slot Option="W3"/> <slot Option="W4"/> <slot Option="W5"/> <slot Option="W6"/> <slot Option="W7"/> <slot Option="W8"/>
        <slot Option="W9"/> <slot Option="W10"/> <slot Option="W11"/> <slot Option="W12"/> </MultipleChoicePage>
    <MultipleChoiceOption name="W1" Title="The hospital"/> <MultipleChoiceOption name="W2" Title="The school in the Rope Street, where they also sleep"/>
    <MultipleChoiceOption name="W3" Title="The opera house, or half of it"/> <MultipleChoiceOption name="W4" Title="The Assembly. They vote better when they can see whom they are voting for, and worse when they can see each other."/>
    <MultipleChoiceOption name="W5" Title="The Treasury"/> <MultipleChoiceOption name="W6" Title="The palace"/> <MultipleChoiceOption name="W7" Title="The barracks"/> <MultipleChoiceOption name="W8" Title="The prison"/>
    <MultipleChoiceOption name="W9" Title="The Gazette"/> <MultipleChoiceOption name="W10" Title="The library"/> <MultipleChoiceOption name="W11" Title="The lighthouse"/> <MultipleChoiceOption name="W12" Title="None of these"/>

    <TutorialPanel name="Desk" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="To whoever sits here next"> <slot Page="Wide"/> <slot Page="Tall"/> <slot Page="Bare"/> </TutorialPanel>
    <TutorialPage name="Wide" Title="People wait where they live" ImageName="parliament_square"> <Description>
        Where a place on the map has a mark, somebody there wants something. Go and hear it. They tend to be in the room already.</Description> </TutorialPage>
    <TutorialPage name="Tall" Title="A month ends when you end it" ImageName="background_study"> <Description>
        When all has been heard and signed, you may end the month. Taxes come in then, and wages go out. The coal goes by itself.</Description> </TutorialPage>
    <TutorialPage name="Bare" Title="What you needn't do"> <Description>Read everything.</Description> </TutorialPage>)xml";

using ChoicePictures = FragmentPictures;

} // namespace

TEST_P(ChoicePictures, Decrees) {
    Game play;
    play.Tell(cabinet);
    PersistenceManager::Instance()->InitializeSaveFiles();
    PersistenceManager::Instance()->CreateNewCampaign("Spring");
    play.game.Wait(0.5);
    ReusableDecreesPanel& folder = *Panels::Instance()->ReusableDecreesPanel();
    folder.Setup();
    folder.Show();
    play.game.Wait(1.0);
    Save("decrees list");
    play.game.Click("A Third Door");
    play.game.Wait(0.5);
    Save("decree refused");
    play.game.Click("Put back");
    play.game.Click("The Roof");
    play.game.Wait(0.5);
    if (GetParam() != phone)
        play.game.Hover("Halvar");
    play.game.Wait(0.5);
    Save("decree");
    play.game.Click("Sign/Text");
    play.game.Click("Yes");
    play.game.Wait(0.9);
    Save("decree writing");
    play.game.Wait(1.2);
    Save("decree stamped");
    play.game.Wait(1.5);
    play.game.Click("Religion");
    play.game.Wait(0.5);
    Save("decrees none");
}

TEST_P(ChoicePictures, OneTimeDecrees) {
    Game play;
    play.Tell(cabinet);
    play.Open("ShowOneTimeDecreesPanel", "Ink");
    Save("ink list");
    play.game.Click("Bread on Sundays");
    play.game.Wait(0.5);
    Save("ink paper");
    play.game.Click("Sign/Text");
    play.game.Click("Yes");
    play.game.Wait(1.0);
    Save("ink signed");
}

TEST_P(ChoicePictures, PagedDecision) {
    Game play;
    play.Tell(cabinet);
    play.Open("ShowPagedDecisionsPanel", "Night");
    Save("night carousel");
    play.game.Click("Next Page");
    play.game.Click("The hospital");
    play.game.Click("The school");
    play.game.Click("The opera house");
    play.game.Wait(0.5);
    Save("night windows");
}

TEST_P(ChoicePictures, Tutorial) {
    Game play;
    play.Tell(cabinet);
    play.Open("SetupAndShowTutorialPanel", "Desk");
    Save("tutorial wide");
    play.game.Click("Next Page");
    play.game.Wait(0.5);
    Save("tutorial tall");
    play.game.Click("Next Page");
    play.game.Wait(0.5);
    Save("tutorial bare");
}

INSTANTIATE_TEST_SUITE_P(Sizes, ChoicePictures, screens, nameOfSize);
