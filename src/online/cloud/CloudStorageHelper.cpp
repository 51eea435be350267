#include "online/cloud/CloudStorageHelper.h"

#include "platform/device/Files.h"
#include "util/GZipHelper.h"

#include <zlib.h>

#include <algorithm>
#include <array>
#include <memory>
#include <stdexcept>

std::string CloudStorageHelper::CompressFile(const std::string& path) {
    const std::string compressedPath = path + ".gz";
    // Also what was written until it failed.
    const std::shared_ptr<void> cleaning(nullptr, [&](void*) { Files::Delete(compressedPath); });
    GZipHelper::CompressFile(path, compressedPath);
    std::string content;
    if (const FileResult result = Files::Read(compressedPath, content); !result)
        throw std::runtime_error("The save can't be read: " + result.text);
    return content;
}

std::string CloudStorageHelper::Decompress(std::string_view compressed, std::size_t sizeLimit) {
    constexpr int gzip = 16 + MAX_WBITS;
    z_stream stream{};
    if (inflateInit2(&stream, gzip) != Z_OK)
        throw std::runtime_error("There is too little memory to unpack a save");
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
        throw std::runtime_error("The copy in the cloud is no whole save");
    return content;
}
