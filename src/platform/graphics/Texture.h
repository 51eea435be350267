#pragma once

#include "platform/graphics/Color.h"
#include "platform/graphics/ContentNumber.h"
#include "platform/graphics/PictureFile.h"
#include "platform/scene/Ref.h"

#include <glm/vec2.hpp>

#include <array>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

// What a renderer keeps of a texture.
class TextureStorage {
public:
    virtual ~TextureStorage() = default;
    // Only asked for what was drawn on the graphics card.
    virtual std::vector<std::uint8_t> ReadPixels() const { return {}; }
};

struct PreparedPicture;
struct PreparedPixels;

// A picture. Its pixels stay readable here; the renderer uploads them when it is first drawn.
//
// One from a file is unpacked only when it is drawn or read: most pictures of a scene wait on hidden panels.
//
// Pixels and texture coordinates count from the bottom left.
class Texture : public Referable {
public:
    enum class Format {
        Color,    // four bytes a pixel: red, green, blue, alpha (straight)
        Coverage, // one byte a pixel, drawn as white of that strength: glyphs
        Palette   // one byte a pixel, the number of its colour: only read, never drawn
    };

    Texture(glm::ivec2 size, Format format = Format::Color);

    // None, with a message in the console, when the file is missing or no picture.
    static Ref<Texture> Load(const std::string& path);
    static Ref<Texture> FromFile(std::span<const std::byte> file, const std::string& name);
    // Rows from the bottom up.
    static Ref<Texture> FromPixels(glm::ivec2 size, std::vector<std::uint8_t> pixels);
    // A copy to be read, which takes a quarter of the memory. Throws for more than 256 colours.
    Ref<Texture> WithPalette() const;

    glm::ivec2 Size() const { return size; }
    int Width() const { return size.x; }
    int Height() const { return size.y; }

    // The nearest pixel inside for places outside.
    Color PixelAt(glm::ivec2 place) const;
    const std::vector<std::uint8_t>& Pixels() const;
    // Begins to unpack them beside the game, for whoever reads them later.
    void PreparePixels() const;
    // How a palette's colour stands in the pixels; nothing when none of them has it.
    std::optional<std::uint8_t> NumberOf(const Color& color) const;
    void SetPixels(glm::ivec2 corner, glm::ivec2 area, const std::uint8_t* rows);

    // Another one after every change.
    long long Content() const { return content; }

    // Hard pixel edges when enlarged, for pictures whose colours are looked up.
    void SetSmooth(bool smooth);
    // How large it is drawn now, in pixels of the screen: the card gets no finer copy than that takes. True
    // when it has a coarser one, which is drawn while Renderer::Prepare unpacks the picture again. Without
    // this it gets the whole picture.
    bool SetDrawnSize(glm::vec2 drawn);

    bool SavePng(const std::string& path) const;

private:
    friend class OpenGlRenderer;
    friend class RenderTarget;

    // Nothing for a damaged file. Also called beside the game.
    static std::vector<std::uint8_t> PixelsOf(const PictureFile& file, glm::ivec2 size);
    void Unpack() const;
    // The renderer has the pixels now.
    void Uploaded() const;

    glm::ivec2 size;
    Format format;
    bool isSmooth = true;
    int unneededLevels = 0; // the finest copies, which drawing wouldn't take
    mutable long long content = ContentNumber::Next();
    bool isDrawnOnCard = false; // the truth lies there, pixels are read back when asked for
    mutable PictureFile file;   // a PNG; none for other pictures and changed ones
    std::string fileName;
    mutable std::vector<std::uint8_t> pixels;
    std::vector<std::array<std::uint8_t, 4>> palette;
    // Rows changed since the last upload.
    mutable int changedFrom = 0;
    mutable int changedTo = 0;
    mutable std::unique_ptr<TextureStorage> storage;
    mutable std::shared_ptr<PreparedPicture> prepared;
    mutable std::shared_ptr<PreparedPixels> preparedPixels;
};
