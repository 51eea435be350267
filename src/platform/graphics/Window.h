#pragma once

#include <glm/vec2.hpp>

#include <functional>
#include <optional>
#include <string>
#include <vector>

struct SDL_WindowEvent;

// The program's one window and its graphics context. Opening it puts a drawing renderer in use.
class Window {
public:
    enum class Mode { Windowed, Borderless, Fullscreen };

    // False, with a message in the console, when there is no usable OpenGL.
    static bool Open(const std::string& title, glm::ivec2 size);
    static void Close();
    static bool IsOpen();

    // What was asked for last isn't done again: the player may have made the window larger since. Throws when
    // the display refuses.
    static void SetMode(glm::ivec2 size, Mode mode);
    // The next mode that is asked for is only noted: it was chosen in an earlier run.
    static void KeepMode();
    static void SetVerticalSync(bool isOn);
    // Sizes that the display offers, smallest first.
    static std::vector<glm::ivec2> AvailableSizes();
    // In pixels, which on some displays are finer than the window's own units.
    static glm::ivec2 PixelSize();
    // Window units to pixels, for the pointer.
    static float PixelsPerUnit();
    // Fingers and eyes measure in points of 1/163 inch. Never below two pixels: SDL may not know the size.
    static float PixelsPerPoint();

    // Neither hidden nor minimised.
    static bool IsVisible();
    static bool HasFocus();
    // For what the player is sent to on the same screen, which a full one would hide.
    static void MakeRoom();
    // Before all others, as the player goes on here.
    static void ComeBack();
    // Of its display: pictures a second.
    static int RefreshRate();
    // Brings what was drawn to the player's eyes.
    static void Present();
    // Since the last time something may have painted over the window, or it has another size or display.
    static bool MustPresent();
    // The system says that something has happened to the window; for the reader of events.
    static void Note(const SDL_WindowEvent& event);

    // For tests: a display that offers these sizes, and what becomes of what is asked of it.
    struct Display {
        std::vector<glm::ivec2> sizes;
        std::function<void(glm::ivec2 size, Mode mode)> setMode;
        std::function<void(bool hasRoom)> setRoom = [](bool) {}; // for others
    };
    static void OverrideDisplay(std::optional<Display> display);
};
