#include "ui/hud/overview/OverviewPanel.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/reading/PolicyData.h"
#include "platform/dialogue/DialogueState.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/SidePanelsFixture.h"
#include "ui/hud/navigation/NavigationToggle.h"

namespace {

// "Policy" or "Situation"
std::string Entry(const std::string& kind, const std::string& title, const std::string& more) {
    return "<" + kind + " name=\"" + title + "\" AppBundle=\"Base\" StoryPack_1=\"StoryPack_Main\" Title=\"" +
           title + "\" Description=\"What " + title + " says.\" " + more + "/>";
}

const std::string story =
    R"xml(<variables set="Laws"> <flag name="IsSigned"/> <flag name="IsStrike"/> </variables>)xml" +
    Entry("Policy", "Service", "Category=\"0\" IsNotificationActive=\"True\"") +
    Entry("Policy", "Misfiled", "Category=\"Milit\"") + // stands under the first area
    Entry("Policy", "Press Act", "Category=\"1\" IsEnabledVariable=\"Laws.IsSigned\"") +
    Entry("Situation", "Fog", "Category=\"1\" Severity=\"0\"") +
    Entry("Situation", "Flood", "Category=\"1\" Severity=\"2\"") +
    Entry("Situation", "Debt", "Category=\"1\" Severity=\"1\"") +
    Entry("Situation", "Fire", "Category=\"1\" Severity=\"2\"") +
    Entry("Situation", "Strike", "Category=\"2\" Severity=\"2\" IsEnabledVariable=\"Laws.IsStrike\"");

} // namespace

class OverviewPanelTest : public SidePanelsFixture {
protected:
    OverviewPanelTest() : SidePanelsFixture({"Overview Panel"}) { Begin(story); }

    static OverviewPanel& Overview() { return *Ref<OverviewPanel>(Panels::Instance()->OverviewPanel()); }
    static bool IsMarkedInBar() {
        return Panels::Instance()
            ->NavigationPanel()
            ->GetToggle(NavigationToggleType::Overview)
            ->HasNotification();
    }
    static std::string Listed() {
        std::string names;
        for (const SceneObject* row : Overview().Object().Find("List/Rows/Entries")->Children())
            names += row->Name() + " ";
        return names;
    }
};

TEST_F(OverviewPanelTest, TheGravestComesFirst) {
    Overview().GoToOverviewPage(OverviewCategoryType::Law, OverviewPanel::OverviewType::Situation);
    EXPECT_EQ(Listed(), "Flood Fire Debt Fog ");
    game.Expect("What Flood says.");
    game.Click("Entries/Debt");
    game.Expect("What Debt says.");
    game.Click("Header/Army"); // another area opens on its laws
    game.Wait(0.5);
    EXPECT_EQ(Listed(), "Service Misfiled ");
}

// Its first law wasn't new any more before anybody had seen it.
TEST_F(OverviewPanelTest, MarksStayUntilThePanelIsOpen) {
    Refresh();
    Refresh();
    EXPECT_TRUE(IsMarkedInBar());
    game.Click("Toggles/Laws and situations");
    game.Expect("What Service says.");
    EXPECT_FALSE(IsMarkedInBar());
}

// The text of another area stood under a heading without laws.
TEST_F(OverviewPanelTest, AnAreaWithoutLawsShowsNoText) {
    game.Click("Toggles/Laws and situations");
    game.Expect("What Service says.");
    game.Click("Header/Law");
    game.ExpectNo("What Service says.");
    game.Expect("Nothing under this heading.");
}

TEST_F(OverviewPanelTest, AToastLeadsToWhatHasBegun) {
    const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel();
    notifications->Setup();
    DialogueState::WriteVariable("Laws.IsStrike", true);
    notifications->Show();
    game.Click("Situations Updated");
    game.Expect("What Strike says.");
    // Not to the gravest of its area.
    Overview().GoToOverviewPage(OverviewCategoryType::Law, OverviewPanel::OverviewType::Situation, "Debt");
    game.Expect("What Debt says.");
}

// The first law of the area to which a toast led wasn't new any more, though nobody had read it.
TEST_F(OverviewPanelTest, WhatIsPassedOnTheWayStaysNew) {
    game.Click("Toggles/Laws and situations");
    game.Click("Header/Law");
    const Ref<PolicyData> law = ArticyDataManager::Find<PolicyData>("Service");
    law->SetIsNotificationActive(true);
    Overview().GoToOverviewPage(OverviewCategoryType::Military, OverviewPanel::OverviewType::Situation);
    game.Wait(0.5);
    EXPECT_TRUE(law->IsNotificationActive());
}
