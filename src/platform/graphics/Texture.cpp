#include "platform/graphics/Texture.h"

#include "platform/scene/Console.h"

#include <SDL_image.h>
#include <SDL_thread.h>
#include <glm/common.hpp>

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>
#include <future>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>

struct PreparedPixels {
    std::future<std::vector<std::uint8_t>> coming;
};

namespace {

constexpr int largestSide = 16384;

int BytesPerPixel(Texture::Format format) {
    return format == Texture::Format::Color ? 4 : 1;
}

// Rows from the bottom up, or nothing, with an SDL error, for a picture that can't be used. Frees what was
// loaded.
std::vector<std::uint8_t> ReadPixels(SDL_Surface* surface, glm::ivec2& size) {
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32) {
        SDL_Surface* const loaded = surface;
        surface = SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGBA32, 0);
        SDL_FreeSurface(loaded);
    }
    if (!surface)
        return {};
    if (surface->w > largestSide || surface->h > largestSide) {
        SDL_SetError("it is too large");
        SDL_FreeSurface(surface);
        return {};
    }
    size = {surface->w, surface->h};
    const std::size_t row = static_cast<std::size_t>(size.x) * 4;
    std::vector<std::uint8_t> pixels(row * size.y);
    for (int y = 0; y < size.y; ++y)
        std::memcpy(&pixels[row * (size.y - 1 - y)],
                    static_cast<const std::uint8_t*>(surface->pixels) + y * surface->pitch, row);
    SDL_FreeSurface(surface);
    return pixels;
}

void ReportUnread(const std::string& name) {
    Console::Error("Can't read the picture " + name + ": " + SDL_GetError());
}

Ref<Texture> FromSurface(SDL_Surface* loaded, const std::string& name) {
    glm::ivec2 size;
    std::vector<std::uint8_t> pixels = ReadPixels(loaded, size);
    if (!pixels.empty())
        return Texture::FromPixels(size, std::move(pixels));
    ReportUnread(name);
    return nullptr;
}

SDL_Surface* LoadSurface(std::span<const std::byte> file) {
    SDL_RWops* source = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
    return source ? IMG_Load_RW(source, 1) : nullptr;
}

// The size of a PNG that is there from its first byte to its last; nothing for other files.
std::optional<glm::ivec2> SizeOfPng(std::span<const std::byte> file) {
    constexpr std::string_view start("\x89PNG\r\n\x1A\n\0\0\0\rIHDR", 16);
    constexpr std::string_view end("\0\0\0\0IEND\xAE\x42\x60\x82", 12);
    const std::string_view text(reinterpret_cast<const char*>(file.data()), file.size());
    if (text.size() < 64 || !text.starts_with(start) || !text.ends_with(end))
        return std::nullopt;
    const auto readNumber = [&](std::size_t at) {
        std::uint32_t number = 0;
        for (std::size_t i = at; i < at + 4; ++i)
            number = number << 8 | std::to_integer<std::uint32_t>(file[i]);
        return number;
    };
    const std::uint32_t width = readNumber(16);
    const std::uint32_t height = readNumber(20);
    if (width == 0 || width > largestSide || height == 0 || height > largestSide)
        return std::nullopt;
    return glm::ivec2(width, height);
}

} // namespace

Texture::Texture(glm::ivec2 size, Format format) : size(size), format(format), changedTo(size.y) {
    pixels.resize(static_cast<std::size_t>(size.x) * size.y * BytesPerPixel(format));
}

Ref<Texture> Texture::Load(const std::string& path) {
    return FromSurface(IMG_Load(path.c_str()), path);
}

Ref<Texture> Texture::FromFile(std::span<const std::byte> file, const std::string& name) {
    const std::optional<glm::ivec2> size = SizeOfPng(file);
    if (!size)
        return FromSurface(LoadSurface(file), name);
    Ref<Texture> texture = MakeShared<Texture>(glm::ivec2(0));
    texture->size = *size;
    texture->changedTo = size->y;
    texture->file = PictureFile(file, name);
    texture->fileName = name;
    return texture;
}

std::vector<std::uint8_t> Texture::PixelsOf(const PictureFile& file, glm::ivec2 size) {
    const std::string content = file.Read();
    if (content.empty()) {
        SDL_SetError("it has gone from the disk");
        return {};
    }
    glm::ivec2 found(0);
    std::vector<std::uint8_t> pixels = ReadPixels(LoadSurface(std::as_bytes(std::span(content))), found);
    if (found == size)
        return pixels;
    if (!pixels.empty())
        SDL_SetError("it has changed since it was loaded");
    return {};
}

void Texture::PreparePixels() const {
    if (file.IsEmpty() || !pixels.empty() || preparedPixels)
        return;
    preparedPixels =
        std::make_shared<PreparedPixels>(std::async(std::launch::async, [file = file, size = size] {
            std::vector<std::uint8_t> unpacked = PixelsOf(file, size);
            SDL_TLSCleanup(); // the thread's last error
            return unpacked;
        }));
}

// What turns out to be damaged only now is drawn as nothing, and isn't read again.
void Texture::Unpack() const {
    const std::shared_ptr<PreparedPixels> ready = std::move(preparedPixels);
    if (ready)
        pixels = ready->coming.get();
    if (pixels.empty())
        pixels = PixelsOf(file, size); // again: what was wrong is only known to the thread that read it
    if (pixels.empty()) {
        ReportUnread(fileName);
        file = {};
    }
    pixels.resize(static_cast<std::size_t>(size.x) * size.y * 4);
}

void Texture::Uploaded() const {
    changedFrom = changedTo = 0;
    if (!file.IsEmpty())
        std::vector<std::uint8_t>().swap(pixels); // clear() and {} keep the memory
}

Ref<Texture> Texture::FromPixels(glm::ivec2 size, std::vector<std::uint8_t> pixels) {
    Ref<Texture> texture = MakeShared<Texture>(glm::ivec2(0));
    texture->size = size;
    texture->changedTo = size.y;
    texture->pixels = std::move(pixels);
    texture->pixels.resize(static_cast<std::size_t>(size.x) * size.y * 4);
    return texture;
}

Ref<Texture> Texture::WithPalette() const {
    Ref<Texture> texture = MakeShared<Texture>(size, Format::Palette);
    auto& colors = texture->palette;
    const std::uint8_t* from = Pixels().data();
    std::size_t number = 0;
    for (std::uint8_t& pixel : texture->pixels) {
        std::array<std::uint8_t, 4> color;
        std::memcpy(color.data(), from, color.size());
        from += color.size();
        if (colors.empty() || colors[number] != color) // in flat areas it is mostly the neighbour's
            number = static_cast<std::size_t>(std::ranges::find(colors, color) - colors.begin());
        if (number == 256)
            throw std::runtime_error("Expected a picture of at most 256 colours: " + fileName);
        if (number == colors.size())
            colors.push_back(color);
        pixel = static_cast<std::uint8_t>(number);
    }
    return texture;
}

const std::vector<std::uint8_t>& Texture::Pixels() const {
    if (pixels.empty() && !file.IsEmpty())
        Unpack();
    if (isDrawnOnCard && storage && pixels.empty())
        pixels = storage->ReadPixels();
    return pixels;
}

Color Texture::PixelAt(glm::ivec2 place) const {
    const std::vector<std::uint8_t>& all = Pixels();
    if (all.empty())
        return Color(0.0f, 0.0f, 0.0f, 0.0f);
    place = glm::clamp(place, glm::ivec2(0), size - 1);
    const std::size_t index = static_cast<std::size_t>(place.y) * size.x + place.x;
    if (format == Format::Coverage)
        return Color(1.0f, 1.0f, 1.0f, static_cast<float>(all[index]) / 255.0f);
    const std::uint8_t* pixel = format == Format::Palette ? palette[all[index]].data() : &all[index * 4];
    return Color(glm::vec4(pixel[0], pixel[1], pixel[2], pixel[3]) / 255.0f);
}

std::optional<std::uint8_t> Texture::NumberOf(const Color& color) const {
    const auto found =
        std::ranges::find(palette, std::bit_cast<std::array<std::uint8_t, 4>>(color.ToBytes()));
    if (found == palette.end())
        return std::nullopt;
    return static_cast<std::uint8_t>(found - palette.begin());
}

void Texture::SetPixels(glm::ivec2 corner, glm::ivec2 area, const std::uint8_t* rows) {
    content = ContentNumber::Next();
    if (!file.IsEmpty()) {
        Pixels();
        file = {};
    }
    const int bytes = BytesPerPixel(format);
    for (int y = 0; y < area.y; ++y)
        std::memcpy(&pixels[(static_cast<std::size_t>(corner.y + y) * size.x + corner.x) * bytes],
                    rows + static_cast<std::size_t>(y) * area.x * bytes,
                    static_cast<std::size_t>(area.x) * bytes);
    changedFrom = changedTo > changedFrom ? std::min(changedFrom, corner.y) : corner.y;
    changedTo = std::max(changedTo, corner.y + area.y);
}

void Texture::SetSmooth(bool smooth) {
    content = ContentNumber::Next();
    isSmooth = smooth;
    storage.reset();
    changedFrom = 0;
    changedTo = size.y;
}

bool Texture::SetDrawnSize(glm::vec2 drawn) {
    constexpr float rounding = 0.01f;
    const glm::vec2 reduction = glm::vec2(size) / glm::max(drawn, 1.0f);
    const int levels =
        std::max(0, static_cast<int>(std::log2(std::min(reduction.x, reduction.y)) + rounding));
    if (storage && levels >= unneededLevels) // the card keeps what it has
        return false;
    unneededLevels = levels;
    return storage != nullptr;
}

bool Texture::SavePng(const std::string& path) const {
    const std::vector<std::uint8_t>& all = Pixels();
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, size.x, size.y, 32, SDL_PIXELFORMAT_RGBA32);
    if (!surface || format != Format::Color || all.empty()) {
        SDL_FreeSurface(surface);
        return false;
    }
    const std::size_t row = static_cast<std::size_t>(size.x) * 4;
    for (int y = 0; y < size.y; ++y)
        std::memcpy(static_cast<std::uint8_t*>(surface->pixels) + y * surface->pitch,
                    &all[row * (size.y - 1 - y)], row);
    const bool isSaved = IMG_SavePNG(surface, path.c_str()) == 0;
    SDL_FreeSurface(surface);
    if (!isSaved)
        Console::Error("Can't write the picture " + path + ": " + IMG_GetError());
    return isSaved;
}
