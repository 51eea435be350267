#include "support/Pictures.h"

#include "platform/graphics/Screen.h"
#include "platform/graphics/Texture.h"
#include "platform/graphics/Window.h"

#include <cstdlib>
#include <filesystem>

static const char* Folder() {
    return std::getenv("VELMARCH_SHOTS");
}

bool Pictures::AreWanted() {
    return Folder() != nullptr;
}

void Pictures::OpenWindow(glm::ivec2 size) {
    if (!AreWanted())
        return;
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Window::Open("Pictures", size);
}

void Pictures::Save(const std::string& name) {
    if (!AreWanted() || !Window::IsOpen())
        return;
    std::filesystem::create_directories(Folder());
    const glm::ivec2 size = Screen::Size();
    Screen::Capture()->SavePng(std::string(Folder()) + "/" + name + " " + std::to_string(size.x) + "x" +
                               std::to_string(size.y) + ".png");
}
