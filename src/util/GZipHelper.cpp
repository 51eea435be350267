#include "util/GZipHelper.h"

#include <zlib.h>

#include <array>
#include <cstdio>
#include <memory>
#include <stdexcept>

namespace {

struct CloseFile {
    void operator()(std::FILE* file) const { std::fclose(file); }
    void operator()(gzFile_s* file) const { gzclose(file); }
};
using File = std::unique_ptr<std::FILE, CloseFile>;
using GZipFile = std::unique_ptr<gzFile_s, CloseFile>;

template <typename Opened>
Opened Require(Opened file, const std::string& path) {
    if (!file)
        throw std::runtime_error("Could not open " + path);
    return file;
}

} // namespace

void GZipHelper::CompressFile(const std::string& originalFilePath, const std::string& compressedFilePath) {
    const File original = Require(File(std::fopen(originalFilePath.c_str(), "rb")), originalFilePath);
    GZipFile compressed = Require(GZipFile(gzopen(compressedFilePath.c_str(), "wb")), compressedFilePath);

    std::array<char, 65536> buffer;
    while (const std::size_t count = std::fread(buffer.data(), 1, buffer.size(), original.get()))
        if (gzwrite(compressed.get(), buffer.data(), static_cast<unsigned>(count)) == 0)
            throw std::runtime_error("Could not write " + compressedFilePath);
    if (std::ferror(original.get()))
        throw std::runtime_error("Could not read " + originalFilePath);
    // The last bytes are written only now, so a full disk may show here.
    if (gzclose(compressed.release()) != Z_OK)
        throw std::runtime_error("Could not write " + compressedFilePath);
}

void GZipHelper::DecompressFile(const std::string& compressedFilePath,
                                const std::string& decompressedFilePath) {
    const GZipFile compressed =
        Require(GZipFile(gzopen(compressedFilePath.c_str(), "rb")), compressedFilePath);
    if (gzdirect(compressed.get()))
        throw std::runtime_error("Not a gzip file: " + compressedFilePath);
    File decompressed = Require(File(std::fopen(decompressedFilePath.c_str(), "wb")), decompressedFilePath);

    std::array<char, 65536> buffer;
    int count = 0;
    while ((count = gzread(compressed.get(), buffer.data(), buffer.size())) > 0)
        if (std::fwrite(buffer.data(), 1, static_cast<std::size_t>(count), decompressed.get()) !=
            static_cast<std::size_t>(count))
            throw std::runtime_error("Could not write " + decompressedFilePath);
    // A file that was cut off ends without an error of its own, but not at the end of the stream.
    int problem = Z_OK;
    gzerror(compressed.get(), &problem);
    if (count < 0 || problem != Z_OK)
        throw std::runtime_error("Not a whole gzip file: " + compressedFilePath);
    if (std::fclose(decompressed.release()) != 0)
        throw std::runtime_error("Could not write " + decompressedFilePath);
}
