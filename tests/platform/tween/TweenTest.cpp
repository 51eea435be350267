#include "platform/tween/Tween.h"
#include "platform/scene/SceneFixture.h"
#include "platform/scene/Transform.h"

#include <glm/vec3.hpp>

namespace {

// Quarter seconds and straight lines: every expected value is exact.
class TweenTest : public SceneFixture {
protected:
    static constexpr AnimationSettings second{1.0f, 0.0f, Ease::Linear};

    TweenTest() { Step(); }
    void Quarter(int times = 1) { Step(times, 0.25); }
    float X() const { return transform.LocalPosition().x; }
    void Place(float x) { transform.SetLocalPosition({x, 0.0f, 0.0f}); }
    Tween MoveTo(float x, const AnimationSettings& settings = second) {
        return Tween::MoveLocal(&transform, {x, 0.0f, 0.0f}, settings);
    }

    SceneObject& object = SceneObject::Create("Thing");
    Transform& transform = object.Transform();
};

} // namespace

TEST_F(TweenTest, ReadsItsStartAfterTheDelayAndEndsExactlyBeforeItCompletes) {
    float xAtCompletion = -1.0f;
    MoveTo(8.0f, {0.75f, 0.5f, Ease::OutQuad}).Then([&] { xAtCompletion = X(); });
    Quarter();
    Place(4.0f);
    Quarter();
    EXPECT_EQ(X(), 4.0f);
    Quarter();
    EXPECT_GT(X(), 4.0f + 4.0f / 3.0f) << "an ease that slows down is ahead of a straight line";
    EXPECT_EQ(xAtCompletion, -1.0f);
    Quarter(2);
    EXPECT_EQ(xAtCompletion, 8.0f);
}

TEST_F(TweenTest, LaterTweenOfTheSamePropertyWins) {
    bool hasEarlierCompleted = false;
    MoveTo(100.0f).Then([&] { hasEarlierCompleted = true; });
    Tween endless = MoveTo(50.0f).LoopForever();
    MoveTo(0.0f, {0.25f, 0.5f, Ease::Linear});
    Step(1, 0.0);
    Quarter();
    EXPECT_EQ(X(), 12.5f) << "until the latest begins, the one before it still moves";
    EXPECT_TRUE(endless.IsRunning());
    Quarter(2);
    EXPECT_EQ(X(), 0.0f);
    EXPECT_FALSE(endless.IsRunning());
    EXPECT_FALSE(hasEarlierCompleted);
    Quarter();
    EXPECT_TRUE(hasEarlierCompleted);
    EXPECT_EQ(X(), 0.0f);
}

TEST_F(TweenTest, PartsOfAPropertyCountApart) {
    MoveTo(4.0f);
    TweenProperty height = TweenProperty::Of(Ref<Transform>(&transform), "position",
                                             &Transform::LocalPosition, &Transform::SetLocalPosition);
    height.parts = TweenProperty::Y;
    Tween::Property(height, glm::vec4(8.0f), second);
    Quarter(2);
    EXPECT_EQ(transform.LocalPosition(), glm::vec3(2.0f, 4.0f, 0.0f));
}

TEST_F(TweenTest, LoopsEndWhereTheirKindSays) {
    struct Case {
        LoopKind kind;
        int times;
        float midway; // of the second run
        float end;
    };
    for (const Case& test :
         {Case{LoopKind::Restart, 2, 2.0f, 4.0f}, Case{LoopKind::BackAndForth, 2, 2.0f, 0.0f},
          Case{LoopKind::BackAndForth, 3, 2.0f, 4.0f}, Case{LoopKind::AddUp, 3, 6.0f, 12.0f}}) {
        Place(0.0f);
        MoveTo(4.0f).Loop(test.times, test.kind);
        Quarter(6);
        EXPECT_EQ(X(), test.midway);
        Quarter(4 * test.times);
        EXPECT_EQ(X(), test.end);
    }
}

TEST_F(TweenTest, TurnsTheShorterWayOrAsFarAsTold) {
    transform.SetLocalRotation({0.0f, 0.0f, 350.0f});
    Tween::Rotate(&transform, glm::vec3(0.0f, 0.0f, 10.0f), second);
    Quarter(2);
    EXPECT_EQ(transform.LocalRotation().z, 0.0f);
    Quarter(2);
    EXPECT_EQ(transform.LocalRotation().z, 10.0f);

    Tween::RotateBy(&transform, glm::vec3(0.0f, 0.0f, -720.0f), second);
    Quarter(2);
    EXPECT_EQ(transform.LocalRotation().z, -350.0f);
    Quarter(2);
    EXPECT_EQ(transform.LocalRotation().z, -710.0f);
}

// A panel that was sliding in when the turn changed once stayed half visible for the rest of the game.
TEST_F(TweenTest, StopAllLeavesNothingHalfDone) {
    SceneObject& clockHand = SceneObject::Create("Hand");
    SceneObject& badge = SceneObject::Create("Badge");
    std::vector<std::string> completed;
    MoveTo(8.0f, {1.0f, 5.0f}).Then([&] {
        completed.push_back("slide");
        MoveTo(9.0f).Then([&] { completed.push_back("next slide"); });
    });
    Tween pulse =
        Tween::Scale(&badge.Transform(), glm::vec3(2.0f), second).LoopForever(LoopKind::BackAndForth);
    Tween hand = Tween::RotateBy(&clockHand.Transform(), glm::vec3(0.0f, 0.0f, -360.0f), second)
                     .LoopForever()
                     .Lasting();
    Quarter(2);
    Tween::StopAll();
    EXPECT_EQ(X(), 8.0f);
    EXPECT_EQ(completed, std::vector<std::string>{"slide"});
    EXPECT_FALSE(pulse.IsRunning());
    EXPECT_EQ(badge.Transform().LocalScale().x, 1.5f);
    EXPECT_TRUE(hand.IsRunning());
    Quarter(4);
    EXPECT_EQ(completed.size(), 2u) << "what a completion starts is a tween of the next turn";
}

TEST_F(TweenTest, StopsRestartsAndEndsWithItsTarget) {
    int completions = 0;
    Tween tween = MoveTo(4.0f, {1.0f, 0.25f, Ease::Linear}).Then([&] { ++completions; });
    Quarter(3);
    tween.Stop();
    Quarter(4);
    EXPECT_EQ(X(), 2.0f);
    EXPECT_EQ(completions, 0);

    tween.Restart();
    Quarter(2);
    EXPECT_EQ(X(), 1.0f) << "with its delay, from its first start";
    object.Destroy();
    Quarter(4);
    EXPECT_FALSE(tween.IsRunning());
    EXPECT_EQ(completions, 0);
    EXPECT_TRUE(messages.empty());
}
