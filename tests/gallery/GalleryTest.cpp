#include "platform/graphics/MeshRenderer.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneFixture.h"
#include "platform/scene/Time.h"
#include "platform/tween/Tween.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScreenKeyboard.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "support/Pictures.h"

#include <fstream>
#include <sstream>

// A walk through every control by mouse, finger and gamepad. Look at the pictures after every change of how
// the interface is drawn.
class GalleryTest : public SceneFixture, public testing::WithParamInterface<glm::ivec2> {
protected:
    void SetUp() override {
        Pictures::OpenWindow(GetParam());
        Screen::SetSize(GetParam());
        const std::string path = std::string(VELMARCH_SOURCE_DIR) + "/tests/gallery/Gallery.xml";
        std::stringstream xml;
        xml << std::ifstream(path).rdbuf();
        gallery = &SceneFile::BuildText(xml.str(), "tests/gallery/Gallery.xml");
        gallery->Awaken();
        TurnCube();
        auto& volume = Get<Slider>("Controls/Volume/Slider");
        volume.onValueChanged.Add(&volume, [this](float value) {
            Get<Text>("Controls/Volume/Value").SetText(std::to_string(static_cast<int>(value)));
        });
        Step(2);
    }
    void TearDown() override {
        Pointer::Reset();
        Selection::Reset();
        Input::Reset();
        SceneFixture::TearDown();
        Window::Close();
    }

    void TurnCube() {
        SceneObject& cube = SceneObject::Create("Cube", gallery);
        auto& mesh = cube.Add<MeshRenderer>();
        mesh.SetMesh(Mesh::FromText("turn 4 0 -0.5 0.7 -0.5 0.7 0.5 0 0.5", "cube"));
        mesh.SetColor({0.48f, 0.12f, 0.14f, 1.0f});
        mesh.GetMaterial().SetColor("outlineColor", Color(0.97f, 0.95f, 0.89f));
        mesh.GetMaterial().SetNumber("outlineWidth", 4.0f);
        cube.Transform().SetLocalPosition({4.6f, -0.9f, 4.0f});
        Tween::RotateBy(&cube.Transform(), {0.0f, 360.0f, 0.0f}, {6.0f, 0.0f, Ease::Linear})
            .LoopForever(LoopKind::AddUp);
    }

    template <typename T>
    T& Get(const std::string& path) const {
        return *gallery->Find("Canvas/" + path)->Get<T>();
    }
    glm::vec2 Middle(const std::string& path) const { return Get<RectTransform>(path).WorldArea().Center(); }

    // As a player's hand does it, through the devices.
    void MoveMouse(glm::vec2 place) {
        Input::Send({Time::RealSeconds(), Control::MousePosition, place});
        Step();
    }
    void Click(const std::string& path) {
        MoveMouse(Middle(path));
        Press(Control::MouseLeft);
    }
    void Tap(const std::string& path) {
        Input::Send({Time::RealSeconds(), Control::TouchPosition, Middle(path)});
        Press(Control::TouchPress);
    }
    void Press(Control control) {
        Input::Press(control);
        Step();
        Input::Release(control);
        Step();
    }
    void PushPad(glm::vec2 direction) {
        Input::Send({Time::RealSeconds(), Control::DirectionPad, direction});
        Step();
        Input::Send({Time::RealSeconds(), Control::DirectionPad, {}});
        Step();
    }

    void Shoot(const std::string& name) {
        Step(30);
        Pictures::Save("gallery " + name);
    }

    SceneObject* gallery = nullptr;
};

TEST_P(GalleryTest, EveryControlAnswersToEveryDevice) {
    Step(10);
    Shoot("1 at first");

    Click("Controls/Tabs/Week");
    EXPECT_TRUE(Get<Toggle>("Controls/Tabs/Week").Value());
    EXPECT_FALSE(Get<Toggle>("Controls/Tabs/Day").Value());
    Click("Controls/Tabs/Year");
    EXPECT_FALSE(Get<Toggle>("Controls/Tabs/Year").Value()) << "it is switched off";
    Click("Controls/Name");
    Input::Send({Time::RealSeconds(), Control::None, {}, 0, false, "Winter Cabinet, again and again"});
    Step();
    EXPECT_EQ(Get<InputField>("Controls/Name").GetText(), "Winter Cabinet, again an") << "24 characters fit";
    Input::Send({Time::RealSeconds(), Control::MouseScroll, {0.0f, -3.0f}});
    MoveMouse(Middle("Texts/Answers/Army"));
    Shoot("2 by mouse");

    Tap("Controls/Sound");
    EXPECT_TRUE(Get<Toggle>("Controls/Sound").Value());
    const glm::vec2 knob = Middle("Controls/Volume/Slider/Track/Handle");
    Input::Send({Time::RealSeconds(), Control::TouchPosition, knob});
    Input::Press(Control::TouchPress);
    Step();
    Input::Send({Time::RealSeconds(), Control::TouchPosition, knob - glm::vec2(1000.0f, 0.0f)});
    Step();
    Input::Release(Control::TouchPress);
    Step();
    EXPECT_EQ(Get<Slider>("Controls/Volume/Slider").Value(), 0.0f);
    Shoot("3 by touch");

    Input::Connect(DeviceKind::Gamepad, GamepadFamily::Xbox);
    Get<Selectable>("Controls/Buttons/Plain").Select();
    PushPad({1.0f, 0.0f});
    EXPECT_EQ(Selection::Current()->Name(), "Main");
    PushPad({0.0f, -1.0f});
    PushPad({0.0f, -1.0f});
    PushPad({0.0f, -1.0f});
    PushPad({1.0f, 0.0f});
    EXPECT_EQ(Get<Slider>("Controls/Volume/Slider").Value(), 1.0f);
    PushPad({0.0f, -1.0f});
    EXPECT_EQ(Selection::Current()->Name(), "Name");
    Shoot("4 by gamepad");
    Press(Control::SouthButton);
    EXPECT_TRUE(ScreenKeyboard::IsOpen());
    Shoot("5 writing by gamepad");
    EXPECT_EQ(messages, std::vector<std::string>());
}

INSTANTIATE_TEST_SUITE_P(Screens, GalleryTest,
                         testing::Values(glm::ivec2(1920, 1080), glm::ivec2(1280, 720),
                                         glm::ivec2(2400, 1080)),
                         nameOfSize);
