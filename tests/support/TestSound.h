#pragma once

#include <string>
#include <vector>

// Sound files for tests: one channel, 44100 samples a second.
class TestSound {
public:
    // OGG or WAV, as the file's ending says. Missing folders are made.
    static void Write(const std::string& path, const std::vector<float>& samples);
    // The same height all the time.
    static void Write(const std::string& path, float height, double seconds);
};
