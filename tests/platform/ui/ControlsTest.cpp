#include "platform/graphics/Window.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/InterfaceFixture.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Scrollbar.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Toggle.h"
#include "platform/ui/ToggleGroup.h"

namespace {

using ControlsTest = InterfaceFixture;
using Names = std::vector<std::string>;

// In a view 200 high.
std::string TextAndAnswer(const std::string& heightOfText, const std::string& heightOfAnswer) {
    return R"(<Object name="View"><RectTransform anchor="bottomLeft" size="200 200"/><Image/>
        <ScrollView content="content" movement="clamped"/>
        <Object name="Content" id="content"><RectTransform anchor="fillTop" fit="height"/><ColumnLayout/>
            <Object name="Text"><RectTransform size="0 )" +
           heightOfText + R"("/></Object><Object name="Answer"><RectTransform size="0 )" + heightOfAnswer +
           R"("/><Image/><Button decides="true"/></Object></Object></Object>)";
}

std::string ButtonAt(const std::string& name, const std::string& place, const std::string& attributes = "") {
    return "<Object name=\"" + name + "\"><RectTransform anchor=\"bottomLeft\" position=\"" + place +
           "\" size=\"100 50\"/><Image/><Button " + attributes + "/></Object>";
}

} // namespace

TEST_F(ControlsTest, ButtonsAnswerOnlyWhileTheyAndAllGroupsAreInteractable) {
    Build("<Object name=\"Panel\"><RectTransform anchor=\"fill\"/><CanvasGroup/><Object name=\"Page\">"
          "<RectTransform anchor=\"fill\"/><CanvasGroup/>" +
          ButtonAt("Button", "0 0") + "</Object></Object>");
    int clicks = 0;
    Button& button = Get<Button>("Panel/Page/Button");
    button.onClick.Add([&] { ++clicks; });
    const auto tryBoth = [&] {
        Click("Panel/Page/Button");
        Selection::Select(&button.Object());
        Selection::Submit();
        return std::exchange(clicks, 0);
    };
    EXPECT_EQ(tryBoth(), 2);
    for (const char* group : {"Panel", "Panel/Page"}) {
        Get<CanvasGroup>(group).SetInteractable(false);
        EXPECT_EQ(Selection::Current(), nullptr);
        EXPECT_EQ(tryBoth(), 0) << group;
        Get<CanvasGroup>(group).SetInteractable(true);
    }
    button.Select();
    button.SetInteractable(false);
    EXPECT_EQ(Selection::Current(), nullptr);
    EXPECT_EQ(tryBoth(), 0);
}

// On a trembling desk the mouse chose another answer than the gamepad had framed.
TEST_F(ControlsTest, TheMouseIsNowhereWhileAGamepadIsPlayedWith) {
    Build(ButtonAt("Button", "0 0"));
    Input::Press(Control::SouthButton);
    Input::Send({Time::RealSeconds(), Control::MousePosition, {50, 25}});
    Step();
    EXPECT_EQ(Pointer::Hovered(), nullptr);
    Input::Press(Control::MouseLeft);
    Step();
    EXPECT_EQ(Pointer::Hovered(), &Find("Button"));
}

// Held halfway, or between two sides, the stick ran through the whole list.
TEST_F(ControlsTest, AThumbThatTremblesGoesOneStep) {
    Build(ButtonAt("Upper", "0 200") + ButtonAt("Middle", "0 100") + ButtonAt("Lower", "0 0") +
          ButtonAt("Beside", "300 100"));
    Get<Button>("Upper").Select();
    const auto move = [this](glm::vec2 stick) {
        Input::Send({Time::RealSeconds(), Control::LeftStick, stick});
        Step();
    };
    for (const glm::vec2 stick :
         {glm::vec2(0.1f, -0.52f), {0.1f, -0.48f}, {0.1f, -0.52f}, {0.55f, -0.5f}, {0.5f, -0.55f}})
        move(stick);
    EXPECT_TRUE(Get<Button>("Middle").IsSelected());
    move({0.9f, -0.42f}); // it rolls on to another side, and is never let go
    EXPECT_TRUE(Get<Button>("Beside").IsSelected());
}

// A prompt that is answered shows the next one, which brings its own listeners.
TEST_F(ControlsTest, ListenersReplacedDuringAClickWaitForTheNext) {
    Build(ButtonAt("Button", "0 0"));
    Names heard;
    Event<>& onClick = Get<Button>("Button").onClick;
    onClick.Add([&] {
        heard.push_back("next prompt");
        onClick.RemoveAll();
        onClick.Add([&] { heard.push_back("second answer"); });
    });
    onClick.Add([&] { heard.push_back("first answer"); });
    Click("Button");
    EXPECT_EQ(heard, (Names{"next prompt", "first answer"}));
    Click("Button");
    EXPECT_EQ(heard.back(), "second answer");
}

TEST_F(ControlsTest, StatesShowAsColours) {
    Build(ButtonAt("Button", "0 0",
                   R"(highlighted="#FF0000" pressed="#00FF00" disabled="#0000FF" selected="#FFFF00")"));
    const Graphic& image = Get<Graphic>("Button");
    const auto tint = [&] {
        Step(20);
        return image.Tint().ToHex();
    };
    Step();
    Pointer::MoveTo({50, 25});
    Step();
    EXPECT_NE(image.Tint().ToHex(), "FF0000") << "it fades";
    EXPECT_EQ(tint(), "FF0000");
    Pointer::Press({50, 25});
    EXPECT_EQ(tint(), "00FF00");
    Pointer::TouchDown({500, 500});
    EXPECT_EQ(tint(), "FFFFFF") << "a finger took the mouse's place";
    Pointer::TouchUp({500, 500});
    Click("Button");
    // The mouse has selected it, but only a gamepad or keyboard shows that.
    Pointer::MoveTo({500, 500});
    EXPECT_EQ(tint(), "FFFFFF");
    Input::Press(Control::DirectionPadUp);
    EXPECT_EQ(tint(), "FFFF00");
    auto& button = Get<Button>("Button");
    button.SetInteractable(false);
    EXPECT_EQ(tint(), "0000FF");
    button.Object().SetActive(false);
    button.Object().SetActive(true);
    button.SetInteractable(true);
    EXPECT_EQ(image.Tint().ToHex(), "FFFFFF") << "it has just come, and nobody saw another colour";
}

TEST_F(ControlsTest, TogglesOfAGroupReportInOrder) {
    Build(R"(<Object name="Group" id="group"><ToggleGroup/></Object>
        <Object name="A"><Toggle group="group" value="true"/></Object><Object name="B"><Toggle group="group"/></Object>)");
    Toggle& a = Get<Toggle>("A");
    Toggle& b = Get<Toggle>("B");
    ToggleGroup& group = Get<ToggleGroup>("Group");
    Names heard;
    const auto write = [&](const std::string& name) {
        return [&, name](bool value) {
            heard.push_back(name + (value ? " on" : " off") + (a.Value() && b.Value() ? " both" : ""));
        };
    };
    a.onValueChanged.Add(write("A"));
    b.onValueChanged.Add(write("B"));
    b.SetValue(true);
    b.SetValue(true);
    EXPECT_EQ(heard, (Names{"A off", "B on"}));
    b.SetValue(false);
    EXPECT_TRUE(b.Value()) << "one must be on";
    group.SwitchAllOff();
    EXPECT_EQ(group.Active(), nullptr);
    group.SetAllowsNone(true);
    a.SetValue(true);
    a.SetValue(false);
    EXPECT_EQ(heard, (Names{"A off", "B on", "B off", "A on", "A off"}));
}

TEST_F(ControlsTest, SlidersClampAndRaiseOnARealChange) {
    Build(R"(<Object name="Slider"><RectTransform anchor="bottomLeft" size="200 50"/><Image/>
        <Slider minimum="0" maximum="10" wholeNumbers="true" value="3" handle="handle"/>
        <Object name="Handle" id="handle"><RectTransform size="20 20"/><Image/></Object></Object>)");
    Slider& slider = Get<Slider>("Slider");
    std::vector<float> heard;
    slider.onValueChanged.Add([&](float value) { heard.push_back(value); });
    for (const float value : {3.2f, 12.0f, 10.4f, -5.0f, 0.0f})
        slider.SetValue(value);
    EXPECT_EQ(heard, (std::vector<float>{10, 0}));
    Pointer::Press({100, 25});
    Pointer::MoveTo({150, 25});
    Pointer::MoveTo({400, 25});
    Pointer::Release({400, 25});
    EXPECT_EQ(heard, (std::vector<float>{10, 0, 5, 8, 10}));
    slider.Select();
    Selection::Navigate(Direction::Left);
    EXPECT_EQ(slider.Value(), 9.0f);
    EXPECT_TRUE(slider.IsSelected());
    slider.SetRange(0, 4);
    EXPECT_EQ(heard.back(), 4.0f);
    EXPECT_EQ(Middle("Slider/Handle").x, 200.0f);
}

// Who scrolled through the options on a phone once changed them.
TEST_F(ControlsTest, AFingerSetsASliderOnlyAlongItsWay) {
    Build(
        R"(<Object name="View"><RectTransform anchor="bottomLeft" size="200 100"/><Image/><ScrollView content="list"/>
        <Object name="List" id="list"><RectTransform anchor="fillTop" size="0 400"/>
        <Object name="Slider"><RectTransform anchor="topLeft" size="200 100"/><Image/><Slider value="0.1"/></Object></Object></Object>)");
    const Slider& slider = Get<Slider>("View/List/Slider");
    const auto drag = [](glm::vec2 way) {
        Pointer::TouchDown({100, 50});
        for (int i = 1; i <= 4; ++i)
            Pointer::TouchMove(glm::vec2(100, 50) + way * (static_cast<float>(i) / 4.0f));
        Pointer::TouchUp(glm::vec2(100, 50) + way);
    };
    drag({10, 40});
    EXPECT_EQ(slider.Value(), 0.1f);
    EXPECT_GT(Middle("View/List/Slider").y, 80.0f);
    Get<ScrollView>("View").SetVerticalPosition(1.0f);
    drag({50, 10});
    EXPECT_EQ(slider.Value(), 0.75f);
    drag({10, 0}); // it only trembles
    EXPECT_EQ(slider.Value(), 0.5f);
}

// To stop a list that ran on, one had to press a row of it.
TEST_F(ControlsTest, AFingerStopsAListAndLeavesItWhereItHeldIt) {
    Build(
        R"(<Object name="View"><RectTransform anchor="bottomLeft" size="200 200"/><Image/><ScrollView content="list"/>
        <Object name="List" id="list"><RectTransform anchor="fillTop" size="0 4000"/><Image/><Button/></Object></Object>)");
    int clicks = 0;
    Get<Button>("View/List").onClick.Add([&] { ++clicks; });
    const auto place = [&] { return Rect("View/List").AnchoredPosition().y; };
    const auto swipe = [&](int framesHeld) {
        Pointer::TouchDown({100, 20});
        for (int i = 1; i <= 5; ++i) {
            Pointer::TouchMove({100, 20 + 30 * i});
            Step();
        }
        Step(framesHeld);
        Pointer::TouchUp({100, 170});
    };
    const auto tap = [this] {
        Pointer::TouchDown({100, 100});
        Step(4);
        Pointer::TouchUp({100, 100});
        Step(4);
    };
    swipe(0);
    Step(10);
    EXPECT_GT(place(), 160.0f);
    const float stopped = place();
    tap();
    EXPECT_EQ(place(), stopped);
    EXPECT_EQ(clicks, 0);
    tap();
    EXPECT_EQ(clicks, 1);

    swipe(20);
    Step(60);
    EXPECT_NEAR(place(), stopped + 150.0f, 1.0f);
}

// Rounding pushed it up and down for ever, so that a phone drew every frame of a talk at rest.
TEST_F(ControlsTest, AListThatFillsItsViewLiesStill) {
    Build(
        R"(<Object name="View"><RectTransform anchor="center" size="200 587.924744"/><Image/><ScrollView content="list" fillsView="true"/>
        <Object name="List" id="list"><RectTransform anchor="fillBottom" fit="height"/><ColumnLayout/></Object></Object>)");
    RectTransform& list = Rect("View/List");
    list.SetAnchoredPosition({0.0f, 0x1p-16f});
    Step();
    const float place = list.AnchoredPosition().y;
    Step();
    EXPECT_EQ(list.AnchoredPosition().y, place);
}

// Nobody's finger lies still: taps on a list were lost, and only moved it by a hair.
TEST_F(ControlsTest, AFingerMayTremble) {
    Build(
        R"(<Object name="View"><RectTransform anchor="bottomLeft" size="200 200"/><Image/><ScrollView content="list"/>
        <Object name="List" id="list"><RectTransform anchor="fillTop" size="0 4000"/><Image/><Button/></Object></Object>)");
    int clicks = 0;
    Get<Button>("View/List").onClick.Add([&] { ++clicks; });
    const float millimetre = Window::PixelsPerPoint() * 163.0f / 25.4f;
    const auto tap = [&](float millimetres) {
        Pointer::TouchDown({100, 100});
        Pointer::TouchMove(glm::vec2(100, 100 + millimetres * millimetre));
        Pointer::TouchUp(glm::vec2(100, 100 + millimetres * millimetre));
        Step(120);
        return std::exchange(clicks, 0);
    };
    EXPECT_EQ(tap(1.3f), 1);
    EXPECT_EQ(tap(2.0f), 0);
    Pointer::TouchDown({195, 100});
    Pointer::TouchUp({205, 100});
    EXPECT_EQ(std::exchange(clicks, 0), 1) << "it has touched the edge";

    Pointer::Press({100, 100});
    Pointer::MoveTo({100, 110});
    Pointer::Release({100, 110});
    EXPECT_EQ(clicks, 0) << "a mouse does lie still";
}

// From then on every finger moved the slider, and none the map.
TEST_F(ControlsTest, WhatTheMouseHoldsEndsWithAFinger) {
    Build(
        R"(<Object name="Volume"><RectTransform anchor="bottomLeft" size="200 20"/><Image/><Slider/></Object>)");
    Pointer::Press({100, 10}, PointerButton::Right);
    Pointer::MoveTo({150, 10});
    Pointer::TouchDown({500, 500});
    Pointer::TouchUp({500, 500});
    Pointer::Release({150, 10}, PointerButton::Right);
    const float value = Get<Slider>("Volume").Value();
    Pointer::TouchDown({50, 500});
    Pointer::TouchMove({20, 400});
    EXPECT_EQ(Get<Slider>("Volume").Value(), value);
    EXPECT_FALSE(Pointer::IsDragging());
    Pointer::TouchUp({20, 400});
}

// The third president of a row couldn't be reached by a finger on the text of the first two.
TEST_F(ControlsTest, AColumnInARowLeavesItTheWayToTheSide) {
    Build(
        R"(<Object name="Row"><RectTransform anchor="bottomLeft" size="200 100"/><Image/><ScrollView content="cards" vertical="false" horizontal="true"/>
        <Object name="Cards" id="cards"><RectTransform anchor="fillLeft" size="400 0"/>
        <Object name="Card"><RectTransform anchor="fillLeft" size="200 0"/><Image/><ScrollView content="text"/>
        <Object name="Text" id="text"><RectTransform anchor="fillTop" size="0 400"/></Object></Object></Object></Object>)");
    const auto drag = [](glm::vec2 way) {
        Pointer::Press({100, 50});
        Pointer::MoveTo(glm::vec2(100, 50) + way);
        Pointer::Release(glm::vec2(100, 50) + way);
    };
    drag({0, 40});
    EXPECT_EQ(Rect("Row/Cards/Card/Text").AnchoredPosition(), glm::vec2(0, 40));
    drag({-40, 10});
    EXPECT_EQ(Rect("Row/Cards/Card/Text").AnchoredPosition(), glm::vec2(0, 40));
    EXPECT_EQ(Rect("Row/Cards").AnchoredPosition(), glm::vec2(-40, 0));
}

TEST_F(ControlsTest, NavigationSkipsWhatCannotBeUsed) {
    Build(ButtonAt("A", "0 400") + ButtonAt("B", "0 300", "interactable=\"false\"") + ButtonAt("C", "0 200") +
          ButtonAt("Side", "300 300") + ButtonAt("Loose", "0 100", "navigation=\"none\""));
    const auto go = [&](Direction direction) {
        Selection::Navigate(direction);
        return Selection::Current() ? Selection::Current()->Name() : "";
    };
    Get<Button>("A").Select();
    EXPECT_EQ(go(Direction::Down), "C");
    EXPECT_EQ(go(Direction::Down), "C") << "one without navigation is never reached";
    EXPECT_EQ(go(Direction::Right), "Side");
    EXPECT_EQ(go(Direction::Left), "A");

    Button& a = Get<Button>("A");
    a.SetNavigation(Selectable::NavigationMode::Named);
    a.SetNeighbour(Direction::Up, &Get<Button>("B"));
    EXPECT_EQ(go(Direction::Up), "A") << "the neighbour can't be used and leads nowhere";
    Get<Button>("B").SetNeighbour(Direction::Up, &Get<Button>("Side"));
    EXPECT_EQ(go(Direction::Up), "Side");

    Find("Side").SetActive(false);
    EXPECT_EQ(Selection::Current(), nullptr);
    Click("Loose");
    EXPECT_EQ(Selection::Current(), nullptr) << "one without navigation isn't selected by a press";
}

// "Next" or "Back" had it, whichever had been switched on first.
TEST_F(ControlsTest, OfTwoEquallyNearTheRightOneIsNext) {
    Build(ButtonAt("Wide", "100 200") + ButtonAt("Back", "0 100") + ButtonAt("Next", "200 100"));
    for (const char* last : {"Back", "Next"}) {
        Find(last).SetActive(false);
        Find(last).SetActive(true);
        Get<Button>("Wide").Select();
        Selection::Navigate(Direction::Down);
        EXPECT_EQ(Selection::Current()->Name(), "Next") << last;
    }
}

// Half of the first answer showed at the lower edge, and the press that was to turn the page gave it.
TEST_F(ControlsTest, WhatIsPartlyOutOfViewIsShownBeforeItIsPressed) {
    Build(TextAndAnswer("140", "100"));
    Step();
    int presses = 0;
    Get<Button>("View/Content/Answer").onClick.Add([&] { ++presses; });
    Get<Button>("View/Content/Answer").Select();
    Selection::Submit();
    EXPECT_EQ(presses, 0);
    EXPECT_NEAR(Get<ScrollView>("View").VerticalPosition(), 0.0f, 0.001f);
    Step(12);
    Selection::Submit();
    EXPECT_EQ(presses, 0) << "the second of two quick presses has seen nothing yet";
    Step(40);
    Selection::Submit();
    EXPECT_EQ(presses, 1);
}

// A finger that meant to read on took a decision by an answer of which only a faded sliver showed.
TEST_F(ControlsTest, AFingerDecidesNothingThatIsHalfHidden) {
    Build(R"(<Object name="View"><RectTransform anchor="bottomLeft" size="200 300"/><Image/>
        <ScrollView content="content" movement="clamped"/>
        <Object name="Content" id="content"><RectTransform anchor="fillTop" fit="height"/><ColumnLayout/>
            <Object name="Text"><RectTransform size="0 160"/></Object>
            <Object name="One"><RectTransform size="0 100"/><Image/><Button decides="true"/></Object>
            <Object name="Other"><RectTransform size="0 100"/><Image/><Button decides="true"/></Object></Object></Object>)");
    std::string given;
    for (const char* name : {"One", "Other"})
        Get<Button>(std::string("View/Content/") + name).onClick.Add([&given, name] { given += name; });
    const auto tap = [&](float height) {
        Pointer::TouchDown({50, height});
        Pointer::TouchUp({50, height});
        return std::exchange(given, "");
    };
    Step();
    EXPECT_EQ(tap(60), "") << "who taps as soon as it is there meant something else";
    Step(60);
    EXPECT_EQ(tap(60), "One") << "all of it shows";
    EXPECT_EQ(tap(20), "");
    EXPECT_EQ(Get<ScrollView>("View").VerticalPosition(), 0.0f);
    Step(12);
    EXPECT_EQ(tap(20), "") << "the second of two quick taps has seen nothing yet";
    Step(40);
    EXPECT_EQ(tap(20), "Other");
}

// Large letters pushed the lowest answer's edge out of view, but no word of it: the first press only moved
// that up by the few pixels.
TEST_F(ControlsTest, AnAnswerThatCanBeReadIsHeardAtOnce) {
    Build(TextAndAnswer("154", "64"));
    int presses = 0;
    Get<Button>("View/Content/Answer").onClick.Add([&] { ++presses; });
    Step(60);
    Get<Button>("View/Content/Answer").OnSubmit();
    EXPECT_EQ(presses, 1);
}

// A gamepad lay under a cushion, on its button: no question of a story could be answered by mouse.
TEST_F(ControlsTest, WhatIsHeldOnADeviceOutOfUseIsNobodysPress) {
    Build(TextAndAnswer("100", "100"));
    int answers = 0;
    Get<Button>("View/Content/Answer").onClick.Add([&] { ++answers; });
    Input::Press(Control::SouthButton);
    Step(60);
    Input::Send({.control = Control::MousePosition, .value = {100, 50}, .text = ""});
    const auto click = [&] {
        Input::Press(Control::MouseLeft);
        Step();
        Input::Release(Control::MouseLeft);
        Step(40);
        return answers;
    };
    EXPECT_EQ(click(), 0) << "it may still be a press";
    EXPECT_EQ(click(), 1);
}

// The button went down before there was anything to read, and answered when it was let go.
TEST_F(ControlsTest, WhoWaitsForAnAnswerWithTheButtonDownGivesNone) {
    Build(TextAndAnswer("100", "100"));
    int answers = 0;
    Get<Button>("View/Content/Answer").onClick.Add([&] { ++answers; });
    Input::Send({.control = Control::MousePosition, .value = {100, 50}, .text = ""});
    Input::Press(Control::MouseLeft);
    Step(150);
    Input::Release(Control::MouseLeft);
    Step();
    EXPECT_EQ(answers, 0);
}

// Large letters leave little room on a phone.
TEST_F(ControlsTest, WhatHardlyFitsItsListCanBePressed) {
    Build(R"(<Object name="View"><RectTransform anchor="bottomLeft" size="200 110"/><Image/>
        <ScrollView content="content" movement="clamped"/>
        <Object name="Content" id="content"><RectTransform anchor="fillTop" fit="height"/><ColumnLayout/>
            <Object name="One"><RectTransform size="0 100"/></Object>
            <Object name="Other"><RectTransform size="0 100"/><Image/><Button decides="true"/></Object>
            <Object name="Last"><RectTransform size="0 100"/></Object></Object></Object>)");
    int presses = 0;
    Get<Button>("View/Content/Other").onClick.Add([&] { ++presses; });
    for (int press = 0; press < 2; ++press) {
        Step(60);
        Get<Button>("View/Content/Other").OnSubmit();
    }
    EXPECT_EQ(presses, 1);
}

// Who had clicked through a conversation moved the mouse aside, and Enter gave an answer that nothing marked.
// So did the gamepad, beneath the menu that opens when somebody takes it up.
TEST_F(ControlsTest, EnterAndTheGamepadPressWhatIsMarked) {
    Build(ButtonAt("Answer", "0 0"));
    int answers = 0;
    Get<Button>("Answer").onClick.Add([&] { ++answers; });
    const auto press = [&](Control control) {
        Input::Press(control);
        Step();
        Input::Release(control);
        Step();
        return std::exchange(answers, 0);
    };
    const auto pointAt = [this](glm::vec2 place) {
        Input::Send({.control = Control::MousePosition, .value = place, .text = ""});
        Step();
    };
    pointAt({50, 25});
    ASSERT_EQ(press(Control::MouseLeft), 1);
    EXPECT_EQ(press(Control::Enter), 1) << "it is lit under the mouse";
    for (const Control device : {Control::Enter, Control::SouthButton}) {
        pointAt({50, 25});
        ASSERT_EQ(press(Control::MouseLeft), 1);
        pointAt({500, 500});
        EXPECT_EQ(press(device), 0) << "only now it is framed";
        EXPECT_EQ(press(device), 1);
    }
}

// The step was taken for bringing it wholly into view, and the next press gave the answer before.
TEST_F(ControlsTest, AStepGoesOnFromWhatCanBeRead) {
    Build(R"(<Object name="View"><RectTransform anchor="bottomLeft" size="200 200"/><Image/>
        <ScrollView content="content" movement="clamped"/>
        <Object name="Content" id="content"><RectTransform anchor="fillTop" fit="height"/><ColumnLayout/>
            <Object name="Text"><RectTransform size="0 140"/></Object>
            <Object name="One"><RectTransform size="0 100"/><Image/><Button/></Object>
            <Object name="Other"><RectTransform size="0 100"/><Image/><Button/></Object></Object></Object>)");
    Step();
    Get<Button>("View/Content/One").Select();
    Selection::Navigate(Direction::Down);
    EXPECT_EQ(Selection::Current(), &Get<Button>("View/Content/Other").Object());
}

// Its first rows fit, and the rest came when it lay scrolled still.
TEST_F(ControlsTest, AListThatIsFilledAnewBeginsAtItsStart) {
    Build(R"(<Object name="View"><RectTransform anchor="bottomLeft" size="200 200"/><Image/>
        <ScrollView content="content" movement="clamped"/>
        <Object name="Content" id="content"><RectTransform anchor="fillTop" fit="height"/><ColumnLayout/>
            <Object name="1"><RectTransform size="0 100"/></Object>
            <Object name="2"><RectTransform size="0 500"/></Object></Object></Object>)");
    ScrollView& view = Get<ScrollView>("View");
    SceneObject& rest = Rect("View/Content/2").Object();
    Step();
    view.SetVerticalPosition(0.5f);
    rest.SetActive(false);
    view.SetVerticalPosition(1.0f);
    rest.SetActive(true);
    Step();
    EXPECT_EQ(view.VerticalPosition(), 1.0f);
}

TEST_F(ControlsTest, ScrollViewsMoveTheirContent) {
    Build(R"(<Object name="View"><RectTransform anchor="bottomLeft" size="200 200"/><Image/><Mask/>
        <ScrollView content="content" verticalScrollbar="bar" movement="clamped"/>
        <Object name="Content" id="content"><RectTransform anchor="fillTop" fit="height"/><ColumnLayout/>
            <Object name="1"><RectTransform size="0 300"/><Image/><Button/></Object>
            <Object name="2"><RectTransform size="0 300"/></Object></Object>
        <Object name="Bar" id="bar"><RectTransform anchor="fillRight" size="10 0"/><Scrollbar handle="handle"/>
            <Object name="Handle" id="handle"/></Object></Object>)");
    ScrollView& view = Get<ScrollView>("View");
    int changes = 0;
    int clicks = 0;
    view.onValueChanged.Add([&](glm::vec2) { ++changes; });
    Get<Button>("View/Content/1").onClick.Add([&] { ++clicks; });
    Step();
    EXPECT_EQ(view.VerticalPosition(), 1.0f);
    changes = 0;
    view.SetVerticalPosition(0.5f);
    EXPECT_EQ(Rect("View/Content").AnchoredPosition().y, 200.0f);
    EXPECT_EQ(changes, 1);
    EXPECT_NEAR(Get<Scrollbar>("View/Bar").VisiblePart(), 1.0f / 3.0f, 0.001f);

    // A press that becomes a drag is no click.
    Pointer::Press({100, 150});
    Pointer::MoveTo({100, 100});
    Pointer::Release({100, 100});
    EXPECT_EQ(Rect("View/Content").AnchoredPosition().y, 150.0f);
    Step(120);
    EXPECT_EQ(clicks, 0);
    ClickAt({100, 195});
    EXPECT_EQ(clicks, 1);

    Pointer::Scroll({0, 100});
    EXPECT_EQ(view.VerticalPosition(), 1.0f) << "the wheel stops at the end";
    view.ShowChild(Rect("View/Content/2"));
    EXPECT_EQ(Rect("View/Content").AnchoredPosition().y, 300.0f);
    Find("View/Content/2").SetActive(false);
    Find("View/Content/1").SetActive(false);
    Step(2);
    EXPECT_EQ(Rect("View/Content").AnchoredPosition().y, 0.0f) << "what fits lies at the top";
    EXPECT_FALSE(Find("View/Bar").IsActive());
}

// Of a fixed height, the journal's sheet could be scrolled past its text on a low screen.
TEST_F(ControlsTest, AShortSheetIsAsHighAsItsView) {
    Build(R"(<Object name="View"><RectTransform anchor="bottomLeft" size="200 300"/><Image/>
        <ScrollView content="sheet" fillsView="true"/>
        <Object name="Sheet" id="sheet"><RectTransform anchor="fillTop" fit="height"/><ColumnLayout/>
            <Object name="Text"><RectTransform size="0 100"/></Object></Object></Object>)");
    for (const float height : {300.0f, 150.0f}) {
        Rect("View").SetSize({200.0f, height});
        Step(2);
        EXPECT_EQ(Rect("View/Sheet").Height(), height);
    }
}
