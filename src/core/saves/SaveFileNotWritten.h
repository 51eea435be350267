#pragma once

#include "platform/device/Files.h"

#include <stdexcept>

// A save didn't reach the disk, for a reason that the player can do something about.
class SaveFileNotWritten : public std::runtime_error {
public:
    explicit SaveFileNotWritten(const FileResult& result)
        : std::runtime_error(result.text), problem(result.problem) {}

    const FileProblem problem;
};
