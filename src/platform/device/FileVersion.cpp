#include "platform/device/FileVersion.h"

#include <sys/stat.h>

FileVersion::FileVersion(const std::string& path) {
    struct stat file {};
    if (stat(path.c_str(), &file) != 0)
        return;
    number = file.st_ino;
    size = file.st_size;
    changed = file.st_mtim;
}

bool FileVersion::IsSame(const FileVersion& other) const {
    return number != 0 && number == other.number && size == other.size &&
           changed.tv_sec == other.changed.tv_sec && changed.tv_nsec == other.changed.tv_nsec;
}
