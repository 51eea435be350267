#include "platform/graphics/FontLibrary.h"

#include "platform/assets/AssetFiles.h"
#include "platform/graphics/Font.h"
#include "platform/scene/Texts.h"

#include <stdexcept>

namespace {

constexpr const char* table = "fonts/fonts.txt";

std::vector<std::unique_ptr<Font>> Load() {
    const std::optional<std::string> lines = AssetFiles::Read(table);
    if (!lines)
        throw std::runtime_error("The fonts are missing: tools/make-art makes them");
    std::vector<std::unique_ptr<Font>> fonts;
    for (const std::string_view line : Split(*lines, '\n')) {
        if (line.empty())
            continue;
        const std::vector<std::string_view> parts = Split(line, '\t');
        const std::optional<std::string> file =
            parts.size() == 3 ? AssetFiles::Find("fonts/" + std::string(parts[2])) : std::nullopt;
        if (!file)
            throw std::runtime_error(std::string(table) + ": expected family, style and file, found \"" +
                                     std::string(line) + "\"");
        fonts.push_back(std::make_unique<Font>(std::string(parts[0]), std::string(parts[1]), *file));
    }
    if (fonts.empty())
        throw std::runtime_error(std::string("There are no fonts in ") + table);
    return fonts;
}

} // namespace

const std::vector<std::unique_ptr<Font>>& FontLibrary::All() {
    static const std::vector<std::unique_ptr<Font>> fonts = Load();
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

const Font& FontLibrary::Default() {
    const Font* font = Find("Lora");
    return font ? *font : *All().front();
}
