#include "ui/hud/navigation/NavigationPanel.h"

#include "narrative/records/choices/ReusableDecreesPanelData.h"
#include "narrative/records/hud/GraphPanelData.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/scene/Transform.h"
#include "ui/framework/panels/CenterPanel.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/SidePanel.h"
#include "ui/hud/navigation/IToggledPanel.h"
#include "ui/hud/navigation/NavigationToggle.h"
#include "ui/hud/navigation/TemplatePanelToggle.h"
#include "ui/story/FragmentsFixture.h"

namespace {

class TestSidePanel : public SidePanel, public IToggledPanel {
public:
    static void Describe(Description<TestSidePanel>& description) {
        description.Inherits<SidePanel>().Fields<&TestSidePanel::type>();
    }
    NavigationToggleType GetNavigationToggleType() const override { return type; }

private:
    NavigationToggleType type{};
};
const ComponentClass<TestSidePanel> sidePanel("TestSidePanel");

template <typename Record>
class TestRecordPanel : public CenterPanel, public IRecordPanel {
public:
    static void Describe(Description<TestRecordPanel>& description) {
        description.template Inherits<CenterPanel>();
    }
    const RecordKind& KindOfRecords() const override { return Record::kind; }
    void ShowRecord(const Ref<NarrativeRecord>& record) override {
        Hide();
        shown = record;
        Show();
    }
    Ref<NarrativeRecord> ShownRecord() const override { return IsShowing() ? shown : nullptr; }

private:
    Ref<NarrativeRecord> shown;
};
const ComponentClass<TestRecordPanel<GraphPanelData>> graphPanel("TestGraphPanel");
const ComponentClass<TestRecordPanel<ReusableDecreesPanelData>> decreesPanel("TestDecreesPanel");

} // namespace

// The bar in a scene that has two side panels, graphs and decrees.
class NavigationPanelTest : public FragmentsFixture {
protected:
    NavigationPanelTest() {
        game.Build(R"xml(<Object name="Sides">
          <Object name="Frame"> <Canvas order="21"/>
            <Include file="panels/Right Panel.xml">
              <Object name="Codex"> <RectTransform anchor="fill"/> <CanvasGroup/> <FocusablePanelComponent/> <TestSidePanel type="codex"/>
                <Object name="Text"> <RectTransform anchor="fill"/> <Text text="Gull Rocks"/> </Object> </Object>
              <Object name="Overview"> <RectTransform anchor="fill"/> <CanvasGroup/> <FocusablePanelComponent/> <TestSidePanel type="overview"/>
                <Object name="Text"> <RectTransform anchor="fill"/> <Text text="Press Act"/> </Object> </Object>
            </Include>
          </Object>
          <Object name="Middle"> <Canvas order="20"/>
            <Object name="Graph"> <RectTransform size="600"/> <CanvasGroup/> <FocusablePanelComponent/> <CenterPanelAnimation/> <TestGraphPanel/> </Object>
            <Object name="Decrees"> <RectTransform size="600"/> <CanvasGroup/> <FocusablePanelComponent/> <CenterPanelAnimation/> <TestDecreesPanel/> </Object>
          </Object>
          <Include file="panels/Navigation Bar.xml"/>
        </Object>)xml");
        Tell(R"xml(
          <GraphPanel name="Votes" AppBundle="Base" StoryPack_1="StoryPack_Main" PanelTitle="Votes"/>
          <GraphPanel name="Coal" AppBundle="Base" StoryPack_1="StoryPack_Main" PanelTitle="Coal, {Game.Gold} left" PanelCondition="Game.Gold > 3"/>
          <ReusableDecreesPanel name="Signed" AppBundle="Base" StoryPack_1="StoryPack_Main" Title="Decrees"/>)xml");
        Panels::Instance()->Initialize();
        Bar().Setup();
        Bar().Show();
        game.Wait(1.0);
    }

    static NavigationPanel& Bar() { return *Ref<NavigationPanel>(Panels::Instance()->NavigationPanel()); }
    static bool IsOn(NavigationToggleType type) { return Bar().GetToggle(type)->IsOn(); }
    // "Votes on, Coal, Decrees dimmed"
    static std::string RecordToggles() {
        std::string toggles;
        for (const Ref<TemplatePanelToggle>& toggle : Bar().GetInstantiatedPanelToggles())
            toggles += (toggles.empty() ? "" : "; ") + toggle->GetTooltipText() +
                       (toggle->IsOn() ? " on" : "") + (toggle->HasNotification() ? " new" : "") +
                       (toggle->IsInteractable() ? "" : " dimmed");
        return toggles;
    }
};

TEST_F(NavigationPanelTest, TogglesStandForThePanelsOfTheScene) {
    EXPECT_TRUE(Bar().GetToggle(NavigationToggleType::Codex));
    EXPECT_FALSE(Bar().GetToggle(NavigationToggleType::Journal));
    EXPECT_EQ(RecordToggles(), "Votes; Coal, 4 left; Decrees");
    Bar().SetToggleState(NavigationToggleType::Journal, true); // nothing to open
    DialogueState::WriteVariable("Game.Gold", 3);
    Bar().Setup();
    EXPECT_EQ(RecordToggles(), "Votes; Decrees");
}

TEST_F(NavigationPanelTest, AToggleAndItsPanelAgreeWhoeverOpensIt) {
    game.Click("Toggles/Codex");
    game.Expect("Gull Rocks");
    game.Click("Toggles/Laws and situations");
    game.Expect("Press Act");
    game.ExpectNo("Gull Rocks");
    EXPECT_FALSE(IsOn(NavigationToggleType::Codex));
    // As a link in a text does it.
    for (TestSidePanel* panel : Scenes::FindAll<TestSidePanel>())
        if (panel->GetNavigationToggleType() == NavigationToggleType::Codex)
            panel->Show();
    EXPECT_TRUE(IsOn(NavigationToggleType::Codex));
    EXPECT_FALSE(IsOn(NavigationToggleType::Overview));
    game.Expect("Gull Rocks");
    game.Click("Toggles/Codex");
    game.Wait(1.0);
    game.ExpectNo("Gull Rocks");
    EXPECT_FALSE(IsOn(NavigationToggleType::Codex));
}

// Every graph's toggle went on, and each opened its own: the player always got the last one.
TEST_F(NavigationPanelTest, OnlyTheToggleOfTheShownRecordIsOn) {
    game.Click("Toggles/Coal");
    EXPECT_EQ(RecordToggles(), "Votes; Coal, 4 left on; Decrees");
    game.Click("Toggles/Votes");
    EXPECT_EQ(RecordToggles(), "Votes on; Coal, 4 left; Decrees");
}

// After each part of the story all toggles were off, undimmed and without a badge.
TEST_F(NavigationPanelTest, TogglesThatAreMadeAnewTakeOverHowThingsStand) {
    Bar().SetReusableDecreesToggleNotificationState(true);
    Bar().SetLeftNavigationToggleStates(false);
    game.Click("Toggles/Votes");
    DialogueState::WriteVariable("Game.Gold", 3);
    Bar().Setup();
    EXPECT_EQ(RecordToggles(), "Votes on; Decrees new dimmed");
    Bar().SetLeftNavigationToggleStates(true);
    EXPECT_EQ(RecordToggles(), "Votes on; Decrees new");
}

TEST_F(NavigationPanelTest, TheBarSaysHowManyNewsWait) {
    for (const int count : {3, 0}) {
        Bar().SetNewsCount(count);
        game.Wait(0.5);
        EXPECT_EQ(Bar().Object().Find("Toggles/Newspapers/Count")->Transform().LocalScale().x,
                  count > 0 ? 1.0f : 0.0f);
    }
}
