/*
 * Checks where rectangles end up and how large they become under anchors, rows, columns, grids,
 * balanced columns and changing screens. The tests build a small tree, alter it through its
 * components and compare the outcome with exact numbers. Heights count upwards from the bottom of
 * the screen, so the top of the fixture's canvas is at 800. Most results are read straight after a
 * change, which requires the layout to be current without a frame in between; Step appears only
 * where the screen size changes or arrangements are counted over frames.
 */
#include "platform/ui/Layout.h"

#include "platform/ui/InterfaceFixture.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/Text.h"

#include <glm/ext/vector_relational.hpp>

namespace {

using LayoutTest = InterfaceFixture;

// The tolerance of a hundredth of a pixel absorbs rounding from rotation and fractional scales. A
// mismatch does not stop the test, so the text in what tells which case of a loop failed.
void ExpectNear(const glm::vec4& found, const glm::vec4& expected, const std::string& what) {
    EXPECT_TRUE(glm::all(glm::equal(found, expected, 0.01f)))
        << what << ": " << found.x << " " << found.y << " " << found.z << " " << found.w;
}

} // namespace

TEST_F(LayoutTest, RectanglesHangOnTheirAnchors) {
    Build(R"(<Object name="Parent"><RectTransform anchor="bottomLeft" position="100 200" size="400 300"/>
        <Object name="Child"/></Object>)");
    // The parent covers 100 to 500 across and 200 to 500 upwards. A named anchor sets the pivot
    // too: with topLeft the child's upper left corner lies at (100 + 10, 500 - 5). Along a
    // stretched axis the size is added to the parent's, so -40 gives a width of 360. Margins run
    // left, top, right, bottom. Rotation and scale work about the pivot, and the expected place is
    // the box around the result.
    const struct {
        const char* attributes;
        glm::vec4 place;
    } cases[] = {
        {R"(anchor="topLeft" size="50 20" position="10 -5")", {110, 475, 160, 495}},
        {R"(anchor="center" size="50 20")", {275, 340, 325, 360}},
        {R"(anchor="fillTop" size="0 40")", {100, 460, 500, 500}},
        {R"(anchor="fillTop" size="-40 40" position="10 0")", {130, 460, 490, 500}},
        {R"(anchor="fill" margins="10 20 30 40")", {110, 240, 470, 480}},
        {R"(anchorMinimum="0.5 0" anchorMaximum="1 1" size="0")", {300, 200, 500, 500}},
        {R"(anchor="center" size="100 20" rotation="0 0 90")", {290, 300, 310, 400}},
        {R"(anchor="bottomLeft" size="100 20" scale="2 2 1")", {100, 200, 300, 240}},
    };
    for (const auto& [attributes, place] : cases) {
        // The old child has to be gone before the lookup below, or the same path could still lead
        // to it. The first pass removes the plain child from Build.
        Find("Parent/Child").Destroy();
        SceneFile::BuildText("<Object name=\"Child\"><RectTransform " + std::string(attributes) +
                                 "/></Object>",
                             "test", &Find("Parent"))
            .Awaken();
        ExpectNear(Place("Parent/Child"), place, attributes);
    }
}

// Panels slide from one side to the other by changing anchors and pivot while their position is animated.
TEST_F(LayoutTest, NewAnchorsKeepPositionAndSizeDelta) {
    Build(
        R"(<Object name="Panel"><RectTransform anchor="center" size="200 100" position="30 40"/></Object>)");
    RectTransform& panel = Rect("Panel");
    panel.SetAnchors({1, 0}, {1, 1});
    panel.SetPivot({1, 0.5});
    EXPECT_EQ(panel.AnchoredPosition(), glm::vec2(30, 40));
    EXPECT_EQ(panel.SizeDelta(), glm::vec2(200, 100));
    // The anchors now span the right edge, so the height is 800 + 100 while the width stays 200.
    // The pivot, in the middle of the panel's right side, lies at (1000 + 30, 400 + 40).
    ExpectNear(Place("Panel"), {830, -10, 1030, 890}, "at the right edge");

    // The local position is measured from the middle of the canvas, so zero puts the pivot at
    // (500, 400) whatever the anchors are.
    panel.SetLocalPosition({0, 0, 0});
    ExpectNear(Place("Panel"), {300, -50, 500, 850}, "the pivot in the middle");
    EXPECT_EQ(glm::vec2(panel.LocalPosition()), glm::vec2(0));
    // Sets the resulting size, not the difference to the anchors: the height becomes 200 although
    // the anchors span 800.
    panel.SetSize({300, 200});
    EXPECT_EQ(panel.Size(), glm::vec2(300, 200));
}

TEST_F(LayoutTest, RowsGetTheirHeightFromWrappedTextsAtOnce) {
    Build(R"(<Object name="List"><RectTransform anchor="topLeft" size="300 0" fit="height"/>
        <ColumnLayout spacing="10" padding="20"/>
        <Object name="First"><Text text="One line" size="20"/></Object>
        <Object name="Row"><RowLayout spacing="8"/>
            <Object name="Icon"><RectTransform size="40 40"/></Object>
            <Object name="Words"><Text text="One line" size="20"/></Object></Object>
        <Object name="Last"><RectTransform size="0 30"/></Object></Object>)");
    const float line = Rect("List/First").Height();
    // Later sums build on this height, so a text without any would make them meaningless; the test
    // stops here in that case.
    ASSERT_GT(line, 15.0f);
    EXPECT_EQ(Rect("List/First").Width(), 260.0f);
    EXPECT_EQ(Rect("List/Row").Height(), 40.0f);
    EXPECT_EQ(Rect("List").Height(), 20 + line + 10 + 40 + 10 + 30 + 20);

    // The text takes what the icon leaves, and wraps there.
    Get<Text>("List/Row/Words").SetText("A text that is far too long for a single line beside an icon");
    // 260 is the list's 300 less its padding on both sides; the icon takes 40 and the spacing 8.
    EXPECT_EQ(Rect("List/Row/Words").Width(), 260.0f - 48.0f);
    EXPECT_GE(Rect("List/Row").Height(), 3 * line);
    // The position is that of the pivot in the middle of the object, counted down from the top of
    // the list, hence half of its height of 30 at the end.
    EXPECT_EQ(Rect("List/Last").AnchoredPosition().y,
              -(20 + line + 10 + Rect("List/Row").Height() + 10 + 15));

    // An inactive child gives up its spacing along with its height, so one gap of 10 remains.
    Find("List/Row").SetActive(false);
    EXPECT_EQ(Rect("List").Height(), 20 + line + 10 + 30 + 20);
    Find("List/Last").SetSiblingIndex(0);
    EXPECT_EQ(Rect("List/Last").AnchoredPosition().y, -35.0f);
    // Negative spacing lets neighbours overlap and shortens the list by 5.
    Get<LayoutGroup>("List").SetSpacing(-5);
    EXPECT_EQ(Rect("List").Height(), 20 + line - 5 + 30 + 20);
    Find("List/First").Destroy();
    // Only Last still counts, as Row is inactive: 20 + 30 + 20, with no gap.
    EXPECT_EQ(Rect("List").Height(), 70.0f);
}

// Beside a side panel half of a folder's tabs lay outside.
TEST_F(LayoutTest, ARowThatWrapsGoesOnInAnotherLine) {
    Build(R"(<Object name="Row"><RectTransform anchor="topLeft" size="260 0" fit="height"/>
        <RowLayout spacing="10 5" wraps="true"/>
        <Object name="First"><RectTransform size="100 20"/></Object>
        <Object name="Second"><RectTransform size="100 40"/></Object>
        <Object name="Third"><RectTransform size="100 30"/></Object></Object>)");
    // Two objects need 100 + 10 + 100 = 210 of the 260, a third would need 320. Each line is as
    // high as its highest object, and the second spacing value lies between the lines.
    EXPECT_EQ(Rect("Row").Height(), 40 + 5 + 30);
    ExpectNear(Place("Row/Second"), {110, 760, 210, 800}, "the first line");
    ExpectNear(Place("Row/Third"), {0, 725, 100, 755}, "the second one");
    // Exactly three objects and two gaps, so a row that just fits must not wrap.
    Rect("Row").SetWidth(320.0f);
    EXPECT_EQ(Rect("Row").Height(), 40.0f);
}

TEST_F(LayoutTest, GroupsShareTheirRoom) {
    Build(R"(<Object name="Row"><RectTransform anchor="bottomLeft" size="500 100"/><RowLayout align="left"/>
            <Object name="A"><RectTransform size="100 20"/></Object>
            <Object name="B"><RectTransform size="0 20" grow="3"/></Object>
            <Object name="C"><RectTransform preferred="200 20" minimum="50 0" grow="1"/></Object>
            <Object name="Free"><RectTransform free="true" anchor="bottomRight" size="10 10"/></Object></Object>
        <Object name="Grid"><RectTransform anchor="bottomLeft" size="250 0" fit="height"/>
            <GridLayout cell="100 50" spacing="10"/>
            <Object name="1"/><Object name="2"/><Object name="3"/></Object>)");
    // The sizes to begin with are 100, 0 and 200, which leaves 200 of the 500. It is split 3 to 1
    // by grow: B gets 150, and C gets 50 on top of its 200.
    ExpectNear(Place("Row/A"), {0, 40, 100, 60}, "A keeps its size");
    ExpectNear(Place("Row/B"), {100, 40, 250, 60}, "B takes three parts of 200");
    ExpectNear(Place("Row/C"), {250, 40, 500, 60}, "C takes one");
    ExpectNear(Place("Row/Free"), {490, 0, 500, 10}, "the free one hangs on its anchors");
    // Without enough room only those give way that may.
    Rect("Row").SetWidth(200);
    // A and C want 300 of the 200. C alone has a minimum below its preferred size, so it gives up
    // the missing 100 and stays above its 50.
    ExpectNear(Place("Row/C"), {100, 40, 200, 60}, "C is squeezed");
    // Two cells and a gap take 210 of the 250. The grid stands on the bottom edge and is 50 + 10 +
    // 50 high, so its second line begins at 0.
    ExpectNear(Place("Grid/3"), {0, 0, 100, 50}, "the third cell begins a line");
    EXPECT_EQ(Rect("Grid").Height(), 110.0f);
}

// A hundred panels lie ready on one screen: a frame in which nothing changes must not touch them.
TEST_F(LayoutTest, OnlyWhatHasChangedIsPlacedAgain) {
    std::string rows;
    for (int i = 0; i < 50; ++i)
        rows +=
            R"(<Object name="Row"><ColumnLayout/><Object name="Text"><Text text="words"/></Object></Object>)";
    Build("<Object name=\"List\"><RectTransform size=\"300 0\" fit=\"height\"/><ColumnLayout/>" + rows +
          "</Object>" + R"(<Object name="Clock"><RectTransform size="100 20"/><Text text="0"/></Object>)");
    // Lets the arrangements caused by building finish before the count is taken as the base.
    Step(2);
    const long long before = Layout::ArrangementCount();
    Step(10);
    EXPECT_EQ(Layout::ArrangementCount(), before);
    // A text in a rectangle of its own size moves nothing.
    Get<Text>("Clock").SetText("1");
    Step();
    EXPECT_EQ(Layout::ArrangementCount(), before);
    Get<Text>("List/Row/Text").SetText("other words");
    Step();
    // The limit leaves room for the row and the list around the text, but not for arranging all
    // fifty rows. The check after it makes sure that the counter moves at all.
    EXPECT_LE(Layout::ArrangementCount(), before + 4);
    EXPECT_GT(Layout::ArrangementCount(), before);
}

TEST_F(LayoutTest, CanvasesFollowTheScreen) {
    // Built without Build, which would fix the scale at 1. The pointer is set by hand so that
    // Place can find the corner.
    SceneObject& root = SceneFile::BuildText(R"(<Object name="Canvas"><Canvas/>
        <Object name="Corner"><RectTransform anchor="topRight" size="100 50"/></Object></Object>)",
                                             "test");
    root.Awaken();
    canvas = &root;
    // The scale is the smaller of width / 1920 and height / 1080, and the canvas size is the
    // screen divided by it. At 960 × 1080 it is 0.5, so the canvas has 1920 × 2160 units and the
    // corner of 100 × 50 covers 50 × 25 pixels.
    const struct {
        glm::ivec2 screen;
        glm::vec2 size;
        glm::vec4 corner;
    } cases[] = {
        {{1920, 1080}, {1920, 1080}, {1820, 1030, 1920, 1080}},
        {{1280, 720}, {1920, 1080}, {1280 - 66.667f, 720 - 33.333f, 1280, 720}},
        {{2400, 1080}, {2400, 1080}, {2300, 1030, 2400, 1080}},
        {{960, 1080}, {1920, 2160}, {910, 1055, 960, 1080}},
    };
    for (const auto& [screen, size, corner] : cases) {
        Screen::SetSize(screen);
        Step();
        EXPECT_EQ(root.Get<RectTransform>()->Size(), size);
        ExpectNear(Place("Corner"), corner, std::to_string(screen.x));
    }
    // A fixed scale replaces the computed one at once: 960 / 2 by 1080 / 2.
    root.Get<Canvas>()->SetFixedScale(2);
    EXPECT_EQ(root.Get<RectTransform>()->Size(), glm::vec2(480, 540));
}

TEST_F(LayoutTest, ArticlesGoToTheShorterColumn) {
    Build(R"(<Object name="Page"><RectTransform anchor="topLeft" size="420 0" fit="height"/>
        <BalancedLayout spacing="20 5" padding="0 10"/>
        <Object name="Picture"><RectTransform size="0 100"/></Object>
        <Object name="Latest"><RectTransform size="0 40"/></Object>
        <Object name="Second"><RectTransform size="0 80"/></Object>
        <Object name="Third"><RectTransform size="0 30"/></Object></Object>)");
    // The columns are (420 - 20) / 2 = 200 wide. After Picture and Latest they reach 100 and 40,
    // so Second goes right, which makes 40 + 5 + 80 = 125; Third then goes left, and that column
    // of 135 decides the height.
    EXPECT_EQ(Rect("Page").Height(), 10 + 100 + 5 + 30 + 10);
    ExpectNear(Place("Page/Picture"), {0, 690, 200, 790}, "begins the left column");
    ExpectNear(Place("Page/Latest"), {220, 750, 420, 790}, "begins the right one");
    ExpectNear(Place("Page/Second"), {220, 665, 420, 745}, "follows the shorter");
    ExpectNear(Place("Page/Third"), {0, 655, 200, 685}, "follows what is shorter now");

    Build(R"(<Object name="Narrow"><RectTransform anchor="topLeft" size="420 0" fit="height"/>
        <BalancedLayout spacing="20 5" narrowest="201" line="line"/>
        <Object name="Line" id="line"><RectTransform size="2 0"/></Object>
        <Object name="First"><RectTransform size="0 100"/></Object>
        <Object name="Second"><RectTransform size="0 40"/></Object></Object>)");
    // Two columns would be 200 wide, one less than narrowest allows, so a single one takes the
    // full 420. The object that line names is not stacked among the others: Second begins at 800 -
    // 100 - 5, with no extra gap.
    ExpectNear(Place("Narrow/Second"), {0, 655, 420, 695}, "there is no room for a second column");
    EXPECT_EQ(Rect("Narrow/Line").Height(), 0.0f);
}
