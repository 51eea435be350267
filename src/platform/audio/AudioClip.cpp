#include "platform/audio/AudioClip.h"

#include "platform/audio/SoundFile.h"
#include "platform/scene/Console.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <memory>

// Shorter ones are unpacked at once: starting a thread would take longer.
static constexpr std::int64_t longSampleCount = 200'000;
static constexpr std::int64_t longestSeconds = 3600;

AudioClip::AudioClip(std::string name, int sampleRate, int channels, std::int64_t sampleCount)
    : name(std::move(name)),
      sampleRate(sampleRate),
      channels(channels),
      sampleCount(sampleCount),
      samples(static_cast<std::size_t>(sampleCount * channels)) {}

AudioClip::~AudioClip() {
    isStopping = true;
    if (unpacking.joinable())
        unpacking.join();
}

Ref<AudioClip> AudioClip::FromFile(std::span<const std::byte> file, const std::string& path) {
    auto sound = std::make_shared<SoundFile>(file);
    if (!sound->IsOpen()) {
        Console::Error("Expected a WAV or OGG sound in " + path + ": " + sound->Problem());
        return {};
    }
    const bool isPlayable = sound->Channels() <= 2 && sound->SampleCount() > 0 &&
                            sound->SampleCount() <= longestSeconds * sound->SampleRate();
    if (!isPlayable) {
        Console::Error("Expected a sound of one or two channels and at most an hour in " + path + ", found " +
                       std::to_string(sound->Channels()) + " channels of " +
                       std::to_string(sound->SampleCount()) + " samples");
        return {};
    }

    const std::string name = std::filesystem::path(path).stem().string();
    auto clip = MakeShared<AudioClip>(name, sound->SampleRate(), sound->Channels(), sound->SampleCount());
    AudioClip& unpacked = *clip;
    if (unpacked.sampleCount < longSampleCount)
        unpacked.Unpack(*sound);
    else
        unpacked.unpacking = std::thread([&unpacked, sound] { unpacked.Unpack(*sound); });
    return clip;
}

Ref<AudioClip> AudioClip::FromSamples(std::string name, int sampleRate, int channels,
                                      const std::vector<float>& samples) {
    const auto sampleCount = static_cast<std::int64_t>(samples.size()) / channels;
    auto clip = MakeShared<AudioClip>(std::move(name), sampleRate, channels, sampleCount);
    std::transform(samples.begin(), samples.end(), clip->samples.begin(), [](float sample) {
        return static_cast<std::int16_t>(std::lround(std::clamp(sample, -1.0f, 1.0f) * 32767.0f));
    });
    clip->unpackedCount = sampleCount;
    return clip;
}

void AudioClip::Unpack(SoundFile& file) {
    constexpr std::int64_t step = 65'536;
    std::int64_t done = 0;
    while (done < sampleCount && !isStopping) {
        const std::int64_t read =
            file.Read(samples.data() + done * channels, std::min(step, sampleCount - done));
        if (read <= 0)
            break; // cut off: the rest stays silent
        done += read;
        unpackedCount.store(done, std::memory_order_release);
    }
    unpackedCount.store(sampleCount, std::memory_order_release);
    unpackedCount.notify_all();
}

void AudioClip::WaitUntilUnpacked() const {
    for (std::int64_t count = UnpackedCount(); count < sampleCount; count = UnpackedCount())
        unpackedCount.wait(count);
}
