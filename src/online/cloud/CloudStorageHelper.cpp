#include "online/cloud/CloudStorageHelper.h"

#include "platform/device/Files.h"
#include "util/GZipHelper.h"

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
