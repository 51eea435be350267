#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

// Gzip from one file into another. A failure is thrown as std::runtime_error.
class GZipHelper {
public:
    static void CompressFile(const std::string& originalFilePath, const std::string& compressedFilePath);
    static void DecompressFile(const std::string& compressedFilePath,
                               const std::string& decompressedFilePath);
    // None where it isn't whole, or holds more than that.
    static std::optional<std::string> Decompress(std::string_view compressed, std::size_t sizeLimit);
};
