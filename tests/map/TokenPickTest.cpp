#include "flow/GameFlowManager.h"
#include "map/MapFixture.h"
#include "map/MapManager.h"
#include "map/MapScroller.h"
#include "map/panels/TemplateInteractionButton.h"
#include "map/panels/TemplateTokenIndicator.h"
#include "map/panels/TokenIndicatorPanel.h"
#include "map/panels/TokenInteractionPanel.h"
#include "narrative/records/map/TokenData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "online/ui/ProfileHUDPanel.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/Transform.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/RightPanel.h"
#include "ui/hud/navigation/NavigationPanel.h"
#include "ui/screens/ContinueCenterPanel.h"
#include "ui/screens/SaveGameVisualPanel.h"
#include "ui/story/ConversationPanel.h"
#include "util/Managers.h"

namespace {

class TokenPickTest : public MapFixture {
protected:
    void SetUp() override { Enter(); }

    static TokenInteractionPanel& Offers() { return *Panels::Instance()->TokenInteractionPanel(); }
    static TokenIndicatorPanel& Indicators() { return *Panels::Instance()->TokenIndicatorPanel(); }

    void Point(const std::string& token) {
        glm::vec3 middle = FindToken(token)->Transform().Position();
        middle.y += 0.01f;
        const glm::vec2 seen = ::Camera::Main()->ToScreen(middle);
        Send(Control::MousePosition, seen);
        game->Step(2);
    }
    static glm::vec2 SeenPlaceOfQoll() {
        return ::Camera::Main()->ToScreen(FindToken("City_Qoll")->Transform().Position());
    }
    // The map's camera brings it to that place on the screen.
    void MoveQollTo(glm::vec2 place) {
        const ::Camera& camera = *::Camera::Main();
        const glm::vec3 way = camera.ToWorld(SeenPlaceOfQoll()) - camera.ToWorld(place);
        Camera().GoToPosition(Scenes::FindAll<MapScroller>().front()->Transform().Position() + way);
        game->Wait(2.0);
    }
    void PressRow() {
        for (TemplateInteractionButton* const row :
             Offers().Object().GetInChildren<TemplateInteractionButton>())
            if (row->Object().IsActiveInTree())
                return row->OnClick();
    }
    void Click(Control button = Control::MouseLeft) {
        for (const float value : {1.0f, 0.0f}) {
            Send(button, {value, 0.0f});
            game->Step();
        }
        game->Wait(1.0);
    }
};

} // namespace

TEST_F(TokenPickTest, AClickOffersWhatWaitsThereAndARowOpensIt) {
    Point("City_Qoll");
    Click(Control::MouseRight); // drags
    EXPECT_FALSE(Offers().IsShowing());
    Click();
    ASSERT_TRUE(Offers().IsShowing());
    EXPECT_TRUE(FindToken("City_Qoll")->IsSelected());

    // The empty map lets go of it.
    Send(Control::MousePosition, {1130.0f, 530.0f}); // the sea
    game->Step(2);
    Click();
    EXPECT_FALSE(Offers().IsShowing());
    EXPECT_FALSE(FindToken("City_Qoll")->IsSelected());

    Point("City_Qoll");
    Click();
    game->Click("The Treasury's Answer");
    game->Wait(1.0);
    EXPECT_FALSE(Offers().IsShowing());
    EXPECT_TRUE(PersistenceManager::Instance()->HasCheckpoint());
    EXPECT_TRUE(Panels::Instance()->ConversationPanel()->IsShowing());
    EXPECT_EQ(game->Log().Errors(), std::vector<std::string>());
}

// The map goes with both.
TEST_F(TokenPickTest, AFingerThatTremblesPicksATokenAndOneThatDragsTheMapDoesNot) {
    TakeUpTouch();
    const auto touch = [this](glm::vec2 way, int framesOfRest) {
        const glm::vec2 place = SeenPlaceOfQoll();
        Send(Control::TouchPosition, place);
        Send(Control::TouchPress, {1.0f, 0.0f});
        game->Wait(0.4);
        Send(Control::TouchPosition, place + way);
        game->Step(framesOfRest);
        Send(Control::TouchPress, {0.0f, 0.0f});
        game->Wait(1.0);
        return Offers().IsShowing();
    };
    EXPECT_FALSE(touch({-100.0f, 0.0f}, 10));
    EXPECT_TRUE(touch({-10.0f, 0.0f}, 1));
}

// It began before the last part's end was worked off, and what that opened lay over it.
TEST_F(TokenPickTest, ARowThatIsPressedEarlyOpensOnceTheStoryRests) {
    const Ref<GameFlowManager> flow = Managers::Instance()->GameFlowManager();
    const Ref<RunningPart> part = MakeShared<RunningPart>();
    flow->OnStoryFragmentStart(part);
    flow->FinishStoryFragment(part);
    Offers().Setup(FindToken("City_Qoll"));
    ASSERT_FALSE(flow->IsAtRest());
    PressRow();
    EXPECT_FALSE(Panels::Instance()->ConversationPanel()->IsShowing());
    game->Wait(1.5);
    EXPECT_FALSE(Offers().IsShowing());
    EXPECT_TRUE(Panels::Instance()->ConversationPanel()->IsShowing());
}

// "Finish the open one first" stood on that very one.
TEST_F(TokenPickTest, WhatWasPutAsideSaysHowToReturnToIt) {
    Offers().Setup(FindToken("City_Qoll"));
    PressRow();
    game->Wait(3.0);
    Ref<ConversationPanel>(Panels::Instance()->ConversationPanel())->Minimize();
    game->Wait(2.0);
    Offers().Setup(FindToken("City_Qoll"));
    game->Expect("Return to it below");
    game->ExpectNo("Finish the open one first");
}

// Half of it lay under the side panel.
TEST_F(TokenPickTest, WhatIsOfferedStandsBesideASidePanel) {
    game->Click("Toggles/Codex");
    game->Click("Qoll");
    game->Wait(1.5);
    ASSERT_TRUE(Offers().IsShowing());
    const Rectangle offers = RectTransform::Of(Offers().Object()).WorldArea();
    EXPECT_LT(offers.high.x, Panels::Instance()->RightPanel()->GetPanelRect()->WorldArea().low.x);
}

// It flew in over the map that was left.
TEST_F(TokenPickTest, WhatACountryOffersWaitsForItsMap) {
    Tokens().SelectToken(FindToken("Country_Qdn"));
    const CanvasGroup& offers = *Offers().Object().Get<CanvasGroup>();
    EXPECT_FALSE(MapManager::IsMapShown());
    while (!MapManager::IsMapShown()) {
        EXPECT_EQ(offers.Opacity(), 0.0f);
        game->Step();
    }
    game->Wait(1.0);
    EXPECT_EQ(offers.Opacity(), 1.0f);
}

// With a gamepad the map moves under the middle of the screen.
TEST_F(TokenPickTest, TheGamepadFindsATokenPicksItAndOpensWhatItOffers) {
    TakeUpGamepad();
    game->Pad("rightShoulder");
    game->Wait(1.5);
    // The cursor stays there, and nothing else told that something waits, or how to open it.
    EXPECT_FALSE(ScreenReader::Find("Indicators/Indicator/Mark").empty());
    EXPECT_FALSE(ScreenReader::Find("Names/Name/Open").empty());
    game->Pad("south");
    game->Wait(1.0);
    ASSERT_TRUE(FindToken("City_Qoll")->IsSelected());
    // No badge covers the raised token, nor after a rebuild.
    Indicators().Setup();
    game->Wait(1.0);
    EXPECT_TRUE(ScreenReader::Find("Indicators/Indicator/Mark").empty());
    EXPECT_TRUE(ScreenReader::Find("Names/Name/Open").empty());
    game->Pad("east");
    game->Wait(0.5);
    EXPECT_FALSE(Offers().IsShowing());
    game->Pad("leftShoulder");
    game->Wait(1.5);
    game->Pad("south");
    game->Wait(1.0);
    ASSERT_TRUE(Offers().IsShowing());
    // The menu gives the rows back to the gamepad.
    game->Pad("start");
    game->Wait(1.0);
    game->Pad("start");
    game->Wait(1.0);
    // A note that comes and goes doesn't take them away.
    Panels::Instance()->NotificationPanel()->ShowNotification({"Stat Increased", "Coal", {}, {}});
    game->Wait(1.0);
    game->Pad("left");
    game->Wait(6.0);
    game->Pad("south");
    game->Wait(1.0);
    EXPECT_TRUE(Panels::Instance()->ConversationPanel()->IsShowing());
}

// A signed bill makes the list anew: it then began with the place where one was, and the press did nothing.
TEST_F(TokenPickTest, TheShoulderButtonsAlwaysLeadToAnotherToken) {
    ArticyLuaHelper::Run("BaseGameDeeds.IsTreasuryHeard = true"); // two reports wait as well
    ArticyLuaHelper::Run("EvaluateCurrentStep()");
    game->Wait(1.0);
    ASSERT_GT(Indicators().GetTokenIndicators().size(), 1u);
    TakeUpGamepad();
    for (const char* button : {"rightShoulder", "leftShoulder"}) {
        SCOPED_TRACE(button);
        game->Pad(button);
        game->Wait(1.5);
        const glm::vec3 before = ::Camera::Main()->Transform().Position();
        Indicators().Setup();
        game->Wait(0.5);
        game->Pad(button);
        game->Wait(1.5);
        EXPECT_GT(glm::distance(before, ::Camera::Main()->Transform().Position()), 0.01f);
    }
}

// A press on the way there was lost, and so was one after its card had closed: the cursor lay beside it.
TEST_F(TokenPickTest, APressMeansTheTokenThatTheGamepadJumpedTo) {
    TakeUpGamepad();
    game->Pad("west"); // the map of the region
    game->Wait(1.0);
    game->Pad("rightShoulder");
    game->Wait(0.1);
    for (const char* when : {"on the way", "after its card"}) {
        SCOPED_TRACE(when);
        game->Pad("south");
        game->Wait(1.5);
        EXPECT_TRUE(FindToken("City_Qoll")->IsSelected());
        game->Pad("east");
        game->Wait(1.5);
    }
}

// Only Qoll had work and lay under the cursor, and "Next town" stood there while a save was written.
TEST_F(TokenPickTest, NoNextTownIsOfferedWhileTheMapRests) {
    TakeUpGamepad();
    game->Pad("rightShoulder");
    game->Wait(1.5);
    EXPECT_FALSE(Tokens().IsWorkWaitingElsewhere());
    Panels::Instance()->SaveGameVisualPanel()->Show();
    game->Step(2);
    EXPECT_FALSE(Tokens().IsWorkWaitingElsewhere());
}

// In the first turn it is the only badge on the map.
TEST_F(TokenPickTest, ABadgeComesBackWhenTheMouseTakesOver) {
    TakeUpGamepad();
    game->Pad("rightShoulder");
    game->Wait(1.5);
    game->Pad("south");
    game->Wait(1.0);
    ASSERT_TRUE(ScreenReader::Find("Indicators/Indicator/Mark").empty());
    Send(Control::MousePosition, {40.0f, 40.0f});
    game->Press("f9");
    game->Wait(1.0);
    if (Panels::Instance()->IsMenuShowing())
        game->Press("escape");
    game->Wait(1.5);
    EXPECT_FALSE(ScreenReader::Find("Indicators/Indicator/Mark").empty());
}

// The story switches tokens on at once, but nothing appears in the middle of a fragment.
TEST_F(TokenPickTest, ATokenComesToTheMapWhenTheStorySaysSo) {
    const Ref<Token> ship = FindToken("Event_Ship");
    EXPECT_EQ(Tokens().GetOrderedTokenData().size(), 6u);
    Tokens().EnableToken("Kastmoor_Event_Ship");
    EXPECT_TRUE(ship->IsTokenEnabled());
    EXPECT_FALSE(Tokens().IsTokenEnabled("Kastmoor_Event_Ship"));
    Tokens().SetTokenObjectStates();
    EXPECT_TRUE(Tokens().IsTokenEnabled("Kastmoor_Event_Ship"));

    std::string order;
    for (const Ref<TokenData>& token : Tokens().GetOrderedTokenData())
        order += token->Title() + ", ";
    EXPECT_EQ(order, "Brannoc, Merrowick, Qoll, Tamsk, QDN, Vexla, A Ship in the Sound, ");

    Tokens().DisableToken("Kastmoor_Event_Ship");
    EXPECT_TRUE(Tokens().IsTokenEnabled("Kastmoor_Event_Ship"));
    Tokens().SetTokenObjectStates();
    EXPECT_FALSE(Tokens().IsTokenEnabled("Kastmoor_Event_Ship"));
}

TEST_F(TokenPickTest, ATokenOffTheScreenHasAnArrowThatLeadsThere) {
    ASSERT_EQ(Indicators().GetTokenIndicators().size(), 1u);
    // Hidden while it turns from a badge into an arrow, it stays hidden.
    Camera().GoToWorldMapCenter();
    game->Step(20);
    Indicators().HideTokenIndicator(FindToken("City_Qoll"));
    game->Wait(2.0);
    const std::string arrow = "Indicators/Indicator/Arrow/Button/Disc";
    EXPECT_TRUE(ScreenReader::Find(arrow).empty());
    Indicators().ShowTokenIndicator(FindToken("City_Qoll"));
    game->Wait(1.0);
    game->Click(arrow);
    game->Wait(1.0);
    EXPECT_TRUE(FindToken("City_Qoll")->IsSelected());
    EXPECT_TRUE(Camera().IsCameraOnMainMap());
}

// Nothing seemed to be left to do, and the turn didn't end.
TEST_F(TokenPickTest, ATokenUnderTheNavigationBarHasItsArrowBesideIt) {
    MoveQollTo({25.0f, SeenPlaceOfQoll().y});
    ASSERT_GT(SeenPlaceOfQoll().x, 0.0f);
    ASSERT_LT(SeenPlaceOfQoll().x, Panels::Instance()->NavigationPanel()->RightEdge());
    const auto arrows = ScreenReader::Find("Indicators/Indicator/Arrow/Button/Disc");
    ASSERT_EQ(arrows.size(), 1u);
    EXPECT_FALSE(RectTransform::Of(*arrows.front().object).WorldArea().Contains(SeenPlaceOfQoll()));
}

// They hid the only place where something waited, and its arrow, for twenty seconds.
TEST_F(TokenPickTest, ATokenUnderNotesHasItsArrowBesideThem) {
    const Ref<NotificationPanel> notes = Panels::Instance()->NotificationPanel();
    for (const char* stat : {"Coal", "Votes", "Budget"})
        notes->ShowNotification({"Stat Increased", stat, {}, {}});
    game->Wait(1.0);
    MoveQollTo(notes->CoveredArea().Center());
    ASSERT_TRUE(notes->CoveredArea().Contains(SeenPlaceOfQoll()));
    game->Click("Indicators/Indicator/Arrow/Button/Disc");
    ASSERT_FALSE(notes->CoveredArea().IsEmpty()); // it didn't have to wait for them
    EXPECT_TRUE(FindToken("City_Qoll")->IsSelected());
}

// It lay half under the account's button, and nothing led there. Pointers themselves lay under the other one.
TEST_F(TokenPickTest, ATokenUnderAButtonHasItsArrowBesideIt) {
    const Ref<Panels> panels = Panels::Instance();
    panels->ContinueCenterPanel()->Setup([] {}, "Return to Conversation");
    game->Wait(1.0);
    for (const Rectangle& button :
         {panels->ProfileHUDPanel()->CoveredArea(), panels->ContinueCenterPanel()->CoveredArea()}) {
        SCOPED_TRACE(button.low.x);
        ASSERT_FALSE(button.IsEmpty());
        for (const glm::vec2 place : {button.Center(), {button.Center().x, -200.0f}}) {
            MoveQollTo(place);
            const auto arrows = ScreenReader::Find("Indicators/Indicator/Arrow/Button/Disc");
            ASSERT_EQ(arrows.size(), 1u);
            const glm::vec2 arrow = RectTransform::Of(*arrows.front().object).WorldArea().Center();
            constexpr float radius = 20.0f;
            EXPECT_FALSE((Rectangle{button.low - radius, button.high + radius}.Contains(arrow)));
            EXPECT_GT(glm::distance(arrow, SeenPlaceOfQoll()), 2.0f * radius);
        }
    }
}

// It lies on the sea, where no region is picked in its stead.
TEST_F(TokenPickTest, AClickOnItsNamePicksAToken) {
    Tokens().EnableToken("Kastmoor_Event_Ship");
    Tokens().SetTokenObjectStates();
    game->Wait(1.0);
    const auto names = ScreenReader::Find("A Ship in the Sound");
    ASSERT_EQ(names.size(), 1u);
    const glm::vec2 place = RectTransform::Of(*names.front().object).WorldArea().Center();
    Send(Control::MousePosition, place);
    Send(Control::MouseLeft, {1.0f, 0.0f});
    Send(Control::MousePosition, place + glm::vec2(0.0f, 100.0f));
    Send(Control::MouseLeft, {0.0f, 0.0f});
    game->Wait(1.0);
    EXPECT_FALSE(FindToken("Event_Ship")->IsSelected()) << "it was let go elsewhere";
    Send(Control::MousePosition, place);
    game->Step(2);
    Click();
    EXPECT_TRUE(FindToken("Event_Ship")->IsSelected());
}

// A finger went to what says that somebody waits there, and met the map beside the token.
TEST_F(TokenPickTest, AFingerOnItsBadgePicksAToken) {
    TakeUpTouch();
    game->Wait(1.0);
    const auto badges = ScreenReader::Find("Mark/Count");
    ASSERT_EQ(badges.size(), 1u);
    Send(Control::TouchPosition, RectTransform::Of(*badges.front().object).WorldArea().Center());
    Click(Control::TouchPress);
    EXPECT_TRUE(FindToken("City_Qoll")->IsSelected());
}

// The region's map lies elsewhere in the scene: the arrow to the QDN, whose coast is seen in the west,
// pointed north.
TEST_F(TokenPickTest, AnArrowLeadsTheWayThatTheCountryLies) {
    ArticyLuaHelper::Run("BaseGameDeeds.IsTreasuryHeard = true");
    ArticyLuaHelper::Run("EvaluateCurrentStep()");
    game->Wait(2.0);
    const auto middleOf = [](const std::string& part) {
        const auto found = ScreenReader::Find("Indicators/Indicator/Arrow/Button/" + part);
        EXPECT_EQ(found.size(), 1u) << part;
        return found.empty() ? glm::vec2(0.0f)
                             : RectTransform::Of(*found.front().object).WorldArea().Center();
    };
    EXPECT_LT(middleOf("Disc").x, 0.25f * static_cast<float>(Screen::Size().x));
    EXPECT_LT(middleOf("Point").x, middleOf("Disc").x - 5.0f);
}

TEST(TokenIndicatorTest, ArrowsStandOnTheWayToTheirTokenWithinTheMargins) {
    const struct {
        glm::vec2 token;
        glm::vec2 arrow;
    } cases[] = {
        {{0.0f, 3000.0f}, {0.0f, 400.0f}}, // straight above
        {{5000.0f, 0.0f}, {800.0f, 0.0f}},
        {{-1600.0f, -1600.0f}, {-400.0f, -400.0f}},
        {{0.0f, 0.0f}, {0.0f, 0.0f}},
    };
    for (const auto& [token, arrow] : cases) {
        const auto place = TemplateTokenIndicator::FindEdgePlace(token, {2000.0f, 1000.0f}, {200.0f, 100.0f});
        EXPECT_NEAR(place.x, arrow.x, 0.1f);
        EXPECT_NEAR(place.y, arrow.y, 0.1f);
    }
}
