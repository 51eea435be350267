#include "platform/graphics/Window.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneFixture.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/RectTransform.h"

#include <SDL.h>

#include <cstdlib>

namespace {

// A real window on a display that nobody sees; the events are what the system would send.
class SystemEventsTest : public SceneFixture {
protected:
    static void SetUpTestSuite() {
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        Window::Open("System events test", {640, 480});
    }
    static void TearDownTestSuite() { Window::Close(); }

    void SetUp() override {
        if (!Window::IsOpen())
            GTEST_SKIP() << "this machine has no OpenGL";
        Step(); // what the window itself has to say
        Input::Reset();
    }
    ~SystemEventsTest() override { Input::Reset(); }

    static void Push(SDL_Event event) {
        event.common.timestamp = SDL_GetTicks();
        SDL_PushEvent(&event);
    }
    static void PushKey(SDL_Scancode code, Uint32 type, Uint16 held = KMOD_NONE,
                        SDL_Keycode letter = SDLK_UNKNOWN) {
        SDL_Event event{};
        event.type = type;
        event.key.state = type == SDL_KEYDOWN ? SDL_PRESSED : SDL_RELEASED;
        event.key.keysym.scancode = code;
        event.key.keysym.sym = letter;
        event.key.keysym.mod = held;
        Push(event);
    }
    static void PushFinger(Uint32 type, SDL_FingerID finger, float x, float y) {
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = finger;
        event.tfinger.x = x;
        event.tfinger.y = y;
        Push(event);
    }
};

} // namespace

TEST_F(SystemEventsTest, KeysAreWhereTheyLie) {
    const std::pair<SDL_Scancode, Control> cases[] = {
        {SDL_SCANCODE_A, Control::A},          {SDL_SCANCODE_Z, Control::Z},
        {SDL_SCANCODE_1, Control::Digit1},     {SDL_SCANCODE_9, Control::Digit9},
        {SDL_SCANCODE_0, Control::Digit0},     {SDL_SCANCODE_F12, Control::F12},
        {SDL_SCANCODE_RETURN, Control::Enter}, {SDL_SCANCODE_ESCAPE, Control::Escape}};
    for (const auto& [code, control] : cases) {
        PushKey(code, SDL_KEYDOWN);
        Step();
        EXPECT_TRUE(Input::WasPressed(control)) << NameOf(control);
        PushKey(code, SDL_KEYUP);
        Step();
        EXPECT_FALSE(Input::IsHeld(control));
    }
}

// Many try it for the full screen, and gave an answer.
TEST_F(SystemEventsTest, EnterWithAltIsNoEnter) {
    PushKey(SDL_SCANCODE_RETURN, SDL_KEYDOWN, KMOD_LALT);
    Step();
    EXPECT_FALSE(Input::IsHeld(Control::Enter));
    PushKey(SDL_SCANCODE_RETURN, SDL_KEYUP, KMOD_LALT);
    PushKey(SDL_SCANCODE_RETURN, SDL_KEYDOWN);
    Step();
    EXPECT_TRUE(Input::IsHeld(Control::Enter));
    PushKey(SDL_SCANCODE_RETURN, SDL_KEYUP, KMOD_LALT);
    Step();
    EXPECT_FALSE(Input::IsHeld(Control::Enter)) << "it is let go all the same";
}

// On a French keyboard Q lies where others have A, and Ctrl+Q selected all.
TEST_F(SystemEventsTest, ChordsGoByTheirLetter) {
    SceneFile::BuildText(R"(<Object name="Canvas"><Canvas scale="1"/>
        <Object name="Field"><RectTransform size="300 50"/><Image/><InputField/></Object></Object>)",
                         "test")
        .Awaken();
    InputField& field = *Scenes::FindAll<InputField>().front();
    const struct {
        const char* layout;
        SDL_Scancode place;
        SDL_Keycode letter;
        bool selectsAll;
    } chords[] = {
        {"French", SDL_SCANCODE_A, SDLK_q, false},
        {"French", SDL_SCANCODE_Q, SDLK_a, true},
        {"Russian", SDL_SCANCODE_A, 0x444, true},
    };
    for (const auto& [layout, place, letter, selectsAll] : chords) {
        field.SetText("Qoll");
        field.Activate();
        PushKey(SDL_SCANCODE_LCTRL, SDL_KEYDOWN);
        PushKey(place, SDL_KEYDOWN, KMOD_LCTRL, letter);
        PushKey(place, SDL_KEYUP, KMOD_LCTRL, letter);
        PushKey(SDL_SCANCODE_LCTRL, SDL_KEYUP);
        Step();
        EXPECT_EQ(field.SelectedText(), selectsAll ? "Qoll" : "") << layout;
        field.Deactivate();
    }
}

TEST_F(SystemEventsTest, PlacesCountFromTheBottomLeft) {
    SDL_Event move{};
    move.type = SDL_MOUSEMOTION;
    move.motion.x = 10;
    move.motion.y = 20;
    move.motion.yrel = 5;
    Push(move);
    SDL_Event wheel{};
    wheel.type = SDL_MOUSEWHEEL;
    wheel.wheel.y = 1;
    wheel.wheel.preciseY = 1.0f;
    Push(wheel);
    Push(wheel);
    Step();
    EXPECT_EQ(Input::PointerPosition(), glm::vec2(10.0f, 459.0f));
    EXPECT_EQ(Input::Vector(Control::MouseMovement), glm::vec2(0.0f, -5.0f));
    EXPECT_EQ(Input::Scroll().y, 2.0f);

    PushFinger(SDL_FINGERDOWN, 71, 0.5f, 0.25f);
    PushFinger(SDL_FINGERDOWN, 72, 0.0f, 0.0f);
    PushFinger(SDL_FINGERDOWN, 73, 0.9f, 0.9f); // a third one is none of ours
    Step();
    ASSERT_EQ(Input::Touches().size(), 2u);
    EXPECT_EQ(Input::Touches()[0].position, glm::vec2(320.0f, 360.0f));
    PushFinger(SDL_FINGERUP, 71, 0.5f, 0.25f);
    PushFinger(SDL_FINGERUP, 72, 0.0f, 0.0f);
    Step();
    EXPECT_TRUE(Input::Touches().empty());
    EXPECT_FALSE(Input::IsHeld(Control::TouchPress));
}

// Phones are held like that, and the whole game was deaf to the other hand.
TEST_F(SystemEventsTest, AThumbThatRestsOnTheScreenMakesWayForTheNextFinger) {
    SceneFile::BuildText(R"(<Object name="Canvas"><Canvas scale="1"/>
        <Object name="Left"><RectTransform anchor="bottomLeft" size="200"/><Image/><Button/></Object>
        <Object name="Right"><RectTransform anchor="bottomLeft" size="200" position="300 0"/><Image/><Button decides="true"/></Object></Object>)",
                         "test")
        .Awaken();
    std::string pressed;
    for (Button* button : Scenes::FindAll<Button>())
        button->onClick.Add([&pressed, button] { pressed += button->Object().Name(); });
    const auto tapRight = [&] {
        PushFinger(SDL_FINGERDOWN, 72, 0.6f, 0.9f);
        Step(6);
        EXPECT_EQ(Input::Touches().size(), 2u) << "together they zoom the map";
        PushFinger(SDL_FINGERUP, 72, 0.6f, 0.9f);
        Step();
        return std::exchange(pressed, "");
    };
    PushFinger(SDL_FINGERDOWN, 71, 0.1f, 0.9f);
    Step(30);
    EXPECT_EQ(tapRight(), "") << "it doesn't rest yet";
    Step(60);
    EXPECT_EQ(tapRight(), "Right");
    EXPECT_EQ(tapRight(), "Right");
    PushFinger(SDL_FINGERUP, 71, 0.1f, 0.9f);
    Step();
    EXPECT_EQ(pressed, "");

    PushFinger(SDL_FINGERDOWN, 71, 0.1f, 0.9f);
    Step(60);
    PushFinger(SDL_FINGERMOTION, 71, 0.1f, 0.7f);
    EXPECT_EQ(tapRight(), "") << "it is dragging something";
    PushFinger(SDL_FINGERDOWN, 73, 0.1f, 0.1f);
    Step(90);
    EXPECT_EQ(tapRight(), "") << "two zoom already";
    for (const SDL_FingerID finger : {71, 73})
        PushFinger(SDL_FINGERUP, finger, 0.1f, 0.7f);
    Step();

    PushFinger(SDL_FINGERDOWN, 71, 0.1f, 0.9f);
    PushFinger(SDL_FINGERDOWN, 72, 0.6f, 0.5f);
    Step();
    PushFinger(SDL_FINGERMOTION, 72, 0.6f, 0.1f);
    for (const SDL_FingerID finger : {71, 72})
        PushFinger(SDL_FINGERUP, finger, 0.1f, 0.9f);
    Step();
    EXPECT_EQ(pressed, "") << "one lay still while they zoomed";
}

// Every other letter was missing.
TEST_F(SystemEventsTest, BothThumbsWriteOnTheScreen) {
    SceneFile::BuildText(R"(<Object name="Canvas"><Canvas scale="1"/>
        <Object name="Field"><RectTransform anchor="top" size="200 50"/><Image/><InputField/></Object></Object>)",
                         "test")
        .Awaken();
    InputField& field = *Scenes::FindAll<InputField>().front();
    Input::TakeUp(DeviceKind::Touch);
    field.Activate();
    Step();
    const auto touch = [this](Uint32 type, SDL_FingerID thumb, const char* key) {
        for (const Button* button : Scenes::FindAll<Button>())
            if (button->Object().Name() == key) {
                const glm::vec2 place = RectTransform::Of(button->Object()).WorldArea().Center();
                PushFinger(type, thumb, place.x / 640.0f, 1.0f - place.y / 480.0f);
            }
        Step(3);
    };
    touch(SDL_FINGERDOWN, 71, "1 4");
    touch(SDL_FINGERDOWN, 72, "1 5");
    touch(SDL_FINGERUP, 71, "1 4");
    touch(SDL_FINGERDOWN, 71, "1 6");
    touch(SDL_FINGERUP, 72, "1 5");
    touch(SDL_FINGERUP, 71, "1 6");
    EXPECT_EQ(field.GetText(), "tyu");
}

// Beside the window it went on scrolling the map and held a button's hint open.
TEST_F(SystemEventsTest, TheMouseLeavesAndComesBackWhereItLeft) {
    SDL_Event move{};
    move.type = SDL_MOUSEMOTION;
    move.motion.x = 639;
    Push(move);
    Step();
    EXPECT_EQ(Input::PointerPosition(), glm::vec2(639.0f, 479.0f));
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = SDL_WINDOWEVENT_LEAVE;
    Push(event);
    Step();
    EXPECT_LT(Input::PointerPosition().x, 0.0f);
    event.window.event = SDL_WINDOWEVENT_ENTER;
    Push(event);
    Step();
    EXPECT_GE(Input::PointerPosition().x, 0.0f);
}

// Held on under another window, it gave orders as soon as the mouse came back, and the map stuck to it.
TEST_F(SystemEventsTest, AButtonIsLetGoWithTheFocus) {
    SDL_Event press{};
    press.type = SDL_MOUSEBUTTONDOWN;
    press.button.button = SDL_BUTTON_LEFT;
    press.button.state = SDL_PRESSED;
    SDL_Event change{};
    change.type = SDL_WINDOWEVENT;
    Push(press);
    Step();
    change.window.event = SDL_WINDOWEVENT_LEAVE;
    Push(change);
    Step();
    ASSERT_TRUE(Input::IsHeld(Control::MouseLeft));
    EXPECT_GE(Input::PointerPosition().x, 0.0f) << "what is dragged goes on";

    change.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    Push(change);
    Step();
    EXPECT_FALSE(Input::IsHeld(Control::MouseLeft));
    change.window.event = SDL_WINDOWEVENT_LEAVE;
    Push(change);
    Step();
    EXPECT_LT(Input::PointerPosition().x, 0.0f);
}

// A click after a change of the resolution pressed a button that lay elsewhere.
TEST_F(SystemEventsTest, TheMouseStaysWhereItIsWhenTheWindowGrows) {
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    SDL_WarpMouseInWindow(window, 10, 20);
    Step();
    EXPECT_EQ(Input::PointerPosition(), glm::vec2(10.0f, 459.0f));
    SDL_SetWindowSize(window, 640, 600);
    Step();
    glm::ivec2 corner(0); // This display has none of its own: it takes the window's for the mouse.
    SDL_GetWindowPosition(window, &corner.x, &corner.y);
    EXPECT_EQ(Input::PointerPosition() + glm::vec2(corner.x, -corner.y), glm::vec2(10.0f, 579.0f));
    SDL_SetWindowSize(window, 640, 480);
    Step();
}

// Prompts had the letters of the one that was connected last.
TEST_F(SystemEventsTest, TheGamepadPlayedWithGivesItsMake) {
    SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1");
    SDL_VirtualJoystickDesc gamepad{};
    gamepad.version = SDL_VIRTUAL_JOYSTICK_DESC_VERSION;
    gamepad.type = SDL_JOYSTICK_TYPE_GAMECONTROLLER;
    gamepad.naxes = SDL_CONTROLLER_AXIS_MAX;
    gamepad.nbuttons = SDL_CONTROLLER_BUTTON_MAX;
    gamepad.vendor_id = 0x054c;
    gamepad.product_id = 0x0ce6;
    const int playStation = SDL_JoystickAttachVirtualEx(&gamepad);
    gamepad.vendor_id = gamepad.product_id = 0;
    const int other = SDL_JoystickAttachVirtualEx(&gamepad);
    Step(2);
    EXPECT_EQ(Input::Gamepad(), GamepadFamily::Generic);

    SDL_Joystick* joystick = SDL_JoystickOpen(playStation);
    SDL_GameController* const controller = SDL_GameControllerFromInstanceID(SDL_JoystickInstanceID(joystick));
    // Newer SDLs know none of a gamepad that isn't real.
    const bool hasMake = SDL_GameControllerGetType(controller) == SDL_CONTROLLER_TYPE_PS5;
    SDL_JoystickSetVirtualButton(joystick, SDL_CONTROLLER_BUTTON_B, SDL_PRESSED);
    Step(2);
    EXPECT_EQ(Input::Gamepad(), hasMake ? GamepadFamily::PlayStation : GamepadFamily::Generic);
    SDL_JoystickClose(joystick);
    SDL_JoystickDetachVirtual(other);
    SDL_JoystickDetachVirtual(playStation);
    Step(2);
}

TEST_F(SystemEventsTest, GamepadsComeAndGo) {
    SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1"); // nobody can give this window the focus
    const int index = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                                SDL_CONTROLLER_BUTTON_MAX, 0);
    ASSERT_GE(index, 0) << SDL_GetError();
    Step(2);
    ASSERT_TRUE(Input::IsPresent(DeviceKind::Gamepad));
    EXPECT_NE(Input::Gamepad(), GamepadFamily::None);

    SDL_Joystick* joystick = SDL_JoystickOpen(index);
    SDL_JoystickSetVirtualButton(joystick, SDL_CONTROLLER_BUTTON_B, SDL_PRESSED);
    SDL_JoystickSetVirtualButton(joystick, SDL_CONTROLLER_BUTTON_DPAD_LEFT, SDL_PRESSED);
    SDL_JoystickSetVirtualAxis(joystick, SDL_CONTROLLER_AXIS_LEFTY, -32767);
    Step(2);
    EXPECT_TRUE(Input::IsHeld(Control::EastButton));
    EXPECT_TRUE(Input::IsHeld(Control::DirectionPadLeft));
    EXPECT_NEAR(Input::LeftStick().y, 1.0f, 0.01f) << "up is up";

    SDL_JoystickClose(joystick);
    SDL_JoystickDetachVirtual(index);
    Step(2);
    EXPECT_FALSE(Input::IsPresent(DeviceKind::Gamepad));
    EXPECT_FALSE(Input::IsHeld(Control::EastButton)) << "a button of a gamepad that is gone";
}
