#pragma once

#include <string>
#include <string_view>

enum class FileProblem { None, Missing, NotAllowed, NoSpace, Other };

// How work on a file has ended, and why it failed.
struct FileResult {
    FileProblem problem = FileProblem::None;
    std::string text; // "No space left on device"

    explicit operator bool() const { return problem == FileProblem::None; }
};

// Reads and writes the player's files.
class Files {
public:
    static FileResult Read(const std::string& path, std::string& content);

    // Whoever reads the file, at any moment and also after a crash or a power cut, finds the old content or
    // the new one, each whole. Missing folders are made.
    static FileResult Replace(const std::string& path, std::string_view content);

    // Adds to the end, for logs. Missing folders are made.
    static FileResult Append(const std::string& path, std::string_view content);

    static FileResult Delete(const std::string& path);
};
