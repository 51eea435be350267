#include "ui/story/FragmentPictures.h"

#include "platform/ui/Button.h"

namespace {

constexpr const char* talk = R"xml(
    <Conversation name="Talk" AppBundle="Base" StoryPack_1="StoryPack_Main" Dialogue="Talk"
        ConversationTitle="The Treasury's Answer" ConversationSubtitle="Qoll, the cabinet room"/>
    <conversation title="Talk">
        <Narrator do='AddConversant("Halvar"); AddConversant("Osk"); AddConversant("Ada")'>Rain on the long windows. Nobody has touched the coffee.</Narrator>
        <Osk>The men at Merrowick have not been paid since January. You promised them the railway, Mr President. I was standing next to you.</Osk>
        <Ada>There are four million left. The railway wants six, the army wants five, and the winter does not ask. I can sign one of these. I cannot sign two and look anybody in the face.</Ada>
        <menu>
            <choice say="Build the railway. A promise is a promise."/>
            <choice say="The army first. I have read the reports from the border."/>
            <choice say="Ask the QDN for a loan, and find out the price later."/>
        </menu>
        <Ada>Then we are done.</Ada>
    </conversation>
    <Decision name="FourMillion" AppBundle="Base" StoryPack_1="StoryPack_Main" DecisionName="Four Million">
        <DecisionDescription>
            Vera Odrin has filled in the date and the sum: three million. The fourth she keeps back for salaries,
            yours among them.

            The line for the name is empty. She has sharpened the pencil and left the room, so that afterwards she can
            say she wasn't there.
        </DecisionDescription>
        <slot DecisionOptionText="The men on the Merrowick line. They get August, September and October."/>
        <slot DecisionOptionText="General Halvar. He gets six guns out of nine."/>
        <slot DecisionOptionText="The coal merchants. Seven weeks more, and nobody will notice that they are warm."/>
        <slot DecisionOptionText="All of them. I sign the QDN's paper instead."/>
    </Decision>
    <Bill name="RailwayAct" AppBundle="Base" StoryPack_1="StoryPack_Main" BillName="The Railway Act">
        <BillDescription>
            The line from Qoll to Merrowick shall be finished by the first of May.

            The Act does not say with what. It says where: fourteen members have asked for a station near their house,
            and got it. The rails are lying at Tamsk, with the invoice tied to the top one.

            Signing costs a million a month. A veto costs the fourteen members.
        </BillDescription>
    </Bill>)xml";

} // namespace

TEST_P(FragmentPictures, Conversation) {
    Game play;
    play.Tell(talk);
    play.Open("ForceStartConversation", "Talk");
    play.game.Wait(2.0);
    Save("conversation start");
    play.game.Click("Continue");
    play.game.Wait(0.4);
    Save("conversation quick");
    play.game.Click("Continue");
    play.game.Wait(4.0);
    Save("conversation line");
    play.game.Click("Continue");
    play.game.Hover("Build the railway. A promise is a promise.");
    play.game.Wait(1.0);
    Save("conversation");
}

// Everything at its longest.
TEST_P(FragmentPictures, CrowdedConversation) {
    Game play;
    play.Tell(R"xml(
        <Character name="Countess" AppBundle="Base" StoryPack_1="StoryPack_Main" CharacterName="Countess Wilhelmina von Aschenbrück"
            CharacterTitle="Extraordinary Envoy of the Northern League" ColourHexCode="#1F4A3D" PortraitImageName="odile_tibaud"/>
        <Character name="Pell" AppBundle="Base" StoryPack_1="StoryPack_Main" CharacterName="Jonas Pell" ColourHexCode="#7A1F24"
            PortraitImageName="jonas_pell"/>
        <Conversation name="Crowd" AppBundle="Base" StoryPack_1="StoryPack_Main" Dialogue="Crowd"
            ConversationTitle="What Remains to Be Said About the Harbour, the Mole and the Lighthouse"
            ConversationSubtitle="Merrowick, in the back room of the customs house, a quarter past eleven at night"/>
        <conversation title="Crowd">
            <Narrator do='AddConversant("Halvar"); AddConversant("Osk"); AddConversant("Ada"); AddConversant("Pell"); AddConversant("Countess")'>Five people and one lamp.</Narrator>
            <Osk>One.</Osk> <Osk>Two.</Osk> <Ada>Three, and I would like it written down that I said so.</Ada>
            <Countess>The League regrets. It regrets in writing, in three languages, with a seal; and where it has regretted long enough it sends a ship, so that nobody can say afterwards that they had not been regretted at in person.</Countess>
            <Countess>May I sit?</Countess>
            <menu>
                <choice say="You may sit, Countess. The chair belongs to the harbour master, who hasn't been paid either, and he would like it back before the tide turns."/>
                <choice say="Please."/>
                <choice say="The League can stand. We have been standing since January, all of us, and it has done wonders for the length of our meetings."/>
                <choice say="Tell me what the ship costs you each day that it lies out there."/>
                <choice say="Say nothing."/>
            </menu>
            <Ada>Then we are done.</Ada>
        </conversation>)xml");
    play.Open("ForceStartConversation", "Crowd");
    for (int line = 0; line < 6; ++line) {
        play.game.Click("Continue");
        play.game.Wait(line == 3 ? 4.5 : 0.5);
        if (line == 3)
            Save("crowded line");
    }
    play.game.Wait(1.0);
    Save("crowded menu");
}

TEST_P(FragmentPictures, Decision) {
    Game play;
    play.Tell(talk);
    play.Open("ForceStartDecision", "FourMillion");
    play.game.Hover("General Halvar. He gets six guns out of nine.");
    play.game.Wait(1.0);
    Save("decision");
}

TEST_P(FragmentPictures, LongDecisionAndBill) {
    Game play;
    std::string text;
    for (int i = 1; i <= 9; ++i)
        text += std::to_string(i) +
                ". The harbour master shall keep a lamp, and whoever puts it out shall pay for the oil, "
                "the glass and the ship.\n\n";
    play.Tell(R"xml(<Decision name="Long" AppBundle="Base" StoryPack_1="StoryPack_Main"
            DecisionName="The Lamp, the Oil and Everything That Has Been Said About Them Since August">
            <DecisionDescription>// )xml" +
              text + R"xml(</DecisionDescription>
            <slot DecisionOptionText="The harbour master pays, and the ministry pays him back in the spring, or in the spring after that one."/>
            <slot DecisionOptionText="The ship pays."/> <slot DecisionOptionText="The oil merchant. He is used to it, and he has a brother in the Assembly who isn't."/>
            <slot DecisionOptionText="Nobody. It stays dark."/> <slot DecisionOptionText="I pay."/> <slot DecisionOptionText="Ask again in a week."/>
        </Decision>
        <Bill name="Long Act" AppBundle="Base" StoryPack_1="StoryPack_Main" IsVetoDisabledCondition="Game.Gold > 1"
            BillName="An Act to Provide for the Lighting of Harbours, Moles and Breakwaters">
            <BillDescription>// )xml" +
              text + "</BillDescription></Bill>");
    play.Open("ForceStartDecision", "Long");
    Save("long decision");
    play.game.Click("The ship pays.");
    play.game.Wait(1.0);
    play.Open("ForceStartBill", "Long Act");
    Save("long bill");
}

TEST_P(FragmentPictures, Bill) {
    Game play;
    play.Tell(talk);
    play.Open("ForceStartBill", "RailwayAct");
    Save("bill");
    play.game.Click("Sign");
    play.game.Wait(0.2);
    Save("bill writing");
    play.game.Wait(1.6);
    Save("bill signed");
}

INSTANTIATE_TEST_SUITE_P(Sizes, FragmentPictures, screens, nameOfSize);
