#include "ui/framework/texts/HoverNote.h"

#include "platform/input/Input.h"
#include "platform/scene/Time.h"
#include "platform/ui/InterfaceFixture.h"
#include "platform/ui/Toggle.h"

namespace {

using HoverNoteTest = InterfaceFixture;

} // namespace

// Who moved the map until the finger lay on a button, or from there, had its note over the map for seconds.
TEST_F(HoverNoteTest, AFingerThatDragsShowsNoNotes) {
    Build(R"(<Object name="Map"><RectTransform anchor="fill"/><Image/></Object>
        <Object name="Order"><RectTransform size="100"/><Image/><HoverNote note="note"/>
            <Object name="Note" id="note"><RectTransform size="10"/></Object></Object>)");
    const SceneObject& note = Find("Order/Note");
    const glm::vec2 order = Middle("Order");
    Pointer::TouchDown(order + glm::vec2(0.0f, 200.0f));
    Pointer::TouchMove(order + glm::vec2(0.0f, 100.0f));
    Pointer::TouchMove(order);
    Pointer::TouchUp(order);
    EXPECT_FALSE(note.IsActive());
    Pointer::TouchDown(order);
    Pointer::TouchMove(order + glm::vec2(0.0f, 40.0f));
    Step();
    Pointer::TouchMove(order + glm::vec2(0.0f, 200.0f));
    Pointer::TouchUp(order + glm::vec2(0.0f, 200.0f));
    EXPECT_FALSE(note.IsActive());
    Pointer::TouchDown(order);
    Pointer::TouchUp(order);
    EXPECT_TRUE(note.IsActive());
}

// Whoever only wanted to read what an order does had given it.
TEST_F(HoverNoteTest, AFingerThatStaysToReadPressesNothing) {
    Build(R"(<Object name="Order"><RectTransform size="100"/><Image/><HoverNote note="note"/><Toggle/>
            <Object name="Note" id="note"><RectTransform size="10"/></Object></Object>)");
    const auto press = [this](double seconds) {
        Pointer::TouchDown(Middle("Order"));
        Step(1, seconds);
        Step();
        Pointer::TouchUp(Middle("Order"));
        return Get<Toggle>("Order").Value();
    };
    EXPECT_FALSE(press(0.6));
    EXPECT_TRUE(Find("Order/Note").IsActive());
    EXPECT_TRUE(press(0.3));
}

// A figure's note lay over the map for seconds, whatever was tapped meanwhile.
TEST_F(HoverNoteTest, ATapElsewhereHidesTheNoteOfTheLastOne) {
    Build(R"(<Object name="Map"><RectTransform anchor="fill"/><Image/></Object>
        <Object name="Votes"><RectTransform size="100"/><Image/><HoverNote note="note"/>
            <Object name="Note" id="note"><RectTransform size="10"/></Object></Object>)");
    const auto tap = [this](glm::vec2 place) {
        Input::Send({Time::RealSeconds(), Control::TouchPosition, place});
        Input::Press(Control::TouchPress);
        Step();
        Input::Release(Control::TouchPress);
        Step();
    };
    const glm::vec2 votes = Middle("Votes");
    tap(votes);
    tap(votes);
    EXPECT_TRUE(Find("Votes/Note").IsActive());
    tap(votes + glm::vec2(0.0f, 200.0f));
    EXPECT_FALSE(Find("Votes/Note").IsActive());
}

// A town's seal low on the screen had half of its note under the edge.
TEST_F(HoverNoteTest, ANoteAtTheEdgeOfTheScreenLiesInsideIt) {
    Build(
        R"(<Object name="Seal"><RectTransform anchor="bottomLeft" pivot="0 0" size="60"/><Image/><HoverNote note="note"/>
            <Object name="Note" id="note"><RectTransform anchor="bottom" pivot="0.5 1" position="0 -10" size="200 100"/></Object></Object>)");
    const auto placeWithSealAt = [&](glm::vec2 corner) {
        Rect("Seal").SetAnchoredPosition(corner);
        Get<HoverNote>("Seal").OnSelect();
        Step(2);
        return Place("Seal/Note");
    };
    EXPECT_EQ(placeWithSealAt({500, 400}), glm::vec4(430, 290, 630, 390)); // as its panel says
    EXPECT_EQ(placeWithSealAt({500, 50}), glm::vec4(430, 120, 630, 220));  // on the other side
    EXPECT_EQ(placeWithSealAt({0, 400}), glm::vec4(0, 290, 200, 390));
    EXPECT_EQ(placeWithSealAt({940, 50}), glm::vec4(800, 120, 1000, 220));
    EXPECT_EQ(placeWithSealAt({500, 400}), glm::vec4(430, 290, 630, 390));
}
