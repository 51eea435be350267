#include "map/MapFixture.h"
#include "map/panels/TokenInformationPanel.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/ui/Selection.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/looks/FadePanel.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/hud/codex/CodexPanel.h"
#include "ui/hud/overview/OverviewPanel.h"
#include "ui/menus/options/OptionsManager.h"
#include "ui/story/ConversationPanel.h"
#include "ui/story/PrologueEpiloguePanel.h"
#include "ui/story/closing/SummaryPanel.h"

namespace {

class GamepadFocusTest : public MapFixture {
protected:
    void Press(const std::vector<std::string>& buttons) {
        for (const std::string& button : buttons) {
            game->Pad(button);
            game->Wait(1.0);
        }
    }
    static std::string Framed() {
        const SceneObject* selected = Selection::Current();
        return selected ? selected->Path() + " " + std::to_string(selected->SiblingIndex()) : "";
    }
};

} // namespace

// Whoever came back found the first choice framed, and the next press signed what he had meant to send back.
TEST_F(GamepadFocusTest, AFramedChoiceOutlivesALookElsewhere) {
    Enter();
    TakeUpGamepad();
    struct Choice {
        const char* script;
        const char* way;
        bool canBePutAside;
    };
    for (const auto& [script, way, canBePutAside] :
         {Choice{"ForceStartBill(\"RailwayAct\")", "left", true},
          Choice{"ForceStartDecision(\"FourMillion\")", "down", true},
          Choice{"ShowPagedDecisionsPanel(\"Kastmoor_Night\")", "down", false},
          Choice{"ShowOneTimeDecreesPanel(\"Kastmoor_Ink\")", "down", false}}) {
        SCOPED_TRACE(script);
        ArticyLuaHelper::Run(script);
        game->Wait(3.0);
        const std::string first = Framed();
        Press({way});
        const std::string framed = Framed();
        EXPECT_NE(framed, "");
        EXPECT_NE(framed, first);
        Press({"start", "start"});
        EXPECT_EQ(Framed(), framed) << "the pause menu";
        Press({"rightStick/press", "east"});
        EXPECT_EQ(Framed(), framed) << "the gamepad's menu";
        PlayerPrompt::Ask("Sure?", {});
        game->Wait(1.0);
        game->Choose("No");
        game->Wait(1.0);
        EXPECT_EQ(Framed(), framed) << "a question";
        Panels::Instance()->CodexPanel()->Show();
        game->Wait(1.0);
        Press({"east"});
        EXPECT_EQ(Framed(), framed) << "the codex";
        if (!canBePutAside)
            continue;
        Press({"east", "north"});
        EXPECT_EQ(Framed(), first) << "it has opened anew";
    }
}

TEST_F(GamepadFocusTest, APageOfTheMenuLeadsBackToItsRow) {
    Enter();
    TakeUpGamepad();
    Press({"start", "down", "down"});
    const std::string row = Framed();
    ASSERT_NE(row, "");
    Press({"south"});
    ASSERT_NE(Framed(), row) << "no page has opened";
    Press({"east"});
    EXPECT_EQ(Framed(), row);
}

// The page in the middle took it: Cancel did nothing there, and the codex stayed open.
TEST_F(GamepadFocusTest, WhatOpenedOverTheCodexLeadsBackToItBesideAPage) {
    Enter();
    TakeUpGamepad();
    ArticyLuaHelper::Run("ShowPagedDecisionsPanel(\"Kastmoor_Night\")");
    game->Wait(3.0);
    const Ref<CodexPanel> codex = Panels::Instance()->CodexPanel();
    codex->GoToCodexEntryByNameInDatabase("Kastmoor_Codex_Halvar"); // who has links
    game->Wait(1.0);
    for (const char* button : {"leftStick/press", "rightStick/press", "start"}) {
        Press({button});
        EXPECT_FALSE(codex->Focus()->IsInFocus()) << button;
        Press({"east"});
        EXPECT_TRUE(codex->Focus()->IsInFocus()) << button;
    }
    Press({"east"});
    EXPECT_FALSE(codex->IsShowing());
}

// Cancel did nothing there, either: such a page takes the focus, and stays.
TEST_F(GamepadFocusTest, TheCodexClosesBesideAPageThatOpenedLater) {
    Enter();
    TakeUpGamepad();
    const Ref<CodexPanel> codex = Panels::Instance()->CodexPanel();
    codex->Show();
    game->Wait(1.0);
    ArticyLuaHelper::Run("ShowPagedDecisionsPanel(\"Kastmoor_Night\")");
    game->Wait(3.0);
    ASSERT_TRUE(codex->IsShowing());
    ASSERT_FALSE(codex->Focus()->IsInFocus());
    const std::string framed = Framed();
    Press({"east"});
    EXPECT_FALSE(codex->IsShowing());
    EXPECT_EQ(Framed(), framed);
}

TEST_F(GamepadFocusTest, WhatStandsBesideAPageThatClosesGetsTheFrame) {
    Enter();
    TakeUpGamepad();
    const Ref<CodexPanel> codex = Panels::Instance()->CodexPanel();
    codex->Show();
    const Ref<TokenInformationPanel> page = Panels::Instance()->TokenInformationPanel();
    page->Setup(FindToken("City_Tamsk")->GetTokenData());
    game->Wait(1.0);
    page->Focus()->ReturnFocus();
    game->Wait(1.0);
    page->Hide();
    game->Wait(1.0);
    ASSERT_TRUE(codex->IsShowing());
    EXPECT_TRUE(codex->Focus()->IsInFocus());
    EXPECT_NE(Framed(), "");
}

TEST_F(GamepadFocusTest, TheSummarysWayBackLeavesItsOtherButtonFramed) {
    Enter();
    TakeUpGamepad();
    Panels::Instance()->SummaryPanel()->Setup();
    game->Wait(1.0);
    const std::string next = Framed();
    Press({"south", "left", "south"});
    EXPECT_EQ(Framed(), next);
}

TEST_F(GamepadFocusTest, UnderAMonthsPictureNoButtonDoesAnything) {
    Enter();
    TakeUpGamepad();
    ArticyLuaHelper::Run("ForceStartBill(\"RailwayAct\")");
    game->Wait(3.0);
    const std::string framed = Framed();
    FadePanel::Instance()->Setup("December", {}, true);
    game->Wait(0.5);
    Press({"left", "start", "east"});
    EXPECT_EQ(Framed(), framed);
    game->Wait(5.0);
    ASSERT_FALSE(FadePanel::IsOverScreen());
    Press({"left"});
    EXPECT_NE(Framed(), framed) << "it hears again";
}

// The button that ends a month rests behind such a page; this one doesn't.
TEST_F(GamepadFocusTest, AConversationIsTakenUpAgainFromATownsPage) {
    Enter();
    TakeUpGamepad();
    ArticyLuaHelper::Run("ForceStartConversation(\"Keys\")");
    game->Wait(3.0);
    Press({"east"});
    ASSERT_FALSE(Panels::Instance()->ConversationPanel()->IsShowing());
    Panels::Instance()->TokenInformationPanel()->Setup(FindToken("City_Tamsk")->GetTokenData());
    game->Wait(1.0);
    ASSERT_TRUE(Panels::Instance()->TokenInformationPanel()->IsShowing());
    Press({"north"});
    EXPECT_TRUE(Panels::Instance()->ConversationPanel()->IsShowing());
}

// Left of a face lay the button that puts the conversation aside, and beside a side panel the way led to a
// face for which there is no room.
TEST_F(GamepadFocusTest, FacesLeadBackToTheConversation) {
    Enter();
    TakeUpGamepad();
    Managers::Instance()->OptionsManager()->SetUIScale(10.0f);
    ArticyLuaHelper::Run("ForceStartConversation(\"Keys\")");
    game->Wait(3.0);
    const std::string goOn = Framed();
    Press({"right"});
    EXPECT_NE(Framed(), goOn);
    Press({"left"});
    EXPECT_EQ(Framed(), goOn);

    Panels::Instance()->OverviewPanel()->Show();
    game->Wait(1.0);
    Panels::Instance()->ConversationPanel()->Focus()->ReturnFocus();
    game->Wait(1.0);
    ASSERT_EQ(Framed(), goOn);
    Press({"left"});
    EXPECT_EQ(Framed(), goOn);
}

TEST_F(GamepadFocusTest, TheWordsOfThePrologueAreNotUnfoldedFromTheMap) {
    Enter();
    TakeUpGamepad();
    const SceneObject& words = *Panels::Instance()->PrologueEpiloguePanel()->Object().Find("Words/List");
    const bool wasUnfolded = words.IsActive();
    Press({"north"});
    EXPECT_EQ(words.IsActive(), wasUnfolded);
}
