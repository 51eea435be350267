#include "platform/input/Input.h"
#include "platform/input/InputActionSet.h"
#include "platform/input/PlayerInput.h"
#include "platform/scene/SceneFixture.h"
#include "platform/scene/Time.h"

#include <glm/geometric.hpp>

namespace {

constexpr const char* text = R"({"name": "Test", "schemes": [
    {"name": "Desk", "group": "Desk", "required": ["keyboard", "mouse"]},
    {"name": "Sofa", "group": "Sofa", "optional": ["gamepad"]}],
  "maps": [{"name": "Page", "id": "1", "actions": [
    {"name": "Walk", "id": "2", "kind": "value", "initialState": true, "deadZone": true, "bindings": [
      {"id": "3", "groups": ["Desk"], "up": "keyboard/w", "down": "keyboard/s", "left": "keyboard/a", "right": "keyboard/d"},
      {"id": "4", "groups": ["Sofa"], "control": "gamepad/leftStick"}]},
    {"name": "Close", "id": "5", "bindings": [
      {"id": "6", "groups": ["Desk"], "control": "keyboard/escape"},
      {"id": "7", "groups": ["Sofa"], "control": "gamepad/east"}]},
    {"name": "Click", "id": "8", "kind": "passThrough", "bindings": [
      {"id": "9", "groups": ["Desk"], "control": "mouse/left"},
      {"id": "10", "groups": ["Touch", ""], "control": "pointer/press", "interaction": "press"}]}]}]})";

class InputActionTest : public SceneFixture {
protected:
    InputActionTest() {
        Input::Reset();
        set.Enable();
    }
    ~InputActionTest() override { Input::Reset(); }

    void Move(Control control, glm::vec2 value) { Input::Send({Time::RealSeconds(), control, value}); }
    void Listen(InputSignal& signal, const std::string& word) {
        signal.Add([this, word](const InputAction&) { heard.push_back(word); });
    }

    InputActionSet set{text};
    InputActionMap& page = set.Map("Page");
    std::vector<std::string> heard;
};

using Words = std::vector<std::string>;

} // namespace

TEST_F(InputActionTest, OnePressReachesEveryInstanceInTheOrderOfSubscription) {
    InputActionSet other(text);
    InputActionSet opened(text);
    other.Enable();
    Listen(other.Map("Page").Action("Close").Performed(), "first");
    page.Action("Close").Performed().Add([&](const InputAction&) {
        heard.push_back("second");
        opened.Enable();
        throw std::runtime_error("a listener's fault");
    });
    Listen(opened.Map("Page").Action("Close").Performed(), "opened by the same press");
    InputActionSet third(text);
    third.Enable();
    Listen(third.Map("Page").Action("Close").Performed(), "third");

    Input::Press(Control::Escape);
    Step();
    EXPECT_EQ(heard, (Words{"first", "second", "third"}));
    EXPECT_EQ(messages.size(), 1u);
}

// The release was lost with the rest of the frame, and the map scrolled on for ever.
TEST_F(InputActionTest, AFailingListenerCostsNoOtherEvent) {
    Input::OnDeviceUsed().Add([](DeviceKind) { throw std::runtime_error("a listener's fault"); });
    Input::Press(Control::Escape);
    Input::Press(Control::W);
    Step();
    EXPECT_TRUE(Input::IsHeld(Control::W));
    EXPECT_EQ(messages.size(), 2u);
}

TEST_F(InputActionTest, MouseButtonAndPointerPressAreOneControl) {
    InputAction& click = page.Action("Click");
    click.Performed().Add(
        [this](const InputAction& action) { heard.push_back(action.IsPressed() ? "down" : "up"); });
    Input::Press(Control::MouseLeft);
    Input::Release(Control::MouseLeft);
    Step();
    EXPECT_EQ(heard, (Words{"down", "up"}));
}

TEST_F(InputActionTest, StickAndKeysGiveOneDirection) {
    InputAction& walk = page.Action("Walk");
    Listen(walk.Started(), "started");
    Listen(walk.Canceled(), "canceled");
    Input::Press(Control::W);
    Input::Press(Control::D);
    Step();
    EXPECT_NEAR(glm::length(walk.Vector()), 1.0f, 0.001f);
    EXPECT_GT(walk.Vector().x, 0.7f);

    Input::Release(Control::W);
    Input::Release(Control::D);
    Move(Control::LeftStick, {0.1f, 0.0f}); // trembles at rest
    Step();
    EXPECT_EQ(walk.Vector(), glm::vec2(0.0f));
    Move(Control::LeftStick, {0.0f, -1.0f});
    Step();
    EXPECT_EQ(walk.Vector(), glm::vec2(0.0f, -1.0f));
    EXPECT_EQ(heard, (Words{"started", "canceled", "started"}));

    // The map would scroll on for ever.
    page.Disable();
    EXPECT_EQ(heard.back(), "canceled");
    EXPECT_EQ(heard.size(), 4u);
    EXPECT_EQ(walk.Vector(), glm::vec2(0.0f));
    page.Enable();
    EXPECT_EQ(walk.Vector(), glm::vec2(0.0f, -1.0f)) << "read when it was enabled";
}

TEST_F(InputActionTest, MaskAndUnknownNames) {
    Listen(page.Action("Close").Performed(), "close");
    set.SetBindingMask("Sofa");
    Input::Press(Control::Escape);
    Step();
    EXPECT_TRUE(heard.empty());
    for (const float trembling : {0.52f, 0.48f, 0.52f})
        Move(Control::EastButton, {trembling, 0.0f});
    Step();
    EXPECT_EQ(heard, Words{"close"});
    EXPECT_THROW(page.Action("Open"), std::runtime_error);
    EXPECT_THROW(InputActionSet(R"({"name": "Torn")"), std::exception);
}

TEST_F(InputActionTest, PlayerInputFollowsTheDeviceLastUsed) {
    PlayerInput& player = SceneObject::Create("Input").Add<PlayerInput>();
    player.SetSchemes(set.Schemes());
    EXPECT_EQ(player.CurrentScheme(), "Desk");
    Move(Control::LeftStick, {0.1f, 0.0f});
    Step();
    EXPECT_EQ(player.CurrentScheme(), "Desk");
    Input::Press(Control::SouthButton);
    Step();
    EXPECT_EQ(player.CurrentScheme(), "Sofa");

    // The keyboard on a phone's screen sends keys as well.
    Input::Disconnect(DeviceKind::Mouse);
    Input::Press(Control::Enter);
    Step();
    EXPECT_EQ(player.CurrentScheme(), "Sofa");
    Input::Connect(DeviceKind::Mouse);

    player.DeactivateInput();
    EXPECT_FALSE(PlayerInput::IsInterfaceFed());
    Input::Press(Control::Space);
    Step();
    EXPECT_EQ(player.CurrentScheme(), "Sofa");
    player.Object().Destroy();
    EXPECT_TRUE(PlayerInput::IsInterfaceFed());
}

TEST_F(InputActionTest, DirectReadsTellWhatHappenedInThisFrame) {
    Input::Press(Control::MouseRight);
    Input::Release(Control::MouseRight);
    Move(Control::MouseScroll, {0.0f, 2.0f});
    Move(Control::MousePosition, {100.0f, 50.0f});
    Step();
    EXPECT_TRUE(Input::WasPressed(Control::MouseRight));
    EXPECT_TRUE(Input::WasReleased(Control::MouseRight));
    EXPECT_FALSE(Input::IsHeld(Control::MouseRight));
    EXPECT_EQ(Input::Scroll().y, 2.0f);
    EXPECT_EQ(Input::PointerMovement(), glm::vec2(100.0f, 50.0f));
    Step();
    EXPECT_FALSE(Input::WasPressed(Control::MouseRight));
    EXPECT_EQ(Input::Scroll().y, 0.0f);
    EXPECT_EQ(Input::PointerMovement(), glm::vec2(0.0f));

    const auto touch = [](Control control, glm::vec2 value, int finger) {
        Input::Send({Time::RealSeconds(), control, value, finger});
    };
    touch(Control::TouchPosition, {10.0f, 10.0f}, 0);
    touch(Control::TouchPress, {1.0f, 0.0f}, 0);
    touch(Control::TouchPosition, {90.0f, 90.0f}, 1);
    touch(Control::TouchPress, {1.0f, 0.0f}, 1);
    Step();
    touch(Control::TouchPosition, {80.0f, 90.0f}, 1);
    Step();
    ASSERT_EQ(Input::Touches().size(), 2u);
    EXPECT_EQ(Input::Touches()[1].movement, glm::vec2(-10.0f, 0.0f));
    EXPECT_EQ(Input::PointerPosition(), glm::vec2(10.0f, 10.0f)) << "the second finger does not point";
    EXPECT_EQ(Input::PointingDevice(), DeviceKind::Touch);
    Move(Control::MousePosition, {100.0f, 50.0f});
    Step();
    EXPECT_EQ(Input::PointingDevice(), DeviceKind::Mouse);
    touch(Control::TouchPress, {0.0f, 0.0f}, 0);
    Step();
    EXPECT_EQ(Input::Touches().size(), 1u);
}
