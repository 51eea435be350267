#include "platform/ui/Button.h"
#include "platform/ui/InterfaceFixture.h"
#include "platform/ui/ScrollView.h"

namespace {

using SoftEdgeTest = InterfaceFixture;

} // namespace

// It was only drawn there, and a finger that meant to read on chose the row under it.
TEST_F(SoftEdgeTest, TheArrowLeadsOnAndChoosesNothing) {
    Build(
        R"(<Object name="View"><RectTransform anchor="bottomLeft" size="400 300"/><Mask/><ScrollView content="row"/>
        <Object name="Row" id="row"><RectTransform anchor="fillTop" size="0 900"/><Image/><Button/></Object>
        <Include file="panels/parts/Lower Edge.xml"/></Object>)");
    int presses = 0;
    Get<Button>("View/Row").onClick.Add([&] { ++presses; });
    const ScrollView& view = Get<ScrollView>("View");
    Step(2);
    const glm::vec2 arrow = Middle("View/Lower Edge/More");
    ClickAt(arrow);
    const float afterClick = view.VerticalPosition();
    EXPECT_LT(afterClick, 1.0f);
    Pointer::TouchDown(arrow);
    Pointer::TouchMove(arrow + glm::vec2(0.0f, 100.0f));
    Pointer::TouchUp(arrow + glm::vec2(0.0f, 100.0f));
    EXPECT_LT(view.VerticalPosition(), afterClick) << "a drag that begins on it";
    EXPECT_EQ(presses, 0);
}

// It went when a little was left, and the buttons there stayed cut off.
TEST_F(SoftEdgeTest, TheArrowLeadsToTheVeryEnd) {
    Build(
        R"(<Object name="View"><RectTransform anchor="bottomLeft" size="400 300"/><Mask/><ScrollView content="text"/>
        <Object name="Text" id="text"><RectTransform anchor="fillTop" size="0 500"/></Object>
        <Include file="panels/parts/Lower Edge.xml"/></Object>)");
    Step(2);
    ClickAt(Middle("View/Lower Edge/More"));
    EXPECT_FLOAT_EQ(Get<ScrollView>("View").VerticalPosition(), 0.0f);
}
