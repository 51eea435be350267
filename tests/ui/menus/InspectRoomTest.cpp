#include "ui/menus/collections/InspectRoom.h"
#include "platform/graphics/Mesh.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Time.h"
#include "platform/ui/RectTransform.h"
#include "support/TestGame.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

namespace {

// A keepsake in the hand, on the page of the main menu.
class InspectRoomTest : public testing::Test {
protected:
    InspectRoomTest() {
        game.Load("scenes/Main Menu.xml");
        game.Click("Menu/Collections");
        game.Wait(1.0);
        room = ScreenReader::Find("Shown/Room").front().object->GetInParents<InspectRoom>();
    }

    // How far from the finger the point lies that it took hold of, in the thing's own measure.
    float LagOf(glm::vec2 from, glm::vec2 way) {
        const std::optional<glm::vec3> held = room->PointUnder(from);
        if (!held)
            return 0.0f;
        room->OnDragBegin({.position = from + way * 0.1f, .pressPosition = from});
        for (int i = 2; i <= 10; ++i)
            room->OnDrag({.position = from + way * (static_cast<float>(i) * 0.1f), .pressPosition = from});
        const std::optional<glm::vec3> under = room->PointUnder(from + way);
        return under ? glm::distance(*under, *held) : 10.0f;
    }

    TestGame game;
    InspectRoom* room;
};

} // namespace

// It once went along with a ball around the whole thing, and slipped away under the finger.
TEST_F(InspectRoomTest, ThePointUnderTheFingerFollowsTheFinger) {
    const Rectangle area = RectTransform::Of(room->Object()).WorldArea();
    for (const char* name : {"Cup", "Bucket", "Pen", "Glasses"})
        for (const glm::vec2 way : {glm::vec2(0.1f, 0.0f), glm::vec2(0.0f, 0.1f)}) {
            room->Setup(std::string("Kastmoor_Keepsake_") + name, true);
            const glm::vec2 from = area.Center() + glm::vec2(-0.15f, -0.1f) * area.Height();
            EXPECT_LT(LagOf(from, way * area.Height()), 0.02f) << name << " " << way.x << " " << way.y;
        }
}

TEST_F(InspectRoomTest, TheStickTurnsTheNearSideItsWay) {
    const glm::vec2 middle = RectTransform::Of(room->Object()).WorldArea().Center();
    game.Choose("Shown/Room");
    room->Setup("Kastmoor_Keepsake_Cup", true);
    const std::optional<glm::vec3> held = room->PointUnder(middle - glm::vec2(0.0f, 40.0f));
    ASSERT_TRUE(held);
    game.Drag("Shown/Room", {1.0f, 0.0f});
    float nearest = 10.0f;
    float place = 0.0f;
    for (float x = -150.0f; x <= 150.0f; x += 5.0f)
        if (const auto point = room->PointUnder(middle + glm::vec2(x, -40.0f)))
            if (const float distance = glm::distance(*point, *held); distance < nearest) {
                nearest = distance;
                place = x;
            }
    EXPECT_GT(place, 20.0f);

    // A stick that doesn't quite rest turns nothing, and held the pad's frame there.
    Input::Send({Time::RealSeconds(), Control::LeftStick, {0.05f, 0.0f}});
    game.Pad("left");
    EXPECT_FALSE(room->IsSelected());
}
