#include "ui/framework/texts/HoverNote.h"

#include "platform/ui/InterfaceFixture.h"

namespace {

using HoverNoteTest = InterfaceFixture;

} // namespace

// Who moved the map until the finger lay on a button had its note over the map for seconds.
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
    Pointer::TouchUp(order);
    EXPECT_TRUE(note.IsActive());
}
