#include "util/GZipHelper.h"

#include "platform/device/Files.h"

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
    std::string compressed;
    if (!Files::Read(compressedFilePath, compressed))
        throw std::runtime_error("Could not open " + compressedFilePath);
    const std::optional<std::string> content = Decompress(compressed, compressed.max_size());
    if (!content)
        throw std::runtime_error("Not a whole gzip file: " + compressedFilePath);
    if (!Files::Replace(decompressedFilePath, *content))
        throw std::runtime_error("Could not write " + decompressedFilePath);
}

std::optional<std::string> GZipHelper::Decompress(std::string_view compressed, std::size_t sizeLimit) {
    constexpr int gzip = 16 + MAX_WBITS;
    z_stream stream{};
    if (inflateInit2(&stream, gzip) != Z_OK)
        throw std::runtime_error("There is too little memory to unpack a file");
    const std::unique_ptr<z_stream, int (*)(z_stream*)> owner(&stream, &inflateEnd);
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(compressed.data()));
    stream.avail_in = static_cast<uInt>(compressed.size());
    std::string content;
    std::array<char, 65536> part;
    int state = Z_OK;
    while (state == Z_OK && content.size() <= sizeLimit) {
        stream.next_out = reinterpret_cast<Bytef*>(part.data());
        stream.avail_out = part.size();
        state = inflate(&stream, Z_NO_FLUSH);
        content.append(part.data(), part.size() - stream.avail_out);
    }
    if (state != Z_STREAM_END || content.size() > sizeLimit)
        return std::nullopt;
    return content;
}
