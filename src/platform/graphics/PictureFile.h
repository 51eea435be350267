#pragma once

#include <cstddef>
#include <span>
#include <string>

// The packed file of a picture, which is read again whenever its pixels are needed. One of the catalogue
// stays on the disk, any other is kept here.
class PictureFile {
public:
    PictureFile() = default;
    PictureFile(std::span<const std::byte> file, const std::string& name);

    bool IsEmpty() const { return place.empty() && content.empty(); }
    // Also called beside the game. Nothing once it has gone from the disk.
    std::string Read() const;

private:
    std::string place;
    std::string content;
};
