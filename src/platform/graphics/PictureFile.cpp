#include "platform/graphics/PictureFile.h"

#include "platform/assets/AssetFiles.h"
#include "platform/device/Files.h"

PictureFile::PictureFile(std::span<const std::byte> file, const std::string& name)
    : place(AssetFiles::Find(name).value_or("")) {
    if (place.empty())
        content.assign(reinterpret_cast<const char*>(file.data()), file.size());
}

std::string PictureFile::Read() const {
    std::string read = content;
    if (!place.empty())
        Files::Read(place, read);
    return read;
}
