#include "platform/audio/AudioClip.h"

#include "platform/assets/AssetFiles.h"
#include "platform/audio/SoundFile.h"
#include "platform/scene/Console.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <memory>
#include <optional>

// Shorter ones are unpacked at once: starting a thread would take longer.
static constexpr std::int64_t longSampleCount = 200'000;
static constexpr std::int64_t longestSeconds = 3600;

static constexpr std::size_t keptPieces = 4;  // a sound begins at once, also again
static constexpr std::size_t piecesAhead = 4; // of the one that is heard: more than a second
// So many notes later nobody reads a piece any more.
static constexpr unsigned notesUntilUnneeded = 30;

AudioClip::AudioClip(std::string name, int sampleRate, int channels, std::int64_t sampleCount)
    : name(std::move(name)),
      sampleRate(sampleRate),
      channels(channels),
      sampleCount(sampleCount),
      pieces(static_cast<std::size_t>((sampleCount + pieceLength - 1) / pieceLength)) {}

AudioClip::~AudioClip() {
    isStopping = true;
    ++calls;
    calls.notify_one();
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
    if (unpacked.sampleCount < longSampleCount) {
        for (std::size_t piece = 0; piece < unpacked.pieces.size(); ++piece)
            unpacked.Unpack(piece, *sound);
        return clip;
    }
    if (const std::optional<std::string> place = AssetFiles::Find(path))
        sound = std::make_shared<SoundFile>(*place); // then its file needn't stay in memory
    unpacked.unpacking = std::thread([&unpacked, sound] { unpacked.UnpackWhilePlaying(*sound); });
    return clip;
}

Ref<AudioClip> AudioClip::FromSamples(std::string name, int sampleRate, int channels,
                                      const std::vector<float>& samples) {
    const auto sampleCount = static_cast<std::int64_t>(samples.size()) / channels;
    auto clip = MakeShared<AudioClip>(std::move(name), sampleRate, channels, sampleCount);
    auto next = samples.begin();
    for (std::size_t piece = 0; piece < clip->pieces.size(); ++piece)
        clip->Fill(piece, [&](std::int16_t* filled, std::int64_t count) {
            const auto end = next + count * channels;
            std::transform(next, end, filled, [](float sample) {
                return static_cast<std::int16_t>(std::lround(std::clamp(sample, -1.0f, 1.0f) * 32767.0f));
            });
            next = end;
        });
    return clip;
}

std::int64_t AudioClip::LengthOf(std::size_t piece) const {
    return std::min(pieceLength, sampleCount - static_cast<std::int64_t>(piece) * pieceLength);
}

void AudioClip::Fill(std::size_t number,
                     const std::function<void(std::int16_t* samples, std::int64_t count)>& fill) {
    Piece& piece = pieces[number];
    piece.memory = std::make_unique<std::int16_t[]>(static_cast<std::size_t>(LengthOf(number) * channels));
    fill(piece.memory.get(), LengthOf(number));
    piece.samples.store(piece.memory.get(), std::memory_order_release);
    ++unpackedPieces;
    unpackedPieces.notify_all();
}

// Where a file is cut off, the rest is silent.
void AudioClip::Unpack(std::size_t piece, SoundFile& file) {
    const std::int64_t start = static_cast<std::int64_t>(piece) * pieceLength;
    if (filePlace != start)
        file.GoTo(start);
    Fill(piece, [&](std::int16_t* samples, std::int64_t count) { file.Read(samples, count); });
    filePlace = start + LengthOf(piece);
}

bool AudioClip::IsNeeded(std::size_t piece) const {
    const unsigned notedAt = pieces[piece].notedAt;
    return piece < keptPieces || (notedAt > 0 && notes - notedAt < notesUntilUnneeded);
}

// Sleeps until a place is told whose pieces are missing.
void AudioClip::UnpackWhilePlaying(SoundFile& file) {
    for (unsigned call = calls; !isStopping; call = calls) {
        for (std::size_t i = 0; i < pieces.size() && !isStopping; ++i) {
            Piece& piece = pieces[i];
            if (IsNeeded(i) && !piece.memory) {
                Unpack(i, file);
            } else if (!IsNeeded(i) && piece.memory) {
                piece.samples = nullptr;
                piece.memory = nullptr;
            }
        }
        calls.wait(call);
    }
}

bool AudioClip::NotePlace(std::int64_t index) const {
    if (!unpacking.joinable())
        return true;
    const unsigned note = ++notes;
    bool isMissing = false;
    for (std::size_t ahead = 0; ahead <= piecesAhead; ++ahead) {
        Piece& piece = pieces[(static_cast<std::size_t>(index / pieceLength) + ahead) % pieces.size()];
        piece.notedAt = note;
        isMissing |= piece.samples == nullptr;
    }
    if (isMissing) {
        ++calls;
        calls.notify_one();
    }
    return !isMissing;
}

void AudioClip::WaitUntilUnpacked(std::int64_t index) const {
    for (unsigned count = unpackedPieces; !NotePlace(index); count = unpackedPieces)
        unpackedPieces.wait(count);
}
