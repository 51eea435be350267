#include "platform/graphics/FontLibrary.h"

#include "platform/graphics/Font.h"

#include <SDL.h>

#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace {

std::vector<std::unique_ptr<Font>> fonts;

std::string FindFolder() {
    char* programFolder = SDL_GetBasePath();
    std::filesystem::path folder = programFolder ? programFolder : ".";
    SDL_free(programFolder);
    for (;; folder = folder.parent_path()) {
        for (const char* place : {"fonts", "art/fonts", "build/art/fonts"})
            if (std::filesystem::exists(folder / place / "fonts.txt"))
                return (folder / place).string();
        if (folder == folder.parent_path())
            throw std::runtime_error("The fonts are missing: tools/make-art makes them");
    }
}

} // namespace

void FontLibrary::Load(const std::string& folder) {
    const std::string table = (std::filesystem::path(folder) / "fonts.txt").string();
    std::ifstream lines(table);
    std::vector<std::unique_ptr<Font>> loaded;
    for (std::string line; std::getline(lines, line);) {
        std::istringstream parts(line);
        std::string family, style, file;
        if (std::getline(parts, family, '\t') && std::getline(parts, style, '\t') &&
            std::getline(parts, file))
            loaded.push_back(
                std::make_unique<Font>(family, style, (std::filesystem::path(folder) / file).string()));
        else if (!line.empty())
            throw std::runtime_error(table + ": expected family, style and file, found \"" + line + "\"");
    }
    if (loaded.empty())
        throw std::runtime_error("There are no fonts in " + table);
    fonts = std::move(loaded);
}

const std::vector<std::unique_ptr<Font>>& FontLibrary::All() {
    if (fonts.empty())
        Load(FindFolder());
    return fonts;
}

const Font* FontLibrary::FindExactly(std::string_view family, std::string_view style) {
    for (const auto& font : All())
        if (font->Family() == family && font->Style() == style)
            return font.get();
    return nullptr;
}

const Font* FontLibrary::Find(std::string_view family, std::string_view style) {
    if (const Font* font = FindExactly(family, style))
        return font;
    return FindExactly(family, "Regular");
}

const Font* FontLibrary::FindAsset(std::string_view assetName) {
    for (const auto& font : All())
        if (font->AssetName() == assetName)
            return font.get();
    return nullptr;
}

const Font& FontLibrary::Default() {
    const Font* font = Find("Lora");
    return font ? *font : *All().front();
}
