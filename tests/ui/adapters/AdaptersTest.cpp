#include "core/settings/LocalPlayerSettings.h"
#include "platform/device/SafeArea.h"
#include "platform/input/Input.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Slider.h"
#include "ui/framework/PanelsFixture.h"
#include "ui/framework/focus/ScrollRectElementSnapHelper.h"
#include "ui/framework/texts/TextScalingSlider.h"

namespace {

class TestRow : public Component, public ITemplateComponent {
public:
    static void Describe(Description<TestRow>&) {}
    void ReSetup() override { ++builds; }

    int builds = 0;
};
const ComponentClass<TestRow> rowClass("TestRow");

} // namespace

using AdaptersTest = PanelsFixture;

TEST_F(AdaptersTest, OnlyRowsInViewAreDrawnAndComeBackAnew) {
    std::string rows;
    for (int i = 0; i < 10; ++i)
        rows += "<Object name=\"Row " + std::to_string(i) +
                "\"> <RectTransform size=\"0 100\"/> <TestRow/> </Object>";
    SceneObject& list = game.Build(R"(<Object name="Lists"> <Canvas/>
      <Object name="List"> <RectTransform size="300 250"/> <ScrollView content="rows"/> <ScrollViewItemVisibility/>
        <Object name="Rows" id="rows"> <RectTransform anchor="fillTop" fit="height"/> <ColumnLayout/>)" +
                                   rows + "</Object> </Object> </Object>");
    auto& view = *list.Find("List")->Get<ScrollView>();
    const auto isSeen = [&](int row) {
        return list.Find("List/Rows/Row " + std::to_string(row))->Get<CanvasGroup>()->Opacity() > 0.0f;
    };
    game.Step(2);
    EXPECT_TRUE(isSeen(2));
    EXPECT_FALSE(isSeen(3));
    const SceneObject& seventh = *list.Find("List/Rows/Row 7");
    const int builds = seventh.Get<TestRow>()->builds;
    ScrollRectElementSnapHelper::SnapToSelectedElementCentered(view, *seventh.Get<RectTransform>());
    game.Step(2);
    EXPECT_NEAR(seventh.Get<RectTransform>()->WorldArea().Center().y, view.Rect().WorldArea().Center().y,
                1.0f);
    EXPECT_EQ(seventh.Get<TestRow>()->builds, builds + 1);
    EXPECT_FALSE(isSeen(0));
}

// The slider's old range once cut the player's choice down, and the result was kept.
TEST_F(AdaptersTest, TheChosenScaleSurvivesTheSlidersRange) {
    LocalPlayerSettings::SetFloat("scaleFactor", 1.4f);
    const SceneObject& page = game.Build(R"(<Object name="Page"> <Canvas/>
      <Object name="Scale" id="scale"> <RectTransform size="300 40"/>
        <Slider> <on event="onValueChanged" call="scale.OnValueChange"/> </Slider>
        <TextScalingSlider canvasScaler="canvas" slider="scale"/> </Object>
      <Object name="Other" id="canvas"> <Canvas/> </Object>
    </Object>)");
    EXPECT_FLOAT_EQ(page.Find("Scale")->Get<Slider>()->Value(), 1.4f);
    EXPECT_FLOAT_EQ(LocalPlayerSettings::GetFloat("scaleFactor"), 1.4f);
}

TEST_F(AdaptersTest, PanelsKeepClearOfANotchAndBackgroundsDoNot) {
    SafeArea::OverrideMargins(SafeArea::Margins{{90.0f, 0.0f}, {0.0f, 0.0f}});
    const SceneObject& screen = game.Build(R"(<Object name="Screen"> <Canvas/>
      <Object name="HUD"> <RectTransform anchor="fill"/> <SafeAreaUI fullscreenTextureRects="back"/>
        <Object name="Back" id="back"> <RectTransform anchor="fill"/> </Object> </Object> </Object>)");
    game.Step();
    SafeArea::OverrideMargins(std::nullopt);
    EXPECT_NEAR(screen.Find("HUD")->Get<RectTransform>()->WorldArea().low.x, 90.0f, 0.5f);
    EXPECT_NEAR(screen.Find("HUD/Back")->Get<RectTransform>()->WorldArea().low.x, 0.0f, 0.5f);
}

TEST_F(AdaptersTest, PromptsShowTheButtonsOfTheGamepadInUse) {
    const SceneObject& hint = game.Build(R"(<Object name="Hint"> <Canvas/>
      <Object name="Button"> <Image picture="loadable/Icons/mouse.png"/>
        <GamepadSpriteHandler spriteList="loadable/Icons/pad_a.png, loadable/Icons/pad_cross.png"/> </Object> </Object>)");
    const Image& image = *hint.Find("Button")->Get<Image>();
    SetInputType(GameManager::InputType::Gamepad);
    const auto shown = [&](GamepadFamily family) {
        Input::Connect(DeviceKind::Gamepad, family);
        return image.PicturePath().path;
    };
    EXPECT_EQ(shown(GamepadFamily::PlayStation), "loadable/Icons/pad_cross.png");
    EXPECT_EQ(shown(GamepadFamily::Nintendo), "loadable/Icons/pad_a.png");
    SetInputType(GameManager::InputType::Touch);
    EXPECT_EQ(image.PicturePath().path, "loadable/Icons/mouse.png");
}

// Where notes moved up on the map, a black square lay on the first one for a frame.
TEST_F(AdaptersTest, TheSignOfAGamepadDoesNotFlashWhereNoneIsUsed) {
    const SceneObject& note = game.Build(R"(<Object name="Note"> <Canvas/>
      <Object name="Sign" active="false"> <Image color="ink"/>
        <GamepadSpriteHandler spriteList="loadable/Icons/pad_a.png, loadable/Icons/pad_cross.png" disableOnKeyboard="true"/> </Object> </Object>)");
    SceneObject& sign = *note.Find("Sign");
    sign.SetActive(true);
    EXPECT_FALSE(sign.Get<Image>()->IsEnabled());
}
