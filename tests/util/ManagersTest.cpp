#include "util/Managers.h"
#include "map/MapManager.h"
#include "platform/scene/SceneFixture.h"

namespace {

class ManagersTest : public SceneFixture {};

} // namespace

TEST_F(ManagersTest, HoldsWhatTheSceneHas) {
    EXPECT_FALSE(Managers::Instance());
    SceneObject::Create("Managers").Add<Managers>();
    EXPECT_FALSE(Managers::Instance()->MapManager());

    SceneObject& hidden = SceneObject::Create("Map");
    hidden.SetActive(false);
    hidden.Add<MapManager>();
    SceneObject& second = SceneObject::Create("Second Map");
    MapManager& last = second.Add<MapManager>();
    Managers::Instance()->Initialize();
    EXPECT_EQ(Managers::Instance()->MapManager().Get(), &last);
    second.Destroy();
    EXPECT_FALSE(Managers::Instance()->MapManager());
    Managers::Instance()->Initialize();
    EXPECT_TRUE(Managers::Instance()->MapManager());
    hidden.Destroy();
    Managers::Instance()->Initialize();
    EXPECT_FALSE(Managers::Instance()->MapManager());
}

// Every scene brings its own copy, so that each can be started alone.
TEST_F(ManagersTest, TheFirstCopyStaysAndLaterOnesLeaveWithTheirObject) {
    SceneObject& first = SceneObject::Create("First");
    first.Add<Managers>();
    SceneObject& second = SceneObject::Create("Second");
    second.Add<Managers>();
    EXPECT_TRUE(first.IsSurviving());
    EXPECT_TRUE(second.IsDestroyed());
    EXPECT_EQ(Scenes::FindAll<Managers>().size(), 1u);
}
