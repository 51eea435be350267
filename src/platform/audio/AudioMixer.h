#pragma once

#include "platform/audio/Audio.h"
#include "platform/audio/AudioClip.h"
#include "platform/audio/AudioSource.h"

#include <array>
#include <atomic>
#include <cstdint>

// What a voice is to play.
struct VoiceOrder {
    Ref<AudioClip> clip;
    AudioGroup group = AudioGroup::Master;
    float volume = 1.0f;
    bool isLooping = false;
    std::int64_t startsAt = 0; // sample of the audio clock; one that has passed means now
};

// Adds all playing sounds into one stream.
//
// The game's thread fills free voices and empties finished ones; Mix runs in the device's thread and touches
// only those in between. A voice changes hands by its state alone, so neither side ever waits, and nothing is
// allocated or freed while mixing.
class AudioMixer {
public:
    // With no voice left the sound is not played and the answer is no voice.
    VoiceId Play(VoiceOrder order);
    void Stop(VoiceId id);
    bool IsPlaying(VoiceId id) const;
    void SetVolume(VoiceId id, float volume);
    void SetGain(AudioGroup group, float gain);

    std::int64_t SamplesMixed() const { return samplesMixed.load(std::memory_order_acquire); }

    // Lets go of the clips of finished voices.
    void Collect();
    void WaitUntilUnpacked() const;
    // Silent at second 0 again. Only while no device is open.
    void Reset();

    // In the device's thread: the next samples, left and right taking turns.
    void Mix(float* output, int sampleCount);
    // Without a device: all sounds go on, but nobody hears them, so nothing is unpacked or added up.
    void Skip(std::int64_t sampleCount);

private:
    enum class State { Free, Playing, Stopping, Finished };

    struct Voice {
        std::atomic<State> state = State::Free;
        std::atomic<float> volume = 1.0f;
        unsigned sound = 0;
        VoiceOrder order;

        // The device's thread only.
        double position = 0.0; // in the clip
        float gain = -1.0f;    // as of the last sample; none yet below 0
    };

    Voice* Find(VoiceId id);
    const Voice* Find(VoiceId id) const { return const_cast<AudioMixer*>(this)->Find(id); }
    float GainOf(const Voice& voice) const;
    void MixVoice(Voice& voice, std::int64_t now, float* output, int sampleCount);
    void SkipVoice(Voice& voice, std::int64_t now, std::int64_t sampleCount);

    std::array<Voice, 128> voices;
    std::array<std::atomic<float>, 3> gains{1.0f, 1.0f, 1.0f};
    std::atomic<std::int64_t> samplesMixed = 0;
};
