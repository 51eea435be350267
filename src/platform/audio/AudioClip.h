#pragma once

#include "platform/scene/Ref.h"

#include <atomic>
#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <thread>
#include <vector>

class SoundFile;

// A sound in memory. It can be played as soon as it is loaded: long ones are unpacked beside the game, always
// ahead of the ear. `Assets::Load<AudioClip>("Audio/Music/Intro.ogg")`.
class AudioClip : public Referable {
public:
    // WAV or OGG; none, with a message in the console, when it is no sound.
    static Ref<AudioClip> FromFile(std::span<const std::byte> file, const std::string& path);
    // Samples from -1 to 1, the channels taking turns.
    static Ref<AudioClip> FromSamples(std::string name, int sampleRate, int channels,
                                      const std::vector<float>& samples);
    AudioClip(std::string name, int sampleRate, int channels, std::int64_t sampleCount);
    ~AudioClip() override;

    const std::string& Name() const { return name; }         // the file's, without folder and ending
    std::int64_t SampleCount() const { return sampleCount; } // of one channel
    int SampleRate() const { return sampleRate; }
    int Channels() const { return channels; }                                       // one or two
    double Length() const { return static_cast<double>(sampleCount) / sampleRate; } // seconds

    // One channel's sample, from -1 to 1; silence where nothing is unpacked yet.
    float Sample(std::int64_t index, int channel) const {
        return static_cast<float>(samples[static_cast<std::size_t>(index * channels + channel)]) / 32768.0f;
    }
    std::int64_t UnpackedCount() const { return unpackedCount.load(std::memory_order_acquire); }
    void WaitUntilUnpacked() const;

private:
    void Unpack(SoundFile& file);

    std::string name;
    int sampleRate;
    int channels;
    std::int64_t sampleCount;
    std::vector<std::int16_t> samples;
    std::atomic<std::int64_t> unpackedCount = 0; // of one channel
    std::atomic<bool> isStopping = false;
    std::thread unpacking;
};
