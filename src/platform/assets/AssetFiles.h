#pragma once

#include <optional>
#include <string>
#include <vector>

// Where the packaged files lie: the committed ones under assets/ and those that the build makes under
// build/art/.
//
// Both folders look alike and are seen as one tree, so a path such as "scenes/Main Menu.xml" names one file.
class AssetFiles {
public:
    // The file's place on the disk, or nothing.
    static std::optional<std::string> Find(const std::string& path);
    // Its content, or nothing where it can't be read.
    static std::optional<std::string> Read(const std::string& path);

    // In place of the folders beside the program; earlier ones win.
    static void SetRoots(std::vector<std::string> roots);
    static const std::vector<std::string>& Roots();
};
