#pragma once

#include <string>

// Gzip from one file into another. A failure is thrown as std::runtime_error.
class GZipHelper {
public:
    static void CompressFile(const std::string& originalFilePath, const std::string& compressedFilePath);
    static void DecompressFile(const std::string& compressedFilePath,
                               const std::string& decompressedFilePath);
};
