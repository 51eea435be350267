#pragma once

#include "platform/scene/Ref.h"

#include <atomic>
#include <cstdint>
#include <memory>
#include <string>
#include <thread>
#include <vector>

// A sound in memory. It can be played as soon as it is loaded: long ones are unpacked beside the game, always
// ahead of the ear.
class AudioClip : public Referable {
public:
    // WAV or OGG; none, with a message in the console, when the file is missing or no sound.
    static Ref<AudioClip> Load(const std::string& path);
    // Samples from -1 to 1, the channels taking turns.
    static Ref<AudioClip> FromSamples(std::string name, int sampleRate, int channels,
                                      const std::vector<float>& samples);
    ~AudioClip() override;

    const std::string& Name() const { return name; }         // the file's, without folder and ending
    std::int64_t SampleCount() const { return sampleCount; } // of one channel
    int SampleRate() const { return sampleRate; }
    int Channels() const { return channels; }
    double Length() const { return static_cast<double>(sampleCount) / sampleRate; } // seconds

    void WaitUntilUnpacked() const;

private:
    friend class AudioMixer;
    AudioClip() = default;
    template <typename T, typename... Arguments>
    friend auto MakeShared(Arguments&&... arguments);

    std::string name;
    std::int64_t sampleCount = 0;
    int sampleRate = 0;
    int channels = 0;
    std::vector<std::int16_t> samples;
    std::atomic<std::int64_t> unpackedCount = 0; // of one channel
    std::atomic<bool> isStopping = false;
    std::thread unpacking;
};
