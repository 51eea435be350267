#pragma once

#include <string>

#include <sys/types.h>
#include <time.h>

// Tells whether a file has changed without reading it.
class FileVersion {
public:
    FileVersion() = default; // of no file
    explicit FileVersion(const std::string& path);

    // Never of no file.
    bool IsSame(const FileVersion& other) const;

private:
    ino_t number = 0; // a replaced file has another one, even at the same moment
    off_t size = 0;
    timespec changed{};
};
