#include "platform/audio/Audio.h"

#include "platform/audio/AudioMixer.h"
#include "platform/scene/Console.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/Time.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstddef>
#include <cstdint>
#include <string>
#include <utility>

static const FrameStep updateAudio(FramePhase::Devices, "audio", &Audio::Update);

// The one stream, and who takes it: a device that calls for it, or the game's clock.
struct AudioSystem {
    AudioMixer mixer;
    std::array<float, 3> decibels{0.0f, 0.0f, 0.0f};
    SDL_AudioDeviceID device = 0;
    bool isWanted = false; // a device was opened and not closed since
    double triesAgainAt = 0.0;
    Event<> onDeviceChanged;

    double silentSince = -1.0; // on the game's clock; not playing silently below 0
    std::int64_t silentSamples = 0;
    std::vector<float>* record = nullptr;
};

static AudioSystem& System() {
    static AudioSystem system;
    return system;
}

AudioMixer& Audio::Mixer() {
    return System().mixer;
}

static void FillFromMixer(void* mixer, Uint8* stream, int bytes) {
    constexpr int bytesPerSample = static_cast<int>(sizeof(float)) * Audio::channels;
    static_cast<AudioMixer*>(mixer)->Mix(reinterpret_cast<float*>(stream), bytes / bytesPerSample);
}

static bool OpenDevice(AudioSystem& system) {
    SDL_AudioSpec wanted{};
    wanted.freq = Audio::sampleRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = Audio::channels;
    wanted.samples = 1024;
    wanted.callback = &FillFromMixer;
    wanted.userdata = &system.mixer;
    system.device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (system.device == 0)
        return false;
    system.silentSince = -1.0;
    SDL_PauseAudioDevice(system.device, 0);
    return true;
}

bool Audio::Open() {
    AudioSystem& system = System();
    if (system.device != 0)
        return true;
    system.isWanted = true;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && OpenDevice(system))
        return true;
    Console::Warning(std::string("There is no sound: ") + SDL_GetError());
    return false;
}

void Audio::Close() {
    AudioSystem& system = System();
    system.isWanted = false;
    if (system.device != 0)
        SDL_CloseAudioDevice(std::exchange(system.device, 0));
}

double Audio::Clock() {
    return static_cast<double>(System().mixer.SamplesMixed()) / sampleRate;
}

void Audio::SetDecibels(AudioGroup group, float decibels) {
    System().decibels[static_cast<std::size_t>(group)] = decibels;
    System().mixer.SetGain(group, decibels <= -80.0f ? 0.0f : std::pow(10.0f, decibels / 20.0f));
}

float Audio::Decibels(AudioGroup group) {
    return System().decibels[static_cast<std::size_t>(group)];
}

Event<>& Audio::OnDeviceChanged() {
    return System().onDeviceChanged;
}

static void ReplaceLostDevice(AudioSystem& system) {
    constexpr double pause = 1.0;
    if (system.device != 0) {
        if (SDL_GetAudioDeviceStatus(system.device) != SDL_AUDIO_STOPPED)
            return;
        SDL_CloseAudioDevice(std::exchange(system.device, 0));
    } else if (Time::RealSeconds() < system.triesAgainAt) {
        return;
    }
    system.triesAgainAt = Time::RealSeconds() + pause;
    // Where there is certainly none, ALSA would fill the terminal with its complaints.
    if (SDL_GetNumAudioDevices(0) != 0 && OpenDevice(system))
        system.onDeviceChanged.Raise();
}

static void PlaySilently(AudioSystem& system) {
    const double now = Time::RealSeconds();
    if (system.silentSince < 0.0) {
        system.silentSince = now;
        system.silentSamples = 0;
    }
    // Rounded from the whole time, so that nothing adds up over many frames.
    const auto due = static_cast<std::int64_t>(std::llround((now - system.silentSince) * Audio::sampleRate));
    if (!system.record) {
        system.mixer.Skip(due - std::exchange(system.silentSamples, due));
        return;
    }
    std::array<float, 4096 * Audio::channels> stretch;
    while (system.silentSamples < due) {
        system.mixer.WaitUntilUnpacked(); // a record is the same every time
        const auto count = static_cast<int>(std::min<std::int64_t>(due - system.silentSamples, 4096));
        system.mixer.Mix(stretch.data(), count);
        system.silentSamples += count;
        system.record->insert(system.record->end(), stretch.begin(),
                              stretch.begin() + count * Audio::channels);
    }
}

void Audio::Update() {
    AudioSystem& system = System();
    if (system.isWanted)
        ReplaceLostDevice(system);
    if (system.device == 0)
        PlaySilently(system);
    system.mixer.Collect();
}

void Audio::Record(std::vector<float>* samples) {
    System().record = samples;
}

void Audio::Reset() {
    Close();
    AudioSystem& system = System();
    system.mixer.Reset();
    system.silentSince = -1.0;
    system.record = nullptr;
    system.onDeviceChanged.RemoveAll();
    for (const AudioGroup group : {AudioGroup::Master, AudioGroup::Music, AudioGroup::SoundEffects})
        SetDecibels(group, 0.0f);
}
