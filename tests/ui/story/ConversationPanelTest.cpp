#include "ui/story/ConversationPanel.h"
#include "core/flow/GameFlowManager.h"
#include "core/startup/Managers.h"
#include "platform/dialogue/DialogueState.h"
#include "ui/framework/Panels.h"
#include "ui/story/FragmentsFixture.h"

namespace {

constexpr const char* audit = R"xml(
    <Conversation name="Audit" AppBundle="Base" StoryPack_1="StoryPack_Main" Dialogue="Audit" ConversationTitle="The Audit"
        ConversationSubtitle="The cabinet room" OnStoryFragmentEndInstruction='Game.Said = "done"'/>
    <conversation title="Audit">
        <Narrator do='AddConversant("Osk")'>The cabinet room smells of wet coats.</Narrator>
        <Ada>We have {Game.Gold} millions left.</Ada>
        <menu>
            <choice say="Out of {Game.Gold}, one for the teachers." do="Game.Gold -= 3"> <Ada>They will remember it.</Ada> </choice>
            <choice say="Nobody gets a crown."> <Osk>I will tell them.</Osk> </choice>
        </menu>
        <Ada>Then we are done.</Ada>
    </conversation>)xml";

class ConversationPanelTest : public FragmentsFixture {
protected:
    static ConversationPanel& Panel() { return *Panels::Instance()->ConversationPanel(); }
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
    game.Expect("Out of 1, one for the teachers.");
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
    EXPECT_EQ(Value("Game.Gold"), "1");
    EXPECT_FALSE(Managers::Instance()->GameFlowManager()->IsStoryFragmentActive());
    EXPECT_EQ(GameManager::Instance()->GetGameState(), GameState::FreeLook);
}
