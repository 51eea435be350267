#include "ui/menus/options/OptionsManager.h"
#include "core/settings/LocalPlayerSettings.h"
#include "platform/audio/Audio.h"
#include "platform/device/Device.h"
#include "platform/graphics/Font.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/SceneFixture.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Text.h"
#include "support/TemporaryFolder.h"
#include "ui/framework/looks/ScalableCanvas.h"
#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"
#include "util/Platform.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>
#include <utility>
#include <vector>

namespace {

constexpr const char* scene = R"(
<OptionsManager graphicPresets="settings/graphics/High.xml, settings/graphics/Medium.xml, settings/graphics/Low.xml"/>
)";

// Options on a display of the test's own, with a settings file that outlives "processes".
class OptionsManagerTest : public SceneFixture {
protected:
    OptionsManagerTest() {
        Device::SetDataFolder(folder.Path());
        LocalPlayerSettings::Reset();
        Window::OverrideDisplay(Window::Display{{{600, 400}, {1280, 720}, {1920, 1080}},
                                                [this](glm::ivec2 size, Window::Mode mode) {
                                                    if (mode == refusedMode)
                                                        throw std::runtime_error("no such mode");
                                                    shownSize = size;
                                                    shownMode = mode;
                                                    ++modeChanges;
                                                }});
    }
    ~OptionsManagerTest() override {
        Platform::forceEnableMobileBackend = false;
        FrameLoop::ShutDown();
        Window::OverrideDisplay(std::nullopt);
        Device::OverrideMemory(std::nullopt);
        LocalPlayerSettings::Reset();
        Audio::Reset();
    }

    OptionsManager& Start() {
        LocalPlayerSettings::Reset();
        SceneObject& object = SceneFile::BuildText(
            "<Object name=\"Options\">" + std::string(scene) + "</Object>", "test scene");
        object.Awaken();
        OptionsManager& options = *object.Get<OptionsManager>();
        if (!Managers::Exists())
            SceneObject::Create("Managers").Add<Managers>();
        Managers::Instance()->Initialize();
        options.Initialize();
        return options;
    }
    void Wait(double seconds) { Step(static_cast<int>(seconds * 50.0 + 0.5), 0.02); }
    std::string SettingsFile() const { return folder / "playersettings.dat"; }

    TemporaryFolder folder;
    std::optional<Window::Mode> refusedMode;
    glm::ivec2 shownSize{0};
    Window::Mode shownMode = Window::Mode::Windowed;
    int modeChanges = 0;
};

} // namespace

TEST_F(OptionsManagerTest, FirstStartOnDesktop) {
    OptionsManager& options = Start();
    Wait(0.2);
    EXPECT_EQ(shownSize, glm::ivec2(1920, 1080));
    EXPECT_EQ(shownMode, Window::Mode::Fullscreen);
    EXPECT_EQ(options.GraphicsIndex(), 0);
    EXPECT_EQ(options.AntiAliasing(), AntiAliasingMultisampling::High);
    EXPECT_EQ(options.RenderScale(), RenderScaleState::High);
    EXPECT_EQ(Screen::CameraSize(), glm::ivec2(2400, 1350));
    EXPECT_EQ(Device::TargetFrameRate(), 60);
    options.SetTargetFramerate(2);
    EXPECT_EQ(Device::TargetFrameRate(), std::nullopt);
}

TEST_F(OptionsManagerTest, FirstStartOnASmallPhone) {
    Platform::forceEnableMobileBackend = true;
    Device::OverrideMemory(Device::Memory{2048, 1024});
    OptionsManager& options = Start();
    EXPECT_EQ(options.GraphicsIndex(), 2);
    EXPECT_EQ(options.RenderScale(), RenderScaleState::Low);
    EXPECT_EQ(Device::TargetFrameRate(), 30);
    EXPECT_EQ(options.AntiAliasing(), AntiAliasingMultisampling::None);
    EXPECT_EQ(options.VSync(), VSyncState::On);
    EXPECT_EQ(options.SSAO(), SSAOState::Off);
    EXPECT_EQ(options.PostProcessing(), PostProcessingState::Off);
    EXPECT_EQ(options.LightingQuality(), LightingQualityState::Low);
    EXPECT_EQ(options.UIScale(), 10.0f);
}

TEST_F(OptionsManagerTest, VolumesAreDecibelsOfTheNaturalLogarithm) {
    OptionsManager& options = Start();
    for (const auto& [volume, decibels] :
         {std::pair{1.0f, 0.0f}, {0.5f, -13.863f}, {0.01f, -80.0f}, {0.0f, -80.0f}}) {
        options.SetMusicVolume(volume);
        EXPECT_NEAR(Audio::Decibels(AudioGroup::Music), decibels, 0.001f);
    }
}

TEST_F(OptionsManagerTest, ChangesAreWrittenTogetherASecondAfterTheFirst) {
    OptionsManager& options = Start();
    Wait(1.1);
    std::filesystem::remove(SettingsFile());
    options.SetMasterVolume(0.5f);
    Wait(0.5);
    options.SetFontSize(2.0f);
    Wait(0.4);
    EXPECT_FALSE(std::filesystem::exists(SettingsFile()));
    Wait(0.2);
    EXPECT_TRUE(std::filesystem::exists(SettingsFile()));
    std::filesystem::remove(SettingsFile());
    Wait(1.5);
    EXPECT_FALSE(std::filesystem::exists(SettingsFile()));
    EXPECT_EQ(LocalPlayerSettings::GetFloat("FontSize"), 1.5f);
    options.SetFontSize(1.2f);
    FrameLoop::NotifyPause(true);
    EXPECT_TRUE(std::filesystem::exists(SettingsFile())) << "a phone may end what it has put aside";
}

// A change made just before quitting was once forgotten.
TEST_F(OptionsManagerTest, OptionsSurviveARestart) {
    OptionsManager& first = Start();
    first.SetResolutionIndex(1);
    first.SetWindowModeIndex(2);
    first.SetSfxVolume(0.25f);
    first.SetSkipText(OptionsManager::SkipTextState::On);
    first.SetTypewriter(OptionsManager::TypewriterState::Off);
    first.SetGraphicsIndex(1);
    FrameLoop::ShutDown();

    OptionsManager& second = Start();
    Wait(0.2);
    EXPECT_EQ(shownSize, glm::ivec2(1280, 720));
    EXPECT_EQ(shownMode, Window::Mode::Windowed);
    EXPECT_EQ(second.SfxVolume(), 0.25f);
    EXPECT_EQ(second.SkipText(), OptionsManager::SkipTextState::On);
    EXPECT_EQ(second.Typewriter(), OptionsManager::TypewriterState::Off);
    EXPECT_EQ(second.GraphicsIndex(), 1);

    second.SetResolutionIndex(0);
    second.SetWindowModeIndex(0);
    Wait(1.1);
    EXPECT_FALSE(LocalPlayerSettings::HasKey("ResolutionWidth"));
    EXPECT_FALSE(LocalPlayerSettings::HasKey("WindowModeIndex"));
    second.RestoreDefaults();
    EXPECT_EQ(second.SfxVolume(), 1.0f);
}

TEST_F(OptionsManagerTest, EveryOptionIsStillChosenAfterARestart) {
    OptionsManager& first = Start();
    const auto options = OptionsManager::Options().subspan(1); // the resolution depends on the display
    for (const OptionsManager::Option& option : options) {
        const float before = option.value(first);
        option.set(first, before > option.lowest ? option.lowest : std::min(before + 1.0f, option.highest));
        EXPECT_NE(option.value(first), before) << option.key;
    }
    std::vector<float> chosen;
    for (const OptionsManager::Option& option : options)
        chosen.push_back(option.value(first));
    FrameLoop::ShutDown();

    OptionsManager& second = Start();
    for (std::size_t i = 0; i < options.size(); ++i)
        EXPECT_EQ(options[i].value(second), chosen[i]) << options[i].key;
}

// Indices from a file of another version, or one edited by hand.
TEST_F(OptionsManagerTest, StoredNonsenseIsHarmless) {
    for (const char* key : {"GraphicsIndex", "TargetFramerate", "AntiAliasingMultisampling", "RenderScale"})
        LocalPlayerSettings::SetInt(key, 99);
    LocalPlayerSettings::SetInt("ResolutionWidth", 7);
    LocalPlayerSettings::SetFloat("UIScaleValue", 60.0f);
    LocalPlayerSettings::Save();
    OptionsManager& options = Start();
    EXPECT_EQ(options.GraphicsIndex(), 2);
    EXPECT_EQ(options.UIScale(), 10.0f);
    EXPECT_EQ(Device::TargetFrameRate(), 60);
    EXPECT_EQ(options.ResolutionIndex(), 0);
}

TEST_F(OptionsManagerTest, SmallAndRefusedScreensFallBack) {
    OptionsManager& options = Start();
    options.SetWindowModeIndex(2);
    options.SetResolutionIndex(2);
    Wait(0.2);
    EXPECT_EQ(shownSize, glm::ivec2(640, 480));

    refusedMode = Window::Mode::Fullscreen;
    options.SetWindowModeIndex(0);
    options.SetResolutionIndex(1);
    messages.clear();
    Wait(0.2);
    ASSERT_EQ(messages.size(), 1u);
    EXPECT_TRUE(messages[0].ends_with(
        "Failed to set resolution: 1280x720 in mode Fullscreen. Exception: no such mode"))
        << messages[0];
    EXPECT_EQ(shownSize, glm::ivec2(1920, 1080));
    EXPECT_EQ(options.WindowModeIndex(), 2);
}

// Each scene once left full screen and entered it anew, and undid what the player had done to the window.
TEST_F(OptionsManagerTest, ANewSceneLeavesTheWindowAlone) {
    Start();
    Wait(0.2);
    FrameLoop::ShutDown();
    Start();
    Wait(0.2);
    EXPECT_EQ(modeChanges, 1);
}

// It once kept the size that it had in the dyslexic font.
// The size that the command line asks for was gone after a moment.
TEST_F(OptionsManagerTest, AWindowOpenedOnRequestStaysUntilAnotherIsChosen) {
    Window::KeepMode();
    OptionsManager& options = Start();
    Wait(0.2);
    EXPECT_EQ(modeChanges, 0);
    options.SetWindowModeIndex(1);
    Wait(0.2);
    EXPECT_EQ(shownMode, Window::Mode::Borderless);
}

TEST_F(OptionsManagerTest, AHeadlineTakesItsOwnSizeAgain) {
    SceneObject& object =
        SceneFile::BuildText(R"(<Object name="Title"><Text style="PageTitle"/></Object>)", "test");
    object.Awaken();
    const Text& title = *object.Get<Text>();
    OptionsManager& options = Start();
    options.SetFontSize(1.5f);
    EXPECT_EQ(title.FontSize(), 36.0f);
    options.SetFontType(OptionsManager::FontTypeState::Dyslexic);
    EXPECT_EQ(title.FontSize(), 54.0f);
    options.SetFontType(OptionsManager::FontTypeState::Default);
    EXPECT_EQ(title.FontSize(), 36.0f);
}

TEST_F(OptionsManagerTest, TextsFollowFontAndSizeAlsoWhenHidden) {
    SceneObject& object = SceneObject::Create("Text");
    object.SetActive(false);
    Text& text = object.Add<Text>();
    const std::string family = text.GetFont().Family();
    const float size = text.FontSize();
    OptionsManager& options = Start();
    options.SetFontType(OptionsManager::FontTypeState::Dyslexic);
    options.SetFontSize(1.5f);
    EXPECT_EQ(text.GetFont().Family(), "OpenDyslexic");
    EXPECT_EQ(text.FontSize(), size * 1.5f);
    object.SetActive(true);
    const Text& copy = *object.Copy(nullptr).Get<Text>(); // as a list makes its rows
    options.SetFontType(OptionsManager::FontTypeState::Default);
    options.SetFontSize(1.0f);
    for (const Text* shown : {&std::as_const(text), &copy}) {
        EXPECT_EQ(shown->GetFont().Family(), family);
        EXPECT_EQ(shown->FontSize(), size);
    }
}

TEST_F(OptionsManagerTest, AMapIsLitAsThePlayerHasChosen) {
    OptionsManager& options = Start();
    options.SetLightingQuality(LightingQualityState::Low);
    SceneObject& light = SceneFile::Build("map/Light.xml");
    light.Awaken();
    EXPECT_TRUE(light.Find("Daylight")->IsActive());
    EXPECT_FALSE(light.Find("Lamplight")->IsActive());
    options.SetLightingQuality(LightingQualityState::High);
    EXPECT_FALSE(light.Find("Daylight")->IsActive());
    EXPECT_TRUE(light.Find("Lamplight")->IsActive());
}

// A driver may refuse it; and without a window there is none.
TEST_F(OptionsManagerTest, OnlyWhereThereIsLightItCanBeChosen) {
    for (const OptionsManager::Option& option : OptionsManager::Options()) {
        EXPECT_FALSE(option.IsOffered() && option.key == std::string("LightingQuality"));
        EXPECT_TRUE(option.IsOffered() || option.key != std::string("AntiAliasingMultisampling"));
    }
}

TEST_F(OptionsManagerTest, InterfaceGrowsWithItsScale) {
    SceneObject& object = SceneObject::Create("Canvas");
    Canvas& canvas = object.Add<Canvas>();
    object.Add<ScalableCanvas>();
    SceneObject::Create("Panels").Add<Panels>().AcquireReferences();
    OptionsManager& options = Start();
    for (const auto& [scale, size] :
         {std::pair{10.0f, glm::vec2(1600.0f, 900.0f)}, {0.0f, {1920.0f, 1080.0f}}}) {
        options.SetUIScale(scale);
        EXPECT_EQ(canvas.ReferenceResolution(), size);
    }
}
