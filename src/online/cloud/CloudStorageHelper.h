#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// The form in which saves travel: gzip.
class CloudStorageHelper {
public:
    // Both throw std::runtime_error.
    static std::string CompressFile(const std::string& path);
    static std::string Decompress(std::string_view compressed, std::size_t sizeLimit);
};
