#include "platform/ui/Pointer.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/RayTarget.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/InterfaceFixture.h"

#include <algorithm>

namespace {

std::vector<std::string> heard;

// Writes down what reaches it.
class Listener : public Component,
                 public HoverHandler,
                 public ClickHandler,
                 public SelectionHandler,
                 public SubmitHandler {
public:
    static void Describe(Description<Listener>& description) {
        description.Fields<&Listener::name, &Listener::destroys>();
    }
    void OnPointerEnter(const PointerEvent&) override { Hear("enter"); }
    void OnPointerExit(const PointerEvent&) override { Hear("exit"); }
    void OnPointerClick(const PointerEvent&) override {
        Hear("click");
        if (destroys)
            Object().Destroy();
    }
    void OnSelect() override { Hear("select"); }
    void OnDeselect() override { Hear("deselect"); }
    void OnSubmit() override { Hear("submit"); }

private:
    void Hear(const std::string& what) { heard.push_back(name + " " + what); }

    std::string name;
    bool destroys = false;
};
const ComponentClass<Listener> registration("PointerTestListener");

class PointerTest : public InterfaceFixture {
protected:
    PointerTest() { heard.clear(); }

    std::string HitAt(glm::vec2 place) const {
        const SceneObject* hit = Pointer::InterfaceAt(place);
        return hit ? hit->Name() : "";
    }
    static std::vector<std::string> Heard() { return std::exchange(heard, {}); }
};

using Names = std::vector<std::string>;

} // namespace

TEST_F(PointerTest, TheTopmostIsHit) {
    Build(R"(<Object name="Below"><RectTransform anchor="fill"/><Image/></Object>
        <Object name="Layer"><RectTransform anchor="bottomLeft" size="100 100"/><Canvas order="5"/><Image/></Object>
        <Object name="Above"><RectTransform anchor="bottomLeft" size="200 200"/><CanvasGroup/><Image/>
            <Object name="Child"><RectTransform anchor="bottomLeft" size="150 150"/><Image color="#00000000"/></Object>
            <Object name="Glass"><RectTransform anchor="fill"/><Image catchesPointer="false"/></Object></Object>
        <Object name="Turned"><RectTransform anchor="center" size="200 20" rotation="0 0 45"/><Image/></Object>
        <Object name="Window"><RectTransform anchor="topLeft" size="100 100"/><Mask/>
            <Object name="Long"><RectTransform anchor="topLeft" size="100 400"/><Image/></Object></Object>)");
    EXPECT_EQ(HitAt({50, 50}), "Layer");
    EXPECT_EQ(HitAt({120, 50}), "Child");
    EXPECT_EQ(HitAt({180, 50}), "Above");
    EXPECT_EQ(HitAt({560, 460}), "Turned");
    EXPECT_EQ(HitAt({590, 400}), "Below");
    EXPECT_EQ(HitAt({50, 750}), "Long");
    EXPECT_EQ(HitAt({50, 650}), "Below");

    Get<Canvas>("Layer").SetEnabled(false);
    EXPECT_EQ(HitAt({50, 50}), "Child");
    // What is invisible still catches input, until its group lets it through.
    Get<CanvasGroup>("Above").SetOpacity(0);
    EXPECT_EQ(HitAt({50, 50}), "Child");
    Get<CanvasGroup>("Above").SetBlocksRaycasts(false);
    EXPECT_EQ(HitAt({50, 50}), "Layer");
}

// A face lay under its own panel as soon as the mouse pointed at it, and flickered.
TEST_F(PointerTest, AnInnerCanvasLiesOverItsOuterOne) {
    Build(R"(<Object name="Panel"><RectTransform anchor="fill"/><Canvas/><Image/>
        <Object name="Note"><RectTransform anchor="fill"/><Canvas/><Image/></Object>
        <Object name="Rest"><RectTransform anchor="fill"/><Image/></Object></Object>)");
    SceneFile::BuildText(R"(<Object name="Neighbour"><Canvas order="10"/><Image/></Object>)", "test")
        .Awaken();
    Get<Canvas>("Panel").SetEnabled(false);
    Get<Canvas>("Panel").SetEnabled(true); // after its note
    struct {
        int outer, panel, note;
        std::string topmost;
    } const cases[] = {{11, 0, 0, "Note"},
                       {11, -5, -5, "Note"},
                       {0, 0, 0, "Neighbour"},
                       {0, 4, 5, "Neighbour"},
                       {0, 5, 6, "Note"}};
    for (const auto& [outer, panel, note, topmost] : cases) {
        canvas->Get<Canvas>()->SetSortingOrder(outer);
        Get<Canvas>("Panel").SetSortingOrder(panel);
        Get<Canvas>("Panel/Note").SetSortingOrder(note);
        EXPECT_EQ(HitAt({50, 50}), topmost) << outer << " " << panel << " " << note;
    }
}

TEST_F(PointerTest, EventsReachEveryComponentAndHoverAllAbove) {
    Build(R"(<Object name="Panel"><RectTransform anchor="fill"/><Image/><PointerTestListener name="panel"/>
        <Object name="Row"><RectTransform anchor="center" size="300 100"/>
            <PointerTestListener name="first" destroys="true"/><PointerTestListener name="second"/>
            <Object name="Icon"><RectTransform anchor="fill"/><Image/></Object></Object></Object>)");
    Pointer::MoveTo({10, 10});
    EXPECT_EQ(Heard(), Names{"panel enter"});
    Pointer::MoveTo(Middle("Panel/Row"));
    EXPECT_EQ(Heard(), (Names{"first enter", "second enter"}));
    Selection::Select(&Find("Panel/Row"));
    Selection::Select(&Find("Panel/Row"));
    Selection::Submit();
    EXPECT_EQ(Heard(), (Names{"first select", "second select", "first submit", "second submit"}));
    // The first one destroys the row, the second is told all the same.
    Click("Panel/Row");
    EXPECT_EQ(Heard(), (Names{"first click", "second click"}));
    EXPECT_EQ(Selection::Current(), nullptr);
    Step(40);
    Click("Panel");
    EXPECT_EQ(Heard(), Names{"panel click"});
}

// "Yes" appeared under a double click on "Train", and was pressed by it.
TEST_F(PointerTest, ADoubleClickPressesNothingThatHasJustAppeared) {
    Build(
        R"(<Object name="Train"><RectTransform anchor="fill"/><Image/><PointerTestListener name="train"/></Object>
        <Object name="Yes" active="false"><RectTransform anchor="fill"/><Image/><Button/><PointerTestListener name="yes"/></Object>)");
    const auto click = [] {
        Pointer::Press({50, 50});
        Pointer::Release({50, 50});
        return std::ranges::count_if(Heard(),
                                     [](const std::string& what) { return what.ends_with("click"); });
    };
    EXPECT_EQ(click(), 1);
    Find("Yes").SetActive(true);
    Step(20);
    EXPECT_EQ(click(), 0);
    Step(20);
    EXPECT_EQ(click(), 1);
    Find("Yes").SetActive(false);
    EXPECT_EQ(click(), 0) << "who closes a panel doesn't read on in the text under it";
}

// A finger that tapped twice on a tile of the war gave the order that had appeared there, and one that had
// just missed a town needed a third tap.
TEST_F(PointerTest, ADoubleClickKnowsWhatWasThereBefore) {
    Build(
        R"(<Object name="Order" active="false"><RectTransform anchor="bottomLeft" size="100"/><Image/><PointerTestListener name="order"/></Object>
        <Object name="Sea"><RectTransform anchor="fillRight" size="500 0"/><Image/><PointerTestListener name="sea"/></Object>
        <Object name="Town"><RectTransform anchor="right" size="100"/><Image/><PointerTestListener name="town"/></Object>)");
    ClickAt({50, 50});
    Find("Order").SetActive(true);
    ClickAt({50, 50});
    EXPECT_EQ(Heard(), Names{"order enter"});
    Step(40);
    ClickAt({50, 50});
    EXPECT_EQ(Heard(), Names{"order click"});

    const glm::vec2 edge = Middle("Town") - glm::vec2(50.0f, 0.0f);
    ClickAt(edge - glm::vec2(3.0f, 0.0f));
    ClickAt(edge + glm::vec2(3.0f, 0.0f));
    EXPECT_EQ(Heard().back(), "town click");
}

// An error in one listener once kept the rest of the panel from answering.
TEST_F(PointerTest, AnErrorEndsOnlyItsOwnCall) {
    Build(
        R"(<Object name="Button"><RectTransform size="100 50"/><Image/><Button/><PointerTestListener name="beside"/>
        </Object>)");
    Get<Button>("Button").onClick.Add([] { throw std::runtime_error("no such bill"); });
    Click("Button");
    EXPECT_EQ(Heard().back(), "beside click");
    ASSERT_EQ(messages.size(), 1u);
    EXPECT_NE(messages[0].find("no such bill"), std::string::npos);
}

TEST_F(PointerTest, TheWorldIsMetWhereTheInterfaceIsNot) {
    Build(R"(<Object name="Bar"><RectTransform anchor="fillTop" size="0 100"/><Image/></Object>
        <Object name="Close" active="false"><RectTransform anchor="fill"/><Image/><Button/></Object>)");
    SceneFile::BuildText(
        R"(<Object name="World"><Object name="Camera"><Transform position="0 0 -10"/><Camera/></Object>
        <Object name="Wall"><Transform position="0 0 -2"/><RayTarget/></Object>
        <Object name="Token"><PointerTestListener name="token"/><RayTarget size="100 100 1"/></Object></Object>)",
        "test")
        .Awaken();
    Step();
    ClickAt({500, 400});
    EXPECT_EQ(Heard(), (Names{"token enter", "token click"}));
    ClickAt({500, 750});
    EXPECT_EQ(Heard(), Names{"token exit"});
    Pointer::TouchDown({500, 400});
    Pointer::TouchUp({500, 400});
    EXPECT_EQ(Heard(), (Names{"token enter", "token click", "token exit"}));

    // A double click that closes a panel means nothing behind it.
    Find("Close").SetActive(true);
    Step(40);
    Get<Button>("Close").onClick.Add([this] { Find("Close").SetActive(false); });
    ClickAt({500, 400});
    ClickAt({500, 400});
    EXPECT_EQ(Heard(), Names{"token enter"});
}

// The button is 40 pixels wide in the middle of a page, and a finger reaches 44 to each side.
TEST_F(PointerTest, AFingerPressesTheButtonBesideIt) {
    const std::string page = R"(<Object name="Page"><RectTransform anchor="fill"/><Image/></Object>)";
    const std::string button =
        R"(<Object name="Button"><RectTransform size="40"/><Image/><Button/></Object>)";
    const std::string neighbour =
        R"(<Object name="Neighbour"><RectTransform size="40" position="80 0"/><Image/>)";
    struct Case {
        const char* where;
        std::string objects;
        float distance; // from the button's middle
        bool isPressed;
    };
    const Case cases[] = {
        {"on it", page + button, 10, true},
        {"beside it", page + button, 40, true},
        {"too far away", page + button, 50, false},
        {"on the map", button, 40, false},
        {"between two", page + button + neighbour + "<Button/></Object>", 38, false},
        {"clearly nearer than to another", page + button + neighbour + "<Button/></Object>", 28, true},
        {"nearer to one that is off",
         page + button + neighbour + R"(<Button interactable="false"/></Object>)", 43, false},
        {"on what takes clicks itself", page + button + neighbour + "<PointerTestListener/></Object>", 62,
         false},
        {"where something lies on it",
         page + button + R"(<Object><RectTransform size="50"/><Image/></Object>)", 30, false},
    };
    for (const Case& tried : cases) {
        SCOPED_TRACE(tried.where);
        Build(tried.objects);
        int clickCount = 0;
        Get<Button>("Button").onClick.Add([&] { ++clickCount; });
        const glm::vec2 finger(500.0f + tried.distance, 400.0f);
        Pointer::TouchDown(finger);
        Pointer::TouchUp(finger);
        EXPECT_EQ(clickCount, tried.isPressed);
        // Whoever moves meanwhile scrolls, or has thought better of it.
        Pointer::TouchDown(finger);
        Pointer::TouchMove(finger + glm::vec2(0.0f, 20.0f));
        Pointer::TouchMove(finger);
        Pointer::TouchUp(finger);
        EXPECT_EQ(clickCount, tried.isPressed + (tried.distance < 20.0f));
        ClickAt(finger);
        EXPECT_EQ(clickCount, tried.isPressed + 2 * (tried.distance < 20.0f));
        canvas->Destroy();
        Step();
    }
}
