#include "ui/framework/focus/PlayerInputHandler.h"
#include "core/settings/LocalPlayerSettings.h"
#include "platform/device/Device.h"
#include "platform/input/Input.h"
#include "platform/input/PlayerInput.h"
#include "platform/scene/SceneFixture.h"
#include "support/TemporaryFolder.h"

namespace {

class PlayerInputHandlerTest : public SceneFixture {
protected:
    PlayerInputHandlerTest() {
        Input::Reset();
        Device::SetDataFolder(folder.Path());
        LocalPlayerSettings::Reset();
        SceneObject::Create("Game").Add<GameManager>();
    }
    ~PlayerInputHandlerTest() override {
        Input::Reset();
        LocalPlayerSettings::Reset();
    }

    // As every scene brings them.
    PlayerInputHandler& LoadScene() {
        SceneObject& object = SceneObject::Create("Input");
        object.Add<PlayerInput>();
        return object.Add<PlayerInputHandler>();
    }
    static std::string StoredScheme() {
        LocalPlayerSettings::Reset();
        return LocalPlayerSettings::GetString("ControlScheme");
    }
    void MoveMouse(float x) {
        Input::Send({.time = Time::RealSeconds(), .control = Control::MousePosition, .value = {x, 200.0f}});
        Step();
    }
    using InputType = GameManager::InputType;
    static InputType Type() { return GameManager::GetCurrentInputType(); }

    TemporaryFolder folder;
};

} // namespace

TEST_F(PlayerInputHandlerTest, DeviceLastUsedSurvivesTheProcess) {
    PlayerInputHandler& handler = LoadScene();
    Step();
    EXPECT_EQ(Type(), InputType::MouseKeyboard);
    Input::Press(Control::SouthButton);
    Step();
    EXPECT_EQ(Type(), InputType::Gamepad);
    EXPECT_EQ(StoredScheme(), "Gamepad");

    handler.SetPlayerInputState(false);
    handler.Object().Destroy();
    Input::Reset();
    LoadScene();
    Step();
    EXPECT_EQ(Type(), InputType::Gamepad);

    LocalPlayerSettings::DeleteAll();
    Step(3);
    EXPECT_FALSE(LocalPlayerSettings::HasKey("ControlScheme")) << "written once a change, not every frame";
}

TEST_F(PlayerInputHandlerTest, PenOverTheScreenIsTouch) {
    LoadScene();
    Input::Press(Control::PenInRange);
    Input::Press(Control::W);
    Step();
    EXPECT_EQ(Type(), InputType::Touch);
    Input::Release(Control::PenInRange);
    Step();
    EXPECT_EQ(Type(), InputType::MouseKeyboard);
}

// Without the gamepad that was used last, the cursor stayed hidden until a click.
TEST_F(PlayerInputHandlerTest, TheMouseComesBackWhereTheGamepadIsGone) {
    LocalPlayerSettings::SetString("ControlScheme", "Gamepad");
    LoadScene();
    Step();
    EXPECT_EQ(Type(), InputType::Gamepad);
    MoveMouse(300.0f);
    EXPECT_EQ(Type(), InputType::MouseKeyboard);

    Input::Connect(DeviceKind::Gamepad);
    Input::Press(Control::SouthButton);
    Step();
    MoveMouse(310.0f);
    EXPECT_EQ(Type(), InputType::Gamepad) << "a bump against the table";
    Input::Disconnect(DeviceKind::Gamepad);
    MoveMouse(320.0f);
    EXPECT_EQ(Type(), InputType::MouseKeyboard);
    EXPECT_EQ(Input::LastUsed(), DeviceKind::Mouse) << "nothing was lit under it, and the frame stayed";
}
