#include "platform/ui/Selection.h"
#include "ui/framework/panels/Visibility.h"
#include "ui/hud/SidesFixture.h"
#include "ui/hud/journal/JournalPanel.h"
#include "ui/screens/GamepadMenuPanel.h"

namespace {

constexpr const char* months = R"xml(
    <Turn name="January" TurnNo="1" AssignedStoryPack="StoryPack_Main"> <slot Step="Monday"/> </Turn> <Step name="Monday"/>)xml";

} // namespace

class GamepadMenuTest : public SidesFixture {
protected:
    GamepadMenuTest() : SidesFixture({"Journal Panel"}) {
        Begin(months);
        game.Wait(6.0); // under the month's picture
        TakeGamepad();
    }
    static GamepadMenuPanel& Menu() { return *Ref<GamepadMenuPanel>(Panels::Instance()->GamepadMenuPanel()); }
    void OpenMenu() {
        game.Pad("rightStick/press");
        game.Wait(1.0);
    }
};

TEST_F(GamepadMenuTest, OpensWhatABarAroundTheMapWould) {
    OpenMenu();
    EXPECT_EQ(Selected(), "News"); // the one in the middle
    game.Pad("left");
    game.Pad("left");
    game.Wait(0.5);
    EXPECT_EQ(Selected(), "Menu"); // it doesn't go round
    game.Choose("Journal");
    game.Wait(1.0);
    EXPECT_FALSE(Menu().IsShowing());
    EXPECT_TRUE(Panels::Instance()->JournalPanel()->IsShowing());

    OpenMenu();
    game.Pad("left");
    EXPECT_EQ(Selected(), "Journal");
    game.Wait(0.5);
    EXPECT_TRUE(IsWhollyVisible(*Selection::Current())) << "no frame says where one is";
    game.Pad("south"); // open already: nothing happens
    game.Wait(1.0);
    EXPECT_TRUE(Menu().IsShowing());
    game.Pad("east");
    game.Wait(1.0);
    EXPECT_FALSE(Menu().IsShowing());
}

TEST_F(GamepadMenuTest, GoesWithTheGamepadAndTakesThePauseMenusPlace) {
    game.Pad("start");
    game.Wait(1.0);
    game.Expect("Return");
    OpenMenu();
    game.ExpectNo("Return");
    EXPECT_TRUE(Menu().IsShowing());
    game.Pad("start");
    game.Wait(1.0);
    game.Expect("Return");
    EXPECT_FALSE(Menu().IsShowing());
    OpenMenu();
    game.Press("tab");
    game.Wait(1.0);
    EXPECT_FALSE(Menu().IsShowing());
}
