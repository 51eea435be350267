#include "platform/graphics/Window.h"

#include "platform/assets/AssetFiles.h"
#include "platform/graphics/OpenGlContext.h"
#include "platform/graphics/OpenGlRenderer.h"
#include "platform/scene/Console.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
std::optional<Window::Display> displayOfTest;
std::optional<std::pair<glm::ivec2, Window::Mode>> askedMode;
bool keepsMode = false;
bool mustPresent = true;
bool hasFocus = true;

void SetFullscreen(Uint32 kind) {
    if (SDL_SetWindowFullscreen(window, kind) != 0)
        throw std::runtime_error(SDL_GetError());
}

int DisplayIndex() {
    return window ? std::max(0, SDL_GetWindowDisplayIndex(window)) : 0;
}

// With a title bar above it, a window as large as the display would hang over its edge.
bool MustBeMaximised(glm::ivec2 size) {
    SDL_Rect display{};
    SDL_Rect room{};
    return SDL_GetDisplayBounds(DisplayIndex(), &display) == 0 &&
           SDL_GetDisplayUsableBounds(DisplayIndex(), &room) == 0 && (size.x >= room.w || size.y >= room.h) &&
           size.x <= display.w && size.y <= display.h;
}

void ChangeWindow(glm::ivec2 size) {
    if (MustBeMaximised(size)) {
        SDL_SetWindowSize(window, size.x * 3 / 4, size.y * 3 / 4); // when the player makes it smaller again
        return SDL_MaximizeWindow(window);
    }
    if (SDL_GetWindowFlags(window) & SDL_WINDOW_MAXIMIZED)
        SDL_RestoreWindow(window);
    SDL_SetWindowSize(window, size.x, size.y);
    const int middle = static_cast<int>(SDL_WINDOWPOS_CENTERED_DISPLAY(DisplayIndex()));
    SDL_SetWindowPosition(window, middle, middle);
}

void ChangeMode(glm::ivec2 size, Window::Mode mode) {
    if (!window)
        return;
    if (mode == Window::Mode::Borderless)
        return SetFullscreen(SDL_WINDOW_FULLSCREEN_DESKTOP);
    SetFullscreen(0);
    if (mode == Window::Mode::Windowed)
        return ChangeWindow(size);
    SDL_SetWindowSize(window, size.x, size.y);
    SDL_DisplayMode wanted{};
    wanted.w = size.x;
    wanted.h = size.y;
    SDL_DisplayMode nearest{};
    if (SDL_GetClosestDisplayMode(DisplayIndex(), &wanted, &nearest))
        SDL_SetWindowDisplayMode(window, &nearest);
    SetFullscreen(SDL_WINDOW_FULLSCREEN);
}

void ShowIcon() {
    const std::optional<std::string> file = AssetFiles::Find("Interface/window_icon.png");
    SDL_Surface* icon = file ? IMG_Load(file->c_str()) : nullptr;
    SDL_SetWindowIcon(window, icon);
    SDL_FreeSurface(icon);
}

bool CreateContext(const std::string& title, glm::ivec2 size, int profile, int major, int minor) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, profile);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, major);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, minor);
    // The window only gets copies of finished pictures.
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 0);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    context = window ? SDL_GL_CreateContext(window) : nullptr;
    if (context) {
        ShowIcon();
        OpenGlContext::Begin();
        return true;
    }
    SDL_DestroyWindow(window);
    window = nullptr;
    return false;
}

} // namespace

bool Window::Open(const std::string& title, glm::ivec2 size) {
    if (window)
        return true;
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        Console::Error(std::string("There is no display: ") + SDL_GetError());
        return false;
    }
    if (!CreateContext(title, size, SDL_GL_CONTEXT_PROFILE_CORE, 3, 3) &&
        !CreateContext(title, size, SDL_GL_CONTEXT_PROFILE_ES, 3, 0)) {
        Console::Error(std::string("Neither OpenGL 3.3 nor OpenGL ES 3.0 can be used: ") + SDL_GetError());
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return false;
    }
    try {
        Renderer::Use(std::make_unique<OpenGlRenderer>());
    } catch (const std::runtime_error& error) {
        Console::Error(error.what());
        Close();
        return false;
    }
    try {
        SetMode(size, Mode::Windowed);
    } catch (const std::runtime_error& error) {
        Console::Warning(std::string("The window stays as it is: ") + error.what());
    }
    return true;
}

void Window::Close() {
    if (!window)
        return;
    Renderer::Use(nullptr);
    OpenGlContext::End();
    SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    window = nullptr;
    context = nullptr;
    askedMode.reset();
}

bool Window::IsOpen() {
    return window != nullptr;
}

void Window::SetMode(glm::ivec2 size, Mode mode) {
    const std::pair asked(size, mode);
    if (askedMode == asked)
        return;
    askedMode.reset(); // after a failure nobody knows
    if (std::exchange(keepsMode, false)) {
        askedMode = asked;
        return;
    }
    if (displayOfTest)
        displayOfTest->setMode(size, mode);
    else
        ChangeMode(size, mode);
    askedMode = asked;
}

void Window::KeepMode() {
    keepsMode = true;
}

void Window::SetVerticalSync(bool isOn) {
    if (window)
        SDL_GL_SetSwapInterval(isOn ? 1 : 0);
}

void Window::OverrideDisplay(std::optional<Display> display) {
    displayOfTest = std::move(display);
    askedMode.reset();
}

std::vector<glm::ivec2> Window::AvailableSizes() {
    if (displayOfTest)
        return displayOfTest->sizes;
    std::vector<glm::ivec2> sizes;
    const int display = DisplayIndex();
    for (int i = 0; i < SDL_GetNumDisplayModes(display); ++i) {
        SDL_DisplayMode mode{};
        if (SDL_GetDisplayMode(display, i, &mode) == 0)
            sizes.emplace_back(mode.w, mode.h);
    }
    const auto isSmaller = [](const glm::ivec2& one, const glm::ivec2& other) {
        return one.x != other.x ? one.x < other.x : one.y < other.y;
    };
    std::sort(sizes.begin(), sizes.end(), isSmaller);
    sizes.erase(std::unique(sizes.begin(), sizes.end()), sizes.end());
    return sizes;
}

glm::ivec2 Window::PixelSize() {
    glm::ivec2 size(0);
    if (window)
        SDL_GL_GetDrawableSize(window, &size.x, &size.y);
    return size;
}

float Window::PixelsPerUnit() {
    glm::ivec2 units(0);
    if (window)
        SDL_GetWindowSize(window, &units.x, &units.y);
    return units.x > 0 ? static_cast<float>(PixelSize().x) / static_cast<float>(units.x) : 1.0f;
}

float Window::PixelsPerPoint() {
    float pixelsPerInch = 0.0f;
    if (window)
        SDL_GetDisplayDPI(DisplayIndex(), &pixelsPerInch, nullptr, nullptr);
    return std::max(2.0f, pixelsPerInch / 163.0f);
}

bool Window::IsVisible() {
    return window && !(SDL_GetWindowFlags(window) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED));
}

void Window::Present() {
    if (!window)
        return;
    SDL_GL_SwapWindow(window);
    mustPresent = false;
}

bool Window::MustPresent() {
    return mustPresent;
}

void Window::Note(const SDL_WindowEvent& event) {
    mustPresent = true;
    if (event.event == SDL_WINDOWEVENT_FOCUS_GAINED || event.event == SDL_WINDOWEVENT_FOCUS_LOST)
        hasFocus = event.event == SDL_WINDOWEVENT_FOCUS_GAINED;
}

bool Window::HasFocus() {
    return hasFocus;
}

void Window::MakeRoom() {
    if (displayOfTest)
        displayOfTest->setRoom(true);
    if (window && SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN)
        SDL_MinimizeWindow(window);
}

void Window::ComeBack() {
    if (displayOfTest)
        displayOfTest->setRoom(false);
    if (!window)
        return;
    if (SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED)
        SDL_RestoreWindow(window);
    SDL_RaiseWindow(window);
}

int Window::RefreshRate() {
    SDL_DisplayMode mode{};
    const bool isKnown = window && SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &mode) == 0 &&
                         mode.refresh_rate > 0;
    return isKnown ? mode.refresh_rate : 60;
}
