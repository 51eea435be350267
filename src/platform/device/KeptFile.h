#pragma once

#include "platform/device/Files.h"

#include <functional>
#include <string>
#include <string_view>

// A file in which the game keeps something of its own from one start to the next.
//
// What can't be read may be whole and only out of reach, so it is left alone until the next start. What was
// read and makes no sense is put aside, into the folder "damaged" beside it.
class KeptFile {
public:
    // Hands over the content, if there is a file; what that throws means damage. Says what was wrong, or
    // nothing.
    std::string Read(const std::string& path, const std::function<void(std::string content)>& take);
    FileResult Replace(const std::string& path, std::string_view content) const;

private:
    bool isLeftAlone = false;
};
