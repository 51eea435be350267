#pragma once

#include <glm/vec2.hpp>

#include <functional>
#include <optional>
#include <string>
#include <vector>

// The program's one window and its graphics context. Opening it puts a drawing renderer in use.
class Window {
public:
    enum class Mode { Windowed, Borderless, Fullscreen };

    // False, with a message in the console, when there is no usable OpenGL.
    static bool Open(const std::string& title, glm::ivec2 size, Mode mode = Mode::Windowed);
    static void Close();
    static bool IsOpen();

    // Throws when the display refuses.
    static void SetMode(glm::ivec2 size, Mode mode);
    static void SetVerticalSync(bool isOn);
    // Sizes that the display offers, smallest first.
    static std::vector<glm::ivec2> AvailableSizes();
    // In pixels, which on some displays are finer than the window's own units.
    static glm::ivec2 PixelSize();
    // Window units to pixels, for the pointer.
    static float PixelsPerUnit();

    // Brings what was drawn to the player's eyes.
    static void Present();

    // For tests: a display that offers these sizes, and what becomes of a mode that is asked of it.
    struct Display {
        std::vector<glm::ivec2> sizes;
        std::function<void(glm::ivec2 size, Mode mode)> setMode;
    };
    static void OverrideDisplay(std::optional<Display> display);
};
