#include "platform/audio/SoundFile.h"

#include <sndfile.h>

#include <algorithm>
#include <cstring>

// What libsndfile calls to read from memory.
struct SoundFileAccess {
    static SoundFile& Of(void* user) { return *static_cast<SoundFile*>(user); }

    static sf_count_t Length(void* user) { return static_cast<sf_count_t>(Of(user).content.size()); }
    static sf_count_t Tell(void* user) { return Of(user).position; }

    static sf_count_t Seek(sf_count_t offset, int whence, void* user) {
        const sf_count_t base = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? Tell(user) : Length(user);
        return Of(user).position = std::clamp<sf_count_t>(base + offset, 0, Length(user));
    }

    static sf_count_t Read(void* target, sf_count_t count, void* user) {
        const sf_count_t read = std::min(count, Length(user) - Tell(user));
        std::memcpy(target, Of(user).content.data() + Tell(user), static_cast<std::size_t>(read));
        Of(user).position += read;
        return read;
    }

    static sf_count_t Write(const void*, sf_count_t, void*) { return 0; }
};

SoundFile::SoundFile(std::span<const std::byte> source) : content(source.begin(), source.end()) {
    static SF_VIRTUAL_IO access{&SoundFileAccess::Length, &SoundFileAccess::Seek, &SoundFileAccess::Read,
                                &SoundFileAccess::Write, &SoundFileAccess::Tell};
    SF_INFO info{};
    file = sf_open_virtual(&access, SFM_READ, &info, this);
    Begin(info);
}

SoundFile::SoundFile(const std::string& path) {
    SF_INFO info{};
    file = sf_open(path.c_str(), SFM_READ, &info);
    Begin(info);
}

void SoundFile::Begin(const SF_INFO& info) {
    if (!file)
        return;
    sf_command(file, SFC_SET_CLIPPING, nullptr, SF_TRUE);
    sampleRate = info.samplerate;
    channels = info.channels;
    sampleCount = info.frames;
}

SoundFile::~SoundFile() {
    if (file)
        sf_close(file);
}

std::string SoundFile::Problem() const {
    return sf_strerror(file);
}

void SoundFile::GoTo(std::int64_t sample) {
    sf_seek(file, sample, SEEK_SET);
}

std::int64_t SoundFile::Read(std::int16_t* samples, std::int64_t count) {
    return sf_readf_short(file, samples, count);
}
