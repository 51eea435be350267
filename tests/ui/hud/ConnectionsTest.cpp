#include "narrative/ArticyDataManager.h"
#include "narrative/records/people/ConnectionPositionData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/ui/Image.h"
#include "support/ScreenReader.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/RightPanelCategoryToggle.h"
#include "ui/hud/SidesFixture.h"
#include "ui/hud/connections/ConnectionsPanel.h"

namespace {

constexpr const char* people = R"xml(
    <Turn name="January" TurnNo="1" AssignedStoryPack="StoryPack_Main"> <slot Step="Monday"/> </Turn> <Step name="Monday"/>
    <ConnectionsPanel name="People" AppBundle="Base" StoryPack_1="StoryPack_Main"> <slot Page="Nobody Knows"/> <slot Page="Cabinet"/>
        <slot Page="House"/> </ConnectionsPanel>
    <AdvisorsPage name="Cabinet" PageName="The cabinet"> <slot Position="Treasury"/> <slot Position="Labour"/> <slot Position="Secret"/>
    </AdvisorsPage>
    <ConnectionPosition name="Treasury" PositionName="Treasury" AssignedConnection="Odrin"/>
    <ConnectionPosition name="Labour" PositionName="Labour" AssignedConnection="Brenn"/>
    <ConnectionPosition name="Secret" PositionName="Locks" HideOnEmptyConnection="True"/>
    <Connection name="Odrin" ConnectionName="Vera Odrin"/> <Connection name="Brenn" ConnectionName="Osk Brenn"/>
    <CompositionPage name="House" PageName="The Assembly" Title="If they counted today" CurrentComposition="Before"/>
    <Composition name="Before"> <slot GroupName="With you"/> <slot GroupName="Against you"/>
        <slot Group_1_Element="Benches" Group_1_Value="3" Group_1_Icon="seat_full"/> <slot Group_1_Element="Coast" Group_1_Value="2" Group_1_Icon="seat_full"/>
        <slot Group_2_Element="Lunch" Group_2_Value="4" Group_2_Icon="seat_full"/> </Composition>
    <Composition name="After"> <slot GroupName="With you"/> <slot Group_1_Element="Everybody" Group_1_Value="12" Group_1_Icon="seat_full"/> </Composition>)xml";

} // namespace

class ConnectionsTest : public SidesFixture {
protected:
    ConnectionsTest() : SidesFixture({"Connections Panel"}) {
        expectedErrors = 1; // the page that no record stands behind; each refresh tells of it
        Begin(people);
    }
    static ConnectionsPanel& Sides() {
        return *Ref<ConnectionsPanel>(Panels::Instance()->ConnectionsPanel());
    }
    static bool IsMarked(const char* position) {
        return ArticyDataManager::Find<ConnectionPositionData>(position)->IsNotificationActive();
    }
    void EndFragment() {
        Flow().OnNextStoryFragmentEnd();
        Panels::Instance()->NotificationPanel()->Show();
        game.Wait(1.0);
    }
    static void Run(const std::string& script) { ArticyLuaHelper::Run(script); }
};

TEST_F(ConnectionsTest, ADismissedMinistersFrameIsEmptyAndTheNoteLeadsThere) {
    Sides().Show();
    game.Wait(1.0);
    game.Expect("Osk Brenn");
    game.ExpectNo("Locks");
    Sides().OnCloseButtonClick();
    game.Wait(1.0);

    Run(R"(AssignConnection("Cabinet", "Labour", "")  AssignConnection("Cabinet", "Treasury", "Odrin"))");
    EXPECT_TRUE(Sides().IsConnectionAssigned("Cabinet", "Labour", ""));
    EXPECT_FALSE(IsMarked("Labour"));
    EndFragment();
    EXPECT_TRUE(IsMarked("Labour"));
    EXPECT_FALSE(IsMarked("Treasury")); // she held it before
    game.Click("Connections Updated");
    game.Wait(1.0);
    game.Expect("Empty");
    game.ExpectNo("Osk Brenn");
}

// The refresh after the fragment wiped the marks that the fragment had just set.
TEST_F(ConnectionsTest, APostIsNewUntilThePlayerLeavesItsPage) {
    Run(R"(AssignConnection("Cabinet", "Labour", "Odrin"))");
    EndFragment();
    expectedErrors = 3;
    Sides().Setup();
    EXPECT_TRUE(IsMarked("Labour"));
    Sides().Show();
    Sides().Setup();
    game.Wait(1.0);
    EXPECT_TRUE(IsMarked("Labour"));
    game.Click("Connections/Header/Tabs/The Assembly");
    game.Wait(1.0);
    EXPECT_FALSE(IsMarked("Labour"));
}

// The panel opened on the page that was read last, and nothing said which other one had the news.
TEST_F(ConnectionsTest, ATabIsMarkedWhenThePanelOpensBesideItsNews) {
    const auto isTabMarked = [](const std::string& page) {
        const SceneObject& tab = *ScreenReader::Find("Connections/Header/Tabs/" + page).at(0).object;
        return tab.Get<RightPanelCategoryToggle>()->GetNotificationState();
    };
    Sides().GoToConnectionsPage("The Assembly");
    Sides().OnCloseButtonClick();
    Run(R"(AssignConnection("Cabinet", "Labour", "Odrin"))");
    EndFragment();
    Sides().Show();
    game.Wait(1.0);
    EXPECT_TRUE(isTabMarked("The cabinet"));
    EXPECT_FALSE(isTabMarked("The Assembly"));
    const auto badge = ScreenReader::Find("The cabinet/Place/Badge").at(0).object->Get<Image>();
    EXPECT_EQ(badge->PicturePath().path, "loadable/Icons/badge.png") << "it wore the icon of its page";
}

TEST_F(ConnectionsTest, TheAssemblyCountsItsSeats) {
    Sides().GoToConnectionsPage("The Assembly");
    game.Wait(1.0);
    game.Expect("9");
    Run(R"(AssignComposition("House", "After"))");
    game.ExpectNo("Everybody");
    EndFragment();
    game.Expect("Everybody");
    game.ExpectNo("Coast");
}

TEST_F(ConnectionsTest, WhatNobodyKnowsChangesNothing) {
    const struct {
        const char* script;
        const char* error;
    } cases[] = {
        {R"(AssignConnection("Cabinet", "Moon", "Odrin"))", "Cant find connection position with name: Moon"},
        {R"(AssignConnection("Cabinet", "Labour", "Moon"))", "Cant find connection with name: Moon"},
        {R"(AssignConnection("Moon", "Labour", "Odrin"))", "Cant find page with page name: Moon"},
    };
    for (const auto& [script, error] : cases) {
        Run(script);
        EXPECT_NE(game.Log().Errors().back().find(error), std::string::npos) << game.Log().Errors().back();
        ++expectedErrors;
    }
    EXPECT_TRUE(Sides().IsConnectionAssigned("Cabinet", "Labour", "Brenn"));
}
