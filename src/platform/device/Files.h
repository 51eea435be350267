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

// Reads and writes the player's files. Nothing but plain ones: it would wait for whoever writes into a pipe.
class Files {
public:
    // Of a file that is larger than anything the game writes only the beginning.
    static FileResult Read(const std::string& path, std::string& content);

    // Whoever reads the file, at any moment and also after a crash or a power cut, finds the old content or
    // the new one, each whole. Missing folders are made.
    static FileResult Replace(const std::string& path, std::string_view content);

    // Adds to the end, for logs. Missing folders are made.
    static FileResult Append(const std::string& path, std::string_view content);

    static FileResult Delete(const std::string& path);

    // Moves a file that can't be understood into the folder "damaged" beside it, where earlier ones stay.
    static FileResult PutAside(const std::string& path);
    // Copies it into that folder beside it, unless the same is there already.
    static FileResult KeepCopy(const std::string& path, const std::string& folderName);
    // What Replace had to leave in the folder when the process was killed.
    static void DeleteLeftovers(const std::string& folder);

    // For the rest of the process. False while another process has the folder.
    static bool TakeFolder(const std::string& folder);
};
