#pragma once

#include <string>

// The form in which saves travel: gzip.
class CloudStorageHelper {
public:
    // Throws std::runtime_error.
    static std::string CompressFile(const std::string& path);
};
