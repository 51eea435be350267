#include "platform/assets/AssetFiles.h"

#include "platform/device/Files.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>

#include <algorithm>
#include <filesystem>

namespace {

std::vector<std::string> roots;

std::filesystem::path ProgramFolder() {
    char* base = SDL_GetBasePath();
    const std::filesystem::path folder = base ? base : ".";
    SDL_free(base);
    return folder;
}

// Those of a checkout or of an installed game, whichever is nearest at or above the program.
std::vector<std::string> FindRoots() {
    const std::filesystem::path start = ProgramFolder();
    for (std::filesystem::path folder = start; folder.has_relative_path(); folder = folder.parent_path()) {
        if (std::filesystem::is_directory(folder / "assets"))
            return {folder / "assets", folder / "build/art"};
        if (std::filesystem::is_directory(folder / "share/velmarch"))
            return {folder / "share/velmarch/assets", folder / "share/velmarch/art"};
    }
    return {start / "assets"};
}

// Parts of paths come from far away, such as the name of a player's picture: none may lead out.
bool IsInside(const std::filesystem::path& path) {
    return path.is_relative() && std::ranges::find(path, "..") == path.end();
}

} // namespace

void AssetFiles::SetRoots(std::vector<std::string> replacement) {
    roots = std::move(replacement);
}

const std::vector<std::string>& AssetFiles::Roots() {
    if (roots.empty())
        roots = FindRoots();
    return roots;
}

std::optional<std::string> AssetFiles::Find(const std::string& path) {
    if (!IsInside(path))
        return std::nullopt;
    for (const std::string& root : Roots()) {
        std::string full = root + "/" + path;
        std::error_code ignored;
        if (std::filesystem::is_regular_file(full, ignored))
            return full;
    }
    return std::nullopt;
}

std::optional<std::string> AssetFiles::Read(const std::string& path) {
    const std::optional<std::string> found = Find(path);
    std::string content;
    if (!found || !Files::Read(*found, content))
        return std::nullopt;
    return content;
}
