#pragma once

#include "platform/scene/Ref.h"

#include <atomic>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <thread>
#include <vector>

class SoundFile;

// A sound that can be played as soon as it is loaded. `Assets::Load<AudioClip>("Audio/Music/Intro.ogg")`.
//
// A short one is kept whole. Of a long one, such as music, only the pieces around the ear are: they are
// unpacked beside the game, always ahead, and let go once they were heard.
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

    // Whoever plays a sound tells its place again and again, or what lies there is let go. False while some
    // of what comes next is still missing.
    bool NotePlace(std::int64_t index) const;
    bool IsUnpacked(std::int64_t index) const {
        return PieceOf(index).samples.load(std::memory_order_acquire) != nullptr;
    }
    void WaitUntilUnpacked(std::int64_t index) const;
    // One channel's sample, from -1 to 1. It must be unpacked.
    float Sample(std::int64_t index, int channel) const {
        const std::int16_t* samples = PieceOf(index).samples.load(std::memory_order_acquire);
        return static_cast<float>(samples[index % pieceLength * channels + channel]) / 32768.0f;
    }

private:
    static constexpr std::int64_t pieceLength = 16'384; // samples of one channel

    struct Piece {
        std::unique_ptr<std::int16_t[]> memory;
        std::atomic<const std::int16_t*> samples = nullptr; // none until they are unpacked
        std::atomic<unsigned> notedAt = 0;
    };

    const Piece& PieceOf(std::int64_t index) const {
        return pieces[static_cast<std::size_t>(index / pieceLength)];
    }
    std::int64_t LengthOf(std::size_t piece) const;
    void Fill(std::size_t piece, const std::function<void(std::int16_t* samples, std::int64_t count)>& fill);
    void Unpack(std::size_t piece, SoundFile& file);
    void UnpackWhilePlaying(SoundFile& file);
    bool IsNeeded(std::size_t piece) const;

    std::string name;
    int sampleRate;
    int channels;
    std::int64_t sampleCount;
    mutable std::vector<Piece> pieces;
    mutable std::atomic<unsigned> notes = 0; // how often a place was told
    mutable std::atomic<unsigned> calls = 0; // wake the thread that unpacks
    std::atomic<unsigned> unpackedPieces = 0;
    std::atomic<bool> isStopping = false;
    std::int64_t filePlace = 0;
    std::thread unpacking;
};
