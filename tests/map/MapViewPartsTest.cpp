#include "map/Token.h"
#include "map/TokenManager.h"
#include "map/panels/TokenProgressPanel.h"
#include "map/view/MapLayerManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/map/TokenStatusEffectData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/input/Input.h"
#include "platform/scene/Transform.h"
#include "startup/GameFixture.h"

namespace {

// What the story changes on the map, on a small one.
class MapViewPartsTest : public GameFixture {
protected:
    void SetUp() override { StartInKastmoor(); }
    static SceneObject& Build(const std::string& file) {
        SceneObject& built = SceneFile::Build(file, nullptr);
        built.Awaken();
        return built;
    }
};

} // namespace

TEST_F(MapViewPartsTest, AssignmentsHangUnderTheirTokenWhileItIsOnTheMap) {
    SceneObject& layer = Build("panels/Token Progress.xml");
    TokenProgressPanel& panel = *layer.GetInChildren<TokenProgressPanel>().at(0);
    const auto isShown = [&] {
        panel.Setup();
        panel.Setup(); // dozens of times at the end of a fragment
        Step(3);
        const SceneObject* block = layer.Find("Works/Capital Progress");
        return block && block->IsActive();
    };
    EXPECT_FALSE(isShown());
    ArticyLuaHelper::Run("AddTokenStatusImmediately(\"Capital\", \"Rich\")"); // has no progress
    EXPECT_FALSE(isShown());
    ArticyLuaHelper::Run("AddTokenStatusImmediately(\"Capital\", \"Bridge\")");
    EXPECT_TRUE(isShown());
    EXPECT_EQ(layer.Find("Works")->Children().size(), 2u); // the template, and one block

    const Ref<Token> capital = Managers::Instance()->TokenManager()->GetAllTokens().at(0);
    capital->Object().SetActive(false);
    EXPECT_FALSE(isShown());
}

// A map that glides is never at rest.
TEST_F(MapViewPartsTest, TheWatchShowsTheTimeAndMovesOnceAMinute) {
    clock->Travel(std::chrono::hours(3));
    SceneObject& watch = Build("map/things/Watch.xml");
    Step();
    const LocalTime now = Time::Local();
    const std::chrono::hh_mm_ss time(now - std::chrono::floor<std::chrono::days>(now));
    const ::Transform& minutes = watch.Find("Hands/Minutes")->Transform();
    const float start = -6.0f * static_cast<float>(time.minutes().count());
    EXPECT_FLOAT_EQ(minutes.LocalRotation().z, start);
    const ::Transform& hours = watch.Find("Hands/Hours")->Transform();
    const float hour = -30.0f * static_cast<float>(time.hours().count()) + start / 12.0f;
    EXPECT_FLOAT_EQ(hours.LocalRotation().z, hour);
    const auto untilNext = std::chrono::minutes(1) - time.seconds();
    Step(10 * static_cast<int>(untilNext.count()) - 10, 0.1);
    EXPECT_FLOAT_EQ(minutes.LocalRotation().z, start);
    Step(20, 0.1);
    EXPECT_FLOAT_EQ(minutes.LocalRotation().z, start - 6.0f) << "with the player's clock";
    EXPECT_FLOAT_EQ(hours.LocalRotation().z, hour - 0.5f) << "after 80 minutes it was an hour behind";
    clock->Travel(std::chrono::hours(8));
    Step(11, 0.1);
    EXPECT_FLOAT_EQ(hours.LocalRotation().z, hour - 240.5f) << "as soon as the machine has woken up";
}

// Each roll draws the whole map, also while the player was away.
TEST_F(MapViewPartsTest, ABoatLiesStillOnceNobodyTouchesAnything) {
    SceneObject& boat = SceneFile::BuildText("<Object> <Swaying stepSeconds=\"0.5\"/> </Object>", "a boat");
    boat.Awaken();
    const auto hasRolled = [&] {
        const float before = boat.Transform().LocalRotation().z;
        for (int i = 0; i < 60; ++i) {
            Step();
            if (boat.Transform().LocalRotation().z != before)
                return true;
        }
        return false;
    };
    Input::Send({.time = Time::RealSeconds(), .control = Control::MousePosition, .value = {10.0f, 10.0f}});
    EXPECT_TRUE(hasRolled());
    Wait(6.0);
    EXPECT_FALSE(hasRolled());
}
