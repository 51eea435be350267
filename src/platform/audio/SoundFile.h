#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

struct SF_INFO;
struct sf_private_tag;

// Reads a WAV or OGG file.
class SoundFile {
public:
    // One that is held in memory.
    explicit SoundFile(std::span<const std::byte> content);
    // One that stays on the disk.
    explicit SoundFile(const std::string& path);
    ~SoundFile();
    SoundFile(const SoundFile&) = delete;
    SoundFile& operator=(const SoundFile&) = delete;

    bool IsOpen() const { return file != nullptr; }
    std::string Problem() const;
    int SampleRate() const { return sampleRate; }
    int Channels() const { return channels; }
    std::int64_t SampleCount() const { return sampleCount; }

    // The next read begins with this sample of each channel.
    void GoTo(std::int64_t sample);
    // Samples of each channel that were read: fewer than asked for only at the end.
    std::int64_t Read(std::int16_t* samples, std::int64_t count);

private:
    friend struct SoundFileAccess;

    void Begin(const SF_INFO& info);

    std::vector<std::byte> content;
    std::int64_t position = 0;
    sf_private_tag* file = nullptr;
    int sampleRate = 0;
    int channels = 0;
    std::int64_t sampleCount = 0;
};
