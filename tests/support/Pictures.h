#pragma once

#include <glm/vec2.hpp>

#include <string>

// Pictures for whoever changes what is drawn. They are only taken where a folder is named for them:
//
//     VELMARCH_SHOTS=/tmp build/debug/velmarch_tests --gtest_filter='*Pictures*'
class Pictures {
public:
    static bool AreWanted();
    // One that nobody sees, if they are wanted.
    static void OpenWindow(glm::ivec2 size);
    // What the window shows, as "map near 1920x1080.png".
    static void Save(const std::string& name);
};

// What a test is called that runs at several sizes: "1280x720", as its pictures are.
inline constexpr auto nameOfSize = [](const auto& test) {
    return std::to_string(test.param.x) + "x" + std::to_string(test.param.y);
};
