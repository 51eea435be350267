#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "platform/input/Input.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/PanelsFixture.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/hud/PromisesPanel.h"
#include "ui/hud/RightPanel.h"
#include "ui/hud/RightPanelCategoryToggle.h"

#include <cstdlib>
#include <filesystem>

namespace {

// As panels.md shows it, with tabs in its header.
std::string PromisesNamed(const std::string& name) {
    return R"xml(
      <Object name=")xml" +
           name + R"xml(" id=")xml" + name + R"xml(">
        <RectTransform anchor="fill"/> <CanvasGroup/> <FocusablePanelComponent/>
        <PromisesPanel list=")xml" +
           name + R"xml( list" templatePromise=")xml" + name + R"xml( promise"/>
        <Sheet style="Sheet"/> <ColumnLayout padding="1"/>
        <Object name="Header" id=")xml" +
           name + R"xml( tabs">
          <RectTransform size="0 60"/> <Sheet style="Rule" border="ink"/> <ToggleGroup/> <RowLayout fillsHeight="true"/>
          <Include file="panels/parts/Category Tab.xml" icon="army" title="To the army">
            <Toggle group=")xml" +
           name + R"xml( tabs" value="true"/> <FirstSelectable/> </Include>
          <Include file="panels/parts/Category Tab.xml" icon="press" title="To the press"> <Toggle group=")xml" +
           name + R"xml( tabs"/> </Include>
          <Include file="panels/parts/Category Tab.xml" icon="friends" title="To friends"> <Toggle group=")xml" +
           name + R"xml( tabs"/> </Include>
          <Object name="Space"> <RectTransform grow="1"/> </Object>
          <Include file="panels/parts/Close Button.xml"> <Button> <on event="onClick" call=")xml" +
           name + R"xml(.OnCloseButtonClick"/> </Button> </Include>
        </Object>
        <Object name="Scroll View">
          <RectTransform grow="1"/> <Mask/> <ScrollView content=")xml" +
           name + R"xml( list"/> <GamepadScrollable/>
          <Object name="List" id=")xml" +
           name + R"xml( list">
            <RectTransform anchor="fillTop" fit="height"/> <ColumnLayout padding="40 24"/>
            <Object name="Promise" id=")xml" +
           name + R"xml( promise" active="false"> <Text style="Answer"/> </Object>
          </Object>
        </Object>
      </Object>)xml";
}

} // namespace

// Two side panels in their frame, beside the centre panels.
class SidePanelTest : public PanelsFixture {
protected:
    SidePanelTest() {
        sides = &game.Build(R"(<Object name="Sides"> <Canvas order="21"/>
          <Include file="panels/Right Panel.xml">)" +
                            PromisesNamed("Kept") + PromisesNamed("Broken") + "</Include> </Object>");
        Registry().Initialize();
        Side("Kept").Promise("Six guns, out of nine.");
        Side("Broken").Promise("Paid by August.");
    }

    PromisesPanel& Side(const std::string& name) const {
        return *sides->Find("Right Panel/" + name)->Get<PromisesPanel>();
    }
    static RightPanel& Frame() { return *Panels::Instance()->RightPanel(); }
    static float RightEdge(SceneObject& object) { return RectTransform::Of(object).WorldArea().high.x; }

    SceneObject* sides;
};

TEST_F(SidePanelTest, OneIsSeenAtATimeAndTheMiddleMakesRoom) {
    Panel("Act").Setup("Railway Act");
    Side("Kept").Show();
    game.Wait(1.0);
    game.Expect("Six guns, out of nine.");
    EXPECT_NEAR(RightEdge(Frame().Object()), 1920.0f - 48.0f, 1.0f);
    EXPECT_LE(RightEdge(Panel("Act").Object()), RectTransform::Of(Frame().Object()).WorldArea().low.x + 1.0f);

    Side("Broken").Show();
    game.Step(2);
    game.Expect("Paid by August.");
    game.ExpectNo("Six guns, out of nine.");
    EXPECT_NEAR(RightEdge(Frame().Object()), 1920.0f - 48.0f, 1.0f); // without sliding anew
    game.Wait(1.0);
    game.Click("Right Panel/Broken/Header/Close");
    game.Wait(1.0);
    EXPECT_FALSE(Frame().IsShowing());
    EXPECT_EQ(Registry().GetCenterPanelMode(), Panels::CenterPanelMode::Centered);
}

// The newspaper ran out of the screen at the left when the options made everything larger.
TEST_F(SidePanelTest, TheMiddleGivesWayAgainWhenTheInterfaceGrows) {
    Panel("Act").Setup("Railway Act");
    Side("Kept").Show();
    game.Wait(1.0);
    Canvas::RootOf(Panel("Act").Object())->SetReferenceResolution({1280.0f, 720.0f});
    game.Wait(1.0);
    EXPECT_GE(RectTransform::Of(Panel("Act").Object()).WorldArea().low.x, -1.0f);
}

TEST_F(SidePanelTest, TheFocusGoesBetweenTheMiddleAndTheSide) {
    SetInputType(GameManager::InputType::Gamepad);
    game.Wait(1.0);
    game.Pad("east"); // the pause menu: another device was taken up
    game.Wait(1.0);
    Panel("Act").Setup("Railway Act");
    Side("Kept").Show();
    const auto isInFocus = [this] { return Side("Kept").Focus()->IsInFocus(); };
    for (const auto& [button, isAtSide] :
         {std::pair("leftShoulder", false), std::pair("rightShoulder", true)}) {
        game.Wait(1.0);
        game.Pad(button);
        game.Wait(1.0);
        EXPECT_EQ(isInFocus(), isAtSide) << button;
    }
    // Where one stood already, the next one opened without the focus.
    Side("Kept").SwitchOff();
    Side("Broken").Show();
    game.Wait(1.0);
    EXPECT_TRUE(Side("Broken").Focus()->IsInFocus());
    game.Pad("east");
    game.Wait(1.0);
    EXPECT_FALSE(Side("Broken").IsShowing());
    EXPECT_TRUE(Panel("Act").IsShowing());
    EXPECT_EQ(FocusedPanel(), "Act");
}

// It lay scrolled when it opened again: the stick that moves the map had moved it, too.
TEST_F(SidePanelTest, TheStickLeavesAClosedOneAlone) {
    SetInputType(GameManager::InputType::Gamepad);
    game.Wait(1.0);
    game.Pad("east"); // the pause menu
    game.Wait(1.0);
    Side("Kept").Show();
    Text& promise = *Side("Kept").Object().Find("Scroll View/List/Promise")->Get<Text>();
    promise.SetText(std::string(4000, 'o') + std::string(4000, ' ') + "o");
    promise.Object().SetActive(true);
    game.Wait(1.0);
    const auto pushStick = [this](float way) {
        Input::Send(
            {.time = Time::RealSeconds(), .control = Control::RightStick, .value = {0.0f, way}, .text = ""});
        game.Wait(0.2);
    };
    const ScrollView& view = *Side("Kept").Object().GetInChildren<ScrollView>().front();
    pushStick(-1.0f);
    pushStick(0.0f);
    const float left = view.VerticalPosition();
    EXPECT_LT(left, 1.0f);
    game.Pad("east");
    game.Wait(1.0);
    pushStick(-1.0f);
    EXPECT_EQ(view.VerticalPosition(), left);
}

// The gamepad went from the question to the panel behind it.
TEST_F(SidePanelTest, OneThatOpensUnderAQuestionWaits) {
    SetInputType(GameManager::InputType::Gamepad);
    game.Wait(1.0);
    Ask("Sure?");
    game.Wait(1.0);
    Side("Kept").Show();
    game.Wait(1.0);
    EXPECT_EQ(FocusedPanel(), "Confirmation Panel");
    for (const char* button : {"right", "up", "east"}) {
        game.Pad(button);
        game.Wait(1.0);
    }
    EXPECT_TRUE(Side("Kept").IsShowing());
    EXPECT_EQ(answers.size(), 1u);
}
