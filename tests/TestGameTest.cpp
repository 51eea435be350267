#include "support/TestGame.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Toggle.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace {

// A small menu, a hidden page and a curtain that can cover everything.
constexpr const char* menu = R"xml(
<Object name="Screen"> <Canvas/>
  <Object name="Menu"> <RectTransform anchor="fill"/> <ColumnLayout/>
    <Object name="New Game"> <RectTransform size="300 60"/> <Sheet/>
      <Button> <on event="onClick" call="field.SetText" value="Summer"/> </Button>
      <Object name="Text"> <RectTransform anchor="fill"/> <Text text="New Game"/> </Object>
    </Object>
    <Object name="Sound" id="sound"> <RectTransform size="300 60"/> <Sheet/> <Toggle/> </Object>
    <Object name="Name" id="field"> <RectTransform size="300 60"/> <Sheet/> <InputField shownText="name"/>
      <Object name="Text" id="name"> <RectTransform anchor="fill"/> <Text/> </Object>
    </Object>
  </Object>
  <Object name="Page"> <CanvasGroup opacity="0" blocksRaycasts="false"/>
    <Object name="Text"> <RectTransform size="400 60"/> <Text text="Choose a story"/> </Object>
  </Object>
  <Object name="Curtain" active="false"> <RectTransform anchor="fill"/> <Sheet/> </Object>
</Object>)xml";

} // namespace

TEST(TestGameTest, PlaysByMouseFingerKeyboardAndGamepad) {
    TestGame game;
    SceneObject& root = game.Build(menu);
    const Toggle& sound = *root.GetInChildren<Toggle>().front();

    game.ExpectNo("Choose a story");
    game.Click("New Game");
    game.Expect("Summer");

    game.Tap("Menu/Sound");
    EXPECT_TRUE(sound.Value());
    game.Pad("south");
    EXPECT_TRUE(sound.Value()) << "the gamepad first frames what was tapped last";
    game.Pad("south");
    EXPECT_FALSE(sound.Value()) << "and then presses it";

    game.Click("Name");
    game.Type("Spring");
    game.Press("enter");
    game.Expect("Spring");
}

TEST(TestGameTest, TellsWhatStandsInTheWay) {
    TestGame game;
    SceneObject& root = game.Build(menu);
    root.Find("Curtain")->SetActive(true);
    try {
        game.Click("New Game");
        FAIL() << "it lies under the curtain";
    } catch (const std::runtime_error& error) {
        EXPECT_NE(std::string(error.what()).find("there lies Screen/Curtain"), std::string::npos)
            << error.what();
    }
    EXPECT_THROW(game.Expect("Turn 1"), std::runtime_error);
}
