#pragma once

#include "platform/device/Files.h"

#include <stdexcept>

// A save didn't reach the disk, for a reason that the player can do something about.
class SaveFileNotWritten : public std::runtime_error {
public:
    explicit SaveFileNotWritten(const FileResult& result)
        : std::runtime_error(result.text), problem(result.problem) {}

    // What the player can do about it.
    std::string Advice(bool isSavedByItself = false) const {
        switch (problem) {
        case FileProblem::NoSpace:
            return std::string("There is no space left on this device. Free some") +
                   (isSavedByItself ? ": the game is saved when you go on or leave." : " and save again.");
        case FileProblem::NotAllowed:
        case FileProblem::Missing:
            return "The folder of the saves can't be written to.";
        default:
            return "The device reports an error while writing.";
        }
    }

private:
    FileProblem problem;
};
