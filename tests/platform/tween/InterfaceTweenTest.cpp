#include "platform/scene/SceneFixture.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"

namespace {

class InterfaceTweenTest : public SceneFixture {
protected:
    static constexpr AnimationSettings second{1.0f, 0.0f, Ease::Linear};

    InterfaceTweenTest() {
        SceneObject& canvas = SceneObject::Create("Canvas");
        canvas.Add<Canvas>();
        SceneObject& object = SceneObject::Create("Panel", &canvas);
        image = &object.Add<Image>();
        group = &object.Add<CanvasGroup>();
        rect = &image->Rect();
        Step();
    }

    Ref<Image> image;
    Ref<CanvasGroup> group;
    Ref<RectTransform> rect;
};

} // namespace

TEST_F(InterfaceTweenTest, EachReachesItsOwnValue) {
    Tween::SlideX(rect, 40.0f, second);
    Tween::SlideY(rect, -60.0f, second);
    Tween::SizeDelta(rect, {300.0f, 200.0f}, second);
    Tween::PreferredSize(rect, {30.0f, 20.0f}, second);
    Tween::Pivot(rect, {0.0f, 1.0f}, second);
    Tween::Anchors(rect, {0.1f, 0.2f}, {0.3f, 0.4f}, second);
    Tween::Recolor(image, {1.0f, 0.5f, 0.0f, 1.0f}, second);
    Tween::Fade(image, 0.25f, second);
    Tween::Fade(group, 0.5f, second);
    Tween::Fill(image, 0.75f, second);
    Step(1, 0.0);
    Step(4, 0.25);
    EXPECT_EQ(rect->AnchoredPosition(), glm::vec2(40.0f, -60.0f));
    EXPECT_EQ(rect->SizeDelta(), glm::vec2(300.0f, 200.0f));
    EXPECT_EQ(rect->PreferredSize(), glm::vec2(30.0f, 20.0f));
    EXPECT_EQ(rect->Pivot(), glm::vec2(0.0f, 1.0f));
    EXPECT_EQ(rect->AnchorMinimum(), glm::vec2(0.1f, 0.2f));
    EXPECT_EQ(rect->AnchorMaximum(), glm::vec2(0.3f, 0.4f));
    EXPECT_EQ(glm::vec4(image->GetColor()), glm::vec4(1.0f, 0.5f, 0.0f, 0.25f))
        << "the later one has the opacity";
    EXPECT_EQ(group->Opacity(), 0.5f);
    EXPECT_EQ(image->FillAmount(), 0.75f);
}

TEST_F(InterfaceTweenTest, ScrollsToTheTop) {
    SceneObject& view = SceneFile::BuildText(
        R"(<Object name="View"><RectTransform size="100 200"/><ScrollView content="content"/>
             <Object name="Content" id="content"><RectTransform size="100 1000"/></Object></Object>)",
        "test", &image->Object());
    view.Awaken();
    const Ref<ScrollView> scroll = view.Get<ScrollView>();
    scroll->SetVerticalPosition(0.0f);
    Tween::ScrollVertically(scroll, 1.0f, second);
    Step(1, 0.0);
    Step(2, 0.25);
    EXPECT_NEAR(scroll->VerticalPosition(), 0.5f, 0.01f);
    Step(2, 0.25);
    EXPECT_NEAR(scroll->VerticalPosition(), 1.0f, 0.001f);
}
