#include "platform/device/Device.h"
#include "platform/input/Input.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "ui/framework/PanelsFixture.h"
#include "ui/framework/panels/CenterPanelAnimation.h"
#include "ui/framework/panels/RefreshStep.h"
#include "ui/framework/texts/HyperlinkHandler.h"
#include "ui/screens/ContinueCenterPanel.h"
#include "ui/screens/EscapeMenuPanel.h"
#include "ui/screens/SaveGameVisualPanel.h"

#include <gmock/gmock.h>

#include <stdexcept>

namespace {

// Notes the frame of its refresh.
class TestSidePanel : public Component, public IRefreshablePanel {
public:
    static void Describe(Description<TestSidePanel>&) {}
    RefreshStep StepOfRefresh() const override { return step; }
    void Refresh() override {
        frame = Time::Frame();
        if (fails)
            throw std::runtime_error("It can't be built.");
    }

    RefreshStep step = RefreshStep::HUD;
    bool fails = false;
    long long frame = 0;
};

class TestListener : public Component {
public:
    static void Describe(Description<TestListener>&) {}
    int presses = 0;

protected:
    void OnCreated() override { buttons.Hear(buttons.UI().Unminimize(), this, &TestListener::OnPress); }

private:
    void OnPress() { ++presses; }
    PanelButtons buttons;
};

class TestMapListener : public TestListener, public ICountryMapPart {
public:
    static void Describe(Description<TestMapListener>&) {}
};

} // namespace

class PanelsTest : public PanelsFixture {
protected:
    template <typename T>
    T& Add() {
        return SceneObject::Create("Added", scene).Add<T>();
    }
    // And closes the menu that opens with it.
    void TakeUpGamepad() {
        SetInputType(GameManager::InputType::Gamepad);
        game.Wait(1.0);
        game.Pad("east");
        game.Wait(1.0);
    }
};

// Start-up waits for the end: a panel that fails must not keep it away.
TEST_F(PanelsTest, RefreshesOnePanelAFrameAndTellsOfItsEnd) {
    std::vector<TestSidePanel*> panels;
    for (int step = 0; step < static_cast<int>(RefreshStep::Count); ++step) {
        panels.push_back(&Add<TestSidePanel>());
        panels.back()->step = static_cast<RefreshStep>(step);
    }
    panels[4]->fails = true;
    Registry().AcquireReferences();
    long long endedAt = 0;
    Registry().onPanelsUpdated.Add(panels[0], [&endedAt] { endedAt = Time::Frame(); });

    const long long start = Time::Frame();
    Registry().UpdatePanels();
    EXPECT_TRUE(Registry().IsPanelUpdatesInProgress());
    game.Step(20);
    for (std::size_t i = 0; i < panels.size(); ++i)
        EXPECT_EQ(panels[i]->frame - start, static_cast<long long>(i));
    EXPECT_EQ(endedAt - start, static_cast<long long>(panels.size()));
    EXPECT_FALSE(Registry().IsPanelUpdatesInProgress());
    expectedErrors = 1;
}

TEST_F(PanelsTest, ARefreshIsInProgressUntilTheLatestHasEnded) {
    Registry().UpdatePanels();
    game.Step(10);
    Registry().UpdatePanels();
    game.Step(10);
    EXPECT_TRUE(Registry().IsPanelUpdatesInProgress());
    game.Step(10);
    EXPECT_FALSE(Registry().IsPanelUpdatesInProgress());
}

TEST_F(PanelsTest, AnyPanelWithASlotIsAskedWhetherItShows) {
    EXPECT_FALSE(Registry().IsShowing<EscapeMenuPanel>());
    Registry().EscapeMenuPanel()->Show();
    EXPECT_TRUE(Registry().IsShowing<EscapeMenuPanel>());
    EXPECT_FALSE(Registry().IsShowing<SaveGameVisualPanel>()); // it has nothing of an IUIPanel but this
    Registry().SaveGameVisualPanel()->Show();
    EXPECT_TRUE(Registry().IsShowing<SaveGameVisualPanel>());
}

TEST_F(PanelsTest, CancelClosesOneThingAtATime) {
    SetInputType(GameManager::InputType::Gamepad);
    game.Wait(1.0); // the pause menu: another device was taken up
    EXPECT_EQ(FocusedPanel(), "Panel");
    game.Pad("east");
    game.Wait(1.0);
    Panel("Act").Setup("Railway Act");
    game.Wait(1.0);
    Ask("Sure?");
    game.Wait(1.0);
    EXPECT_EQ(FocusedPanel(), "Confirmation Panel");
    game.Pad("east");
    game.Wait(1.0);
    EXPECT_FALSE(Registry().ConfirmationPanel()->IsShowing());
    EXPECT_TRUE(Panel("Act").IsShowing());
    EXPECT_EQ(FocusedPanel(), "Act");
    game.Pad("east");
    game.Wait(1.0);
    EXPECT_FALSE(Panel("Act").IsShowing());
}

// Beneath the menu that opened with it, the first press had also taken back all units of a deployment.
TEST_F(PanelsTest, ThePressThatTakesUpAGamepadDoesNothingElse) {
    Panel("Act").Setup("Railway Act");
    game.Wait(1.0);
    for (const Control before : {Control::MouseLeft, Control::W}) {
        Input::Press(before);
        game.Step();
        game.Pad("east");
        game.Wait(1.0);
        EXPECT_TRUE(Panel("Act").IsShowing()) << "after " << NameOf(before);
    }
}

// Each press of Cancel takes away what lies on top, and nothing under it.
TEST_F(PanelsTest, AMenuOpenedOverTheListOfLinksGivesTheFocusBack) {
    TakeUpGamepad();
    Panel("Act").Setup("Railway Act");
    game.Wait(1.0);
    game.Pad("leftStick/press");
    game.Wait(1.0);
    EXPECT_EQ(FocusedPanel(), "Hyperlinks Panel");
    game.Pad("south");
    game.Wait(1.0);
    EXPECT_EQ(FocusedPanel(), "Act") << "an empty list can be closed";
    for (const char* button : {"leftStick/press", "start", "east"}) {
        game.Pad(button);
        game.Wait(1.0);
    }
    EXPECT_EQ(FocusedPanel(), "Hyperlinks Panel");
    game.Pad("east");
    game.Wait(1.0);
    EXPECT_EQ(FocusedPanel(), "Act");
}

// It has no button to close it, and the map can't be moved under it.
TEST_F(PanelsTest, TheListOfLinksGoesWithTheGamepad) {
    Panel("Act").Setup("Railway Act");
    for (const auto other : {GameManager::InputType::Touch, GameManager::InputType::MouseKeyboard}) {
        SetInputType(GameManager::InputType::Gamepad);
        game.Wait(1.0);
        for (const char* button : {"east", "leftStick/press"}) {
            game.Pad(button);
            game.Wait(1.0);
        }
        EXPECT_TRUE(Registry().IsShowing<HyperlinksPanel>());
        SetInputType(other);
        game.Wait(1.0);
        EXPECT_FALSE(Registry().IsShowing<HyperlinksPanel>());
    }
}

// What is drawn decides, whatever was opened last.
TEST_F(PanelsTest, CoveredPartsHearNothingAndGetTheirButtonsBack) {
    TakeUpGamepad();
    SceneObject& layers = game.Build(R"xml(<Object name="Layers">
      <Object name="Map"/>
      <Object name="HUD"> <Canvas order="10"/> </Object>
      <Object name="Front"> <Canvas order="45"/> </Object>
    </Object>)xml");
    TestListener& map = layers.Find("Map")->Add<TestMapListener>();
    TestListener& hud = layers.Find("HUD")->Add<TestListener>();
    TestListener& front = layers.Find("Front")->Add<TestListener>();
    const auto heard = [&] {
        game.Wait(1.0);
        for (TestListener* part : {&map, &hud, &front})
            part->presses = 0;
        game.Pad("north");
        return std::vector{map.presses, hud.presses, front.presses};
    };
    using Presses = std::vector<int>;
    EXPECT_EQ(heard(), (Presses{1, 1, 1}));
    Panel("Act").Setup("Railway Act");
    EXPECT_EQ(heard(), (Presses{0, 1, 1})) << "a centre panel covers the map only";
    Registry().EscapeMenuPanel()->Show();
    EXPECT_EQ(heard(), (Presses{0, 0, 1}));
    Ask("Sure?");
    EXPECT_EQ(heard(), (Presses{0, 0, 0}));
    Registry().ConfirmationPanel()->Hide();
    Registry().EscapeMenuPanel()->Hide();
    EXPECT_EQ(heard(), (Presses{0, 1, 1}));
    EXPECT_EQ(FocusedPanel(), "Act");
}

TEST_F(PanelsTest, CenterPanelsMakeRoomForEachOther) {
    Panel("Act").Setup("Railway Act");
    game.Wait(1.0);
    game.Expect("Railway Act");
    Panel("Report").Setup("Strike at the docks");
    EXPECT_FALSE(Panel("Act").IsShowing());
    game.Step(5);
    Panel("Report").Hide();
    Panel("Report").Show();
    game.Wait(1.0);
    game.Expect("Strike at the docks");
    game.ExpectNo("Railway Act");

    // A hidden one moves along.
    Registry().AlignAllCenterPanelsToRightPanel();
    game.Wait(1.0);
    for (const char* name : {"Act", "Report"})
        EXPECT_NEAR(Panel(name).Object().Get<RectTransform>()->WorldArea().high.x, 1920.0f - 696.0f, 1.0f);
    game.Click("Close");
    EXPECT_FALSE(Panel("Report").IsShowing());
}

// The map's camera stood still for ever.
TEST_F(PanelsTest, APanelThatGoesWithItsSceneDoesNotKeepTheCamera) {
    Panel("Act").Setup("Railway Act");
    Panel("Act").Hide();
    EXPECT_TRUE(Registry().IsCenterPanelHideAnimationPlaying());
    Panel("Act").Object().Destroy();
    game.Wait(1.0);
    Registry().Initialize();
    EXPECT_FALSE(Registry().IsCenterPanelHideAnimationPlaying());
}

TEST_F(PanelsTest, APanelPutAsideComesBack) {
    TakeUpGamepad();
    const Ref<ContinueCenterPanel> button = Registry().ContinueCenterPanel();
    button->Setup([this] { Panel("Act").Show(); }, "Return to Bill");
    Panel("Report").Setup("Strike at the docks");
    game.Wait(1.0);
    game.Pad("north");
    EXPECT_TRUE(Panel("Act").IsShowing());
    EXPECT_FALSE(Panel("Report").IsShowing());
    game.ExpectNo("Return to Bill");
}

TEST_F(PanelsTest, LinksLightUpAndOpen) {
    game.Build(R"(<Object name="Side"> <Canvas/> <Include file="panels/Codex Panel.xml"/> </Object>)");
    Registry().AcquireReferences();
    const std::string plain = "<color=#7A1F24>Merrowick</color>";
    const std::string lit = "<color=#B08A3E>Merrowick</color>";
    Panel("Act").Setup("The men at <link=\"town\">" + plain + "</link>. <link=\"town\">" + plain +
                       "</link>, <link=\"man\"><color=#7A1F24>Brenn</color></link>!");
    game.Wait(1.0);
    const std::vector<Hyperlink> links = Panel("Act").GetAllHyperlinks();
    ASSERT_EQ(links.size(), 2u);
    EXPECT_EQ(links[1].displayText, "Brenn");

    Text& text = *Panel("Act").Object().Find("Sheet/Title")->Get<Text>();
    game.Hover("Merrowick");
    EXPECT_NE(text.GetText().find(lit), std::string::npos);
    EXPECT_EQ(text.GetText().find(plain), std::string::npos) << "both mentions light up";
    game.Click("Brenn");
    // The codex was asked; without a story it knows nobody.
    EXPECT_THAT(game.Log().Errors(),
                testing::ElementsAre(testing::HasSubstr("codex entry with Articy ID in database: man")));
    expectedErrors = 1;
    EXPECT_EQ(text.GetText().find(lit), std::string::npos);
}

TEST_F(PanelsTest, NoLinkStaysLitUnderAFingerThatHasLeft) {
    Panel("Act").Setup("The men at <link=\"town\"><color=#7A1F24>Merrowick</color></link>");
    game.Wait(1.0);
    game.Tap("Merrowick");
    game.Wait(1.0);
    const Text& text = *Panel("Act").Object().Find("Sheet/Title")->Get<Text>();
    EXPECT_EQ(text.GetText().find("#B08A3E"), std::string::npos);
}

// The mouse lies there after each press, and the wheel did nothing.
TEST_F(PanelsTest, OverAButtonTheWheelMovesTheListAboveIt) {
    std::string pages;
    for (const std::string name : {"One", "Two"})
        pages += "<Object name=\"" + name + R"xml("> <RectTransform size="400 400"/> <ColumnLayout/>
          <Object name="View"> <RectTransform size="0 300"/> <ScrollView content="list )xml" +
                 name + R"xml("/>
            <Object name="List" id="list )xml" +
                 name + R"xml("> <RectTransform anchor="fillTop" size="0 900"/> </Object> </Object>
          <Object name="Close"> <RectTransform size="0 64"/> <Image/> <Button/> </Object> </Object>)xml";
    SceneObject& book = game.Build(
        "<Object name=\"Book\"> <Canvas/> <FocusablePanelComponent/> <RowLayout/>" + pages + "</Object>");
    const auto isMoved = [&book](const std::string& name) {
        return book.Find(name + "/View")->Get<ScrollView>()->VerticalPosition() < 1.0f;
    };
    RectTransform::Of(*book.Find("One/View/List")).SetHeight(100.0f); // it hides nothing
    game.Hover("One/Close");
    game.Scroll(-1.0f);
    EXPECT_FALSE(isMoved("Two"));
    game.Hover("Two/Close");
    game.Scroll(-1.0f);
    EXPECT_TRUE(isMoved("Two"));
    book.Destroy();
}

// Texts of the news come from outside.
TEST_F(PanelsTest, OnlyWebAddressesOpenInTheBrowser) {
    std::vector<std::string> opened;
    Device::OverrideBrowser([&opened](const std::string& address) { opened.push_back(address); });
    SceneObject& news = game.Build(R"xml(<Object name="News"> <Canvas/>
      <Object name="Text"> <RectTransform size="900 200"/> <HyperlinkHandler hyperlinkMode="webURL"/>
        <Text text="&lt;link=&quot;file:///etc/passwd&quot;>One&lt;/link> &lt;link=&quot;https://example.org&quot;>Two&lt;/link>"/>
      </Object> </Object>)xml");
    game.Click("One");
    game.Click("Two");
    Device::OverrideBrowser({});
    EXPECT_EQ(opened, std::vector<std::string>{"https://example.org"});
    expectedErrors = 1;
    news.Destroy();
}
