#include "platform/audio/AudioSource.h"
#include "platform/device/Files.h"
#include "platform/scene/SceneFixture.h"
#include "support/TemporaryFolder.h"
#include "support/TestSound.h"

#include <chrono>
#include <cmath>
#include <cstdlib>
#include <span>
#include <thread>

namespace {

// Listens to the silent device, which plays as the clock of the test says.
class AudioTest : public SceneFixture {
protected:
    AudioTest() {
        Audio::Reset();
        Step();
        Audio::Record(&heard);
    }
    ~AudioTest() override { Audio::Reset(); }

    static Ref<AudioClip> Tone(float height, int sampleCount, int sampleRate = Audio::sampleRate) {
        return AudioClip::FromSamples("Tone", sampleRate, 1,
                                      std::vector<float>(static_cast<std::size_t>(sampleCount), height));
    }
    static AudioSource& Source(const Ref<AudioClip>& clip) {
        AudioSource& source = SceneObject::Create("Source").Add<AudioSource>();
        source.SetClip(clip);
        return source;
    }
    float Left(int sample) const { return heard.at(static_cast<std::size_t>(sample) * 2); }

    std::vector<float> heard;
};

} // namespace

TEST_F(AudioTest, LoopBeginsOnTheSampleAfterItsIntro) {
    constexpr int introLength = 12'345;
    constexpr int loopLength = 1'000;
    AudioSource& intro = Source(Tone(0.25f, introLength));
    AudioSource& loop = Source(Tone(0.5f, loopLength));
    loop.SetLooping(true);
    const double start = Audio::Clock() + 0.1;
    const auto first = static_cast<int>(std::lround(start * Audio::sampleRate));
    intro.PlayAt(start);
    loop.PlayAt(start + intro.Clip()->Length());

    Step(60, 0.0171); // frames that fit no number of samples
    EXPECT_EQ(Left(first - 1), 0.0f);
    for (int i = first; i < first + introLength; ++i)
        ASSERT_NEAR(Left(i), 0.25f, 0.001f) << i - first;
    for (int i = first + introLength; i < first + introLength + 5 * loopLength; ++i)
        ASSERT_NEAR(Left(i), 0.5f, 0.001f) << i - first;
    EXPECT_FALSE(intro.IsPlaying());
    EXPECT_TRUE(loop.IsPlaying());
}

TEST_F(AudioTest, VolumesMultiplyAndShortSoundsOverlap) {
    AudioSource& source = Source(Tone(0.4f, 44'100));
    source.SetGroup(AudioGroup::Music);
    Audio::SetDecibels(AudioGroup::Music, -6.0206f);
    Audio::SetDecibels(AudioGroup::SoundEffects, -80.0f);
    source.Play();
    source.PlayOnce(Tone(0.2f, 44'100));
    source.PlayOnce(Tone(0.2f, 44'100));
    AudioSource& unheard = Source(Tone(1.0f, 44'100));
    unheard.SetGroup(AudioGroup::SoundEffects);
    unheard.Play();
    Step(1, 0.1);
    EXPECT_NEAR(Left(2'000), 0.4f, 0.001f);

    source.SetVolume(0.5f);
    Step(2, 0.1);
    EXPECT_NEAR(Left(10'000), 0.2f, 0.001f);

    source.Object().SetActive(false);
    Step(2, 0.1);
    EXPECT_EQ(Left(20'000), 0.0f);
    EXPECT_TRUE(unheard.IsPlaying());
}

TEST_F(AudioTest, PlaysOtherRatesAtTheirOwnSpeed) {
    AudioSource& source = Source(Tone(0.5f, 22'050, 22'050));
    source.Play();
    Step(1, 0.99);
    EXPECT_TRUE(source.IsPlaying());
    Step(1, 0.02);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(AudioTest, ReadsWavAndOggAndNothingElse) {
    std::vector<float> wave(300'000); // long enough to be unpacked beside the game
    for (std::size_t i = 0; i < wave.size(); ++i)
        wave[i] = 0.5f * std::sin(static_cast<float>(i) * 0.05f);
    const TemporaryFolder folder;
    for (const std::string name : {"Anthem.wav", "Anthem.ogg"}) {
        TestSound::Write(folder / name, wave);
        std::string content;
        Files::Read(folder / name, content);
        const Ref<AudioClip> clip = AudioClip::FromFile(std::as_bytes(std::span(content)), "Music/" + name);
        ASSERT_TRUE(clip);
        EXPECT_EQ(clip->Name(), "Anthem");
        ASSERT_EQ(clip->SampleCount(), 300'000);
        heard.clear();
        AudioSource& source = Source(clip);
        source.SetLooping(true);
        source.Play();
        Step(160, 0.1); // twice, and a part of the third time
        for (std::size_t i = 0; i < 700'000; i += 997)
            ASSERT_NEAR(Left(static_cast<int>(i)), wave[i % wave.size()], 0.05f) << i;
        source.Stop();
        Step();
    }
    EXPECT_FALSE(AudioClip::FromFile(std::vector<std::byte>(1000), "Audio/Broken.wav"));
    ASSERT_EQ(messages.size(), 1u);
    EXPECT_NE(messages[0].find("Audio/Broken.wav"), std::string::npos);
}

// The mixer runs in the device's own thread there.
TEST_F(AudioTest, DeviceTakesOverFromTheClock) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(Audio::Open());
    AudioSource& source = Source(Tone(0.5f, 1'000));
    source.Play();
    for (int i = 0; i < 200 && source.IsPlaying(); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    EXPECT_FALSE(source.IsPlaying());
    Audio::Close();
    const double before = Audio::Clock();
    Step(2, 0.5);
    EXPECT_NEAR(Audio::Clock() - before, 0.5, 0.001) << "the clock of the game goes on from there";
}

// Who has no device once waited here for long music. Nobody unpacks this clip, and yet it ends in time.
TEST_F(AudioTest, SoundsThatNobodyHearsGoOnByTheClock) {
    Audio::Record(nullptr);
    AudioSource& source = Source(MakeShared<AudioClip>("Music", Audio::sampleRate, 1, 44'100));
    AudioSource& loop = Source(MakeShared<AudioClip>("Loop", Audio::sampleRate, 1, 1'000));
    loop.SetLooping(true);
    source.PlayAt(Audio::Clock() + 0.5);
    loop.Play();
    Step(2, 0.7);
    EXPECT_TRUE(source.IsPlaying());
    Step(1, 0.2);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_TRUE(loop.IsPlaying());
    loop.Stop();
    Step();
    EXPECT_FALSE(loop.IsPlaying());
}
