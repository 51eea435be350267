#include "core/audio/AudioManager.h"
#include "core/GameManager.h"
#include "core/audio/UISoundEffectHandler.h"
#include "core/settings/SceneSettings.h"
#include "platform/assets/AssetFiles.h"
#include "platform/assets/Assets.h"
#include "platform/scene/SceneFixture.h"
#include "platform/tween/Tween.h"
#include "support/TemporaryFolder.h"
#include "support/TestSound.h"
#include "util/Managers.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr const char* scene = R"(
<Object name="Scene">
  <Object name="Managers"> <Managers/> </Object>
  <Object name="Settings">
    <SceneSettings mapMusicAudioClips="loadable/A.wav, loadable/B.wav, loadable/C.wav"
                   mapAmbienceAudioClips="loadable/A.wav"/>
  </Object>
  <Object name="Audio">
    <AudioManager dialogueSfxAudioSource="dialogue" uiSfxAudioSource="ui" tokenSfxAudioSource="token"
                  templateAudioSource="template"/>
    <Object name="Dialogue" id="dialogue"> <AudioSource/> </Object>
    <Object name="Interface" id="ui"> <AudioSource group="soundEffects"/> </Object>
    <Object name="Token" id="token"> <AudioSource/> </Object>
    <Object name="Template" id="template" active="false">
      <AudioSource/>
      <TemplateAudioSource audioSource="template"> <animationSettings duration="0.5" easeType="linear"/> </TemplateAudioSource>
    </Object>
  </Object>
</Object>)";

// A scene with sound, heard through the silent device.
class AudioManagerTest : public SceneFixture {
protected:
    static void SetUpTestSuite() {
        sounds = new TemporaryFolder;
        for (const char* name : {"A", "B", "C"})
            TestSound::Write(*sounds / ("loadable/" + std::string(name) + ".wav"), 0.3f, 2.0);
        TestSound::Write(*sounds / "loadable/Audio/Music/Intro.ogg", 0.25f, 0.7);
        TestSound::Write(*sounds / "loadable/Audio/Music/Loop.ogg", 0.25f, 0.31);
        TestSound::Write(*sounds / "loadable/Audio/Map Music/Storm.ogg", 0.3f, 1.0);
        TestSound::Write(*sounds / "loadable/Audio/UI SFX/Click.wav", 0.5f, 0.02);
        TestSound::Write(*sounds / "loadable/Audio/UI SFX/Hover.wav", 0.2f, 0.02);
    }
    static void TearDownTestSuite() { delete sounds; }

    AudioManagerTest() {
        AssetFiles::SetRoots({sounds->Path(), VELMARCH_SOURCE_DIR "/assets"});
        Audio::Reset();
        SceneFile::BuildText(scene, "test scene").Awaken();
        Managers::Instance()->Initialize();
        audio = Managers::Instance()->AudioManager();
        Step();
        Audio::Record(&heard);
    }
    ~AudioManagerTest() override {
        FrameLoop::ShutDown();
        Audio::Reset();
        Assets::ReleaseAll();
        AssetFiles::SetRoots({});
    }

    // The names of the pieces that can be heard or are about to start.
    std::vector<std::string> Playing() const {
        std::vector<std::string> names;
        for (const TemplateAudioSource* source : audio->Object().GetInChildren<TemplateAudioSource>())
            if (source->GetAudioSource()->IsPlaying())
                names.push_back(source->GetAudioSource()->Clip()->Name());
        return names;
    }
    void Wait(double seconds) { Step(static_cast<int>(seconds * 50.0 + 0.5), 0.02); }
    float Left(double second) const {
        return heard.at(static_cast<std::size_t>(second * Audio::sampleRate) * 2);
    }

    static inline TemporaryFolder* sounds = nullptr;
    Ref<AudioManager> audio;
    std::vector<float> heard;
};

using Names = std::vector<std::string>;

} // namespace

TEST_F(AudioManagerTest, LoopFollowsItsIntroWithoutAGap) {
    audio->PlayLoopedMusic("Intro", "Loop");
    Wait(3.0);
    EXPECT_EQ(Left(0.99), 0.0f);
    for (double second = 1.01; second < 2.9; second += 0.0005)
        ASSERT_NEAR(Left(second), 0.25f, 0.05f) << second;

    audio->StopMusic();
    Wait(0.6);
    EXPECT_EQ(Playing(), Names{});
    EXPECT_EQ(Assets::CountLoads("loadable/Audio/Music/Intro.ogg"), 0);
}

// The credits cut off the epilogue's piece, and began the same one anew.
TEST_F(AudioManagerTest, MusicThatIsAskedForAgainPlaysOn) {
    audio->PlayMusic("Loop");
    Wait(0.7);
    audio->PlayMusic(AssetPath{"loadable/Audio/Music/Loop.ogg"}, true);
    EXPECT_EQ(Playing(), Names{"Loop"});
    EXPECT_EQ(Assets::CountLoads("loadable/Audio/Music/Loop.ogg"), 1);
    audio->PlayMusic("Intro");
    Wait(0.7);
    EXPECT_EQ(Playing(), Names{"Intro"});
}

TEST_F(AudioManagerTest, ChatteringControlsAreHeardOnce) {
    using Track = AudioManager::UISFXTrackName;
    audio->PlayUISFX(Track::Click);
    Wait(0.06);
    audio->PlayUISFX(Track::Click);
    Wait(0.1);
    audio->PlayUISFX(Track::Click);
    Wait(0.1);
    EXPECT_NEAR(Left(0.01), 0.5f, 0.01f);
    EXPECT_EQ(Left(0.07), 0.0f);
    EXPECT_NEAR(Left(0.17), 0.5f, 0.01f);

    FrameLoop::ShutDown();
    EXPECT_EQ(Assets::CountLoads("loadable/Audio/UI SFX/Click.wav"), 0) << "the scene has ended";
}

TEST_F(AudioManagerTest, MapMusicTakesTurnsUntilItIsStopped) {
    audio->PlayMapMusic();
    Names order;
    for (int i = 0; i < 4; ++i) {
        Wait(0.75);
        order.push_back(Playing().at(0));
        EXPECT_EQ(Playing().size(), 1u);
        Wait(0.75);
    }
    EXPECT_EQ(order, (Names{"A", "B", "C", "A"}));
    EXPECT_EQ(Playing().size(), 2u) << "one goes, the next comes";

    audio->StopMapMusic();
    Wait(3.0);
    EXPECT_EQ(Playing(), Names{});
    audio->PlayMapMusic();
    Wait(0.1);
    EXPECT_EQ(Playing(), Names{"A"});
}

// A scene with a single piece once played it twice, the first for ever.
TEST_F(AudioManagerTest, SinglePieceIsReplacedByItself) {
    audio->PlayMapAmbience();
    audio->PlayMapAmbience();
    Wait(1.0);
    EXPECT_EQ(Playing(), Names{"A"});
    audio->StopMapAmbience();
    Wait(1.0);
    EXPECT_EQ(Playing(), Names{});
}

TEST_F(AudioManagerTest, SilenceAndCustomPiecesHoldOnce) {
    audio->PlayMapMusic();
    audio->DontPlayMapMusic();
    audio->PlayMapMusic();
    Wait(0.6);
    EXPECT_EQ(Playing(), Names{});

    audio->PlayCustomMapMusic("Missing");
    messages.clear();
    audio->PlayMapMusic();
    audio->PlayMapMusic();
    EXPECT_EQ(std::count_if(messages.begin(), messages.end(),
                            [](const std::string& message) {
                                return message.ends_with(
                                    "Can't find audio file at path: Audio/Map Music/Missing");
                            }),
              2);
    audio->PlayCustomMapMusic("Storm");
    audio->PlayMapMusic();
    EXPECT_EQ(Playing(), Names{"Storm"});
    audio->StopMusic();
    audio->PlayMapMusic();
    Wait(0.6);
    EXPECT_EQ(Playing(), Names{"A"});

    audio->BeginMapMusicWith({"loadable/C.wav"});
    audio->PlayMapMusic();
    Wait(0.6);
    EXPECT_EQ(Playing(), Names{"C"});
    Wait(1.5);
    EXPECT_EQ(Playing(), Names{"A"}) << "the scene's own pieces follow";
}

TEST_F(AudioManagerTest, TurnChangeEndsFadesAndAnotherDeviceStartsLoopsAgain) {
    audio->PlayMapAmbience();
    audio->PlayMapMusic();
    Wait(0.1);
    audio->StopMapMusic();
    Tween::StopAll();
    Wait(0.1);
    EXPECT_EQ(Playing(), Names{"A"}) << "the ambience, at once at its full volume";
    EXPECT_NEAR(Left(0.19), 0.3f, 0.01f);

    Audio::OnDeviceChanged().Raise();
    Wait(0.04);
    EXPECT_LT(Left(0.23), 0.1f);
}

// The hover sound follows the mouse with a mouse and the focus with a gamepad, never both.
TEST_F(AudioManagerTest, ControlsSoundWhereThePlayerIs) {
    UISoundEffectHandler& control = SceneObject::Create("Button").Add<UISoundEffectHandler>();
    GameManager& game = SceneObject::Create("Game").Add<GameManager>();
    const auto heardAfter = [this](auto act) {
        const double now = static_cast<double>(heard.size()) / 2.0 / Audio::sampleRate;
        act();
        Wait(0.2);
        return std::round(Left(now + 0.01) * 10.0f) / 10.0f;
    };
    for (const bool hasGamepad : {false, true}) {
        game.SetInputType(hasGamepad ? GameManager::InputType::Gamepad
                                     : GameManager::InputType::MouseKeyboard);
        EXPECT_EQ(heardAfter([&] { control.OnPointerEnter({}); }), hasGamepad ? 0.0f : 0.2f);
        EXPECT_EQ(heardAfter([&] { control.OnSelect(); }), hasGamepad ? 0.2f : 0.0f);
        EXPECT_EQ(heardAfter([&] { control.OnPointerClick({}); }), 0.5f);
    }
}
