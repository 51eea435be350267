#include "platform/device/Cursor.h"

#include "platform/scene/Console.h"

#include <SDL.h>

#include <utility>

namespace {

struct FreeCursor {
    void operator()(SDL_Cursor* cursor) const { SDL_FreeCursor(cursor); }
};
struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};

bool isHeld = false; // also without a screen

// The system counts rows from the top.
std::vector<std::uint8_t> RowsFromTop(const Texture& picture) {
    const std::size_t row = static_cast<std::size_t>(picture.Width()) * 4;
    const std::vector<std::uint8_t>& pixels = picture.Pixels();
    std::vector<std::uint8_t> turned;
    turned.reserve(pixels.size());
    for (int y = picture.Height() - 1; y >= 0; --y) {
        const auto begin = pixels.begin() + static_cast<std::ptrdiff_t>(row * static_cast<std::size_t>(y));
        turned.insert(turned.end(), begin, begin + static_cast<std::ptrdiff_t>(row));
    }
    return turned;
}

SDL_Cursor* MakeCursor(const Texture& picture) {
    std::vector<std::uint8_t> pixels = RowsFromTop(picture);
    const std::unique_ptr<SDL_Surface, FreeSurface> surface(SDL_CreateRGBSurfaceWithFormatFrom(
        pixels.data(), picture.Width(), picture.Height(), 32, picture.Width() * 4, SDL_PIXELFORMAT_RGBA32));
    return surface ? SDL_CreateColorCursor(surface.get(), 0, 0) : nullptr;
}

} // namespace

void Cursor::SetPicture(const Ref<Texture>& picture) {
    static std::unique_ptr<SDL_Cursor, FreeCursor> current;
    if (!SDL_WasInit(SDL_INIT_VIDEO))
        return;
    std::unique_ptr<SDL_Cursor, FreeCursor> made(picture ? MakeCursor(*picture) : nullptr);
    if (picture && !made)
        Console::Warning(std::string("Cursor: the picture can't be used: ") + SDL_GetError());
    SDL_SetCursor(made ? made.get() : SDL_GetDefaultCursor());
    current = std::move(made);
}

void Cursor::SetVisible(bool isVisible) {
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_ShowCursor(isVisible ? SDL_ENABLE : SDL_DISABLE);
}

void Cursor::SetLocked(bool isLocked) {
    isHeld = isLocked;
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_SetRelativeMouseMode(isLocked ? SDL_TRUE : SDL_FALSE);
}

bool Cursor::IsLocked() {
    return isHeld;
}
