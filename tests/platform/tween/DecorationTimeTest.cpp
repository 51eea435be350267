#include "platform/tween/DecorationTime.h"

#include "platform/input/Input.h"
#include "platform/scene/SceneFixture.h"

class DecorationTimeTest : public SceneFixture {
protected:
    DecorationTimeTest() { Input::Reset(); }
    ~DecorationTimeTest() override { Input::Reset(); }

    bool IsMoving() {
        const double before = DecorationTime::Seconds();
        Step(30);
        return DecorationTime::Seconds() > before;
    }
    void Move(Control control, glm::vec2 value) {
        Input::Send({.time = Time::RealSeconds(), .control = control, .value = value, .text = ""});
    }
};

// A war that nobody touched once kept a processor busy for its decoration.
TEST_F(DecorationTimeTest, RestsUntilThePlayerTouchesSomething) {
    Move(Control::MousePosition, {10.0f, 10.0f});
    EXPECT_TRUE(IsMoving());
    Step(600);
    EXPECT_FALSE(IsMoving());
    Move(Control::LeftStick, {0.02f, 0.01f});
    EXPECT_FALSE(IsMoving()) << "sticks tremble";
    Move(Control::MousePosition, {11.0f, 10.0f});
    EXPECT_TRUE(IsMoving());
}
