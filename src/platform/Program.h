#pragma once

#include <glm/vec2.hpp>

#include <optional>
#include <string>

// What the program can be told on its command line.
struct ProgramOptions {
    std::string dataFolder; // none: the system's place for it
    glm::ivec2 size{1280, 720};
    bool isSizeAsked = false;
    std::optional<double> seconds; // quit by itself after them
    bool isMobile = false;
    bool isFine = false; // draws all that needs a graphics card, also without one
};

// The program from its start to its end: the window, the first scene, frame after frame.
class Program {
public:
    // Where every run begins.
    static constexpr const char* firstScene = "scenes/Boot.xml";

    // None when there is nothing to run: help was asked for, or an option is wrong. Says so itself.
    static std::optional<ProgramOptions> ReadOptions(int count, const char* const* arguments, int& exitCode);

    // Plays until the player or the time is done; answers the program's exit code.
    static int Run(const ProgramOptions& options);

    // The parts of Run, for who steps the frames himself.
    static bool Start(const ProgramOptions& options, bool hasWindow = true);
    // Returns when the next frame is due.
    static void PlayFrame();
    static void Finish();
};
