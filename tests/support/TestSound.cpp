#include "support/TestSound.h"

#include <sndfile.h>

#include <cmath>
#include <filesystem>
#include <stdexcept>

static constexpr int sampleRate = 44'100;

void TestSound::Write(const std::string& path, const std::vector<float>& samples) {
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    SF_INFO info{};
    info.samplerate = sampleRate;
    info.channels = 1;
    info.format =
        path.ends_with(".ogg") ? SF_FORMAT_OGG | SF_FORMAT_VORBIS : SF_FORMAT_WAV | SF_FORMAT_PCM_16;
    SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
    if (!file)
        throw std::runtime_error("Can't write " + path + ": " + sf_strerror(nullptr));
    // Its encoder keeps a whole piece on the stack: small ones only.
    constexpr std::size_t piece = 4'096;
    for (std::size_t i = 0; i < samples.size(); i += piece)
        sf_writef_float(file, &samples[i], static_cast<sf_count_t>(std::min(piece, samples.size() - i)));
    sf_close(file);
}

void TestSound::Write(const std::string& path, float height, double seconds) {
    Write(path, std::vector<float>(static_cast<std::size_t>(std::lround(seconds * sampleRate)), height));
}
