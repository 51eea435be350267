#pragma once

#include "platform/Program.h"
#include "walks/Walk.h"

#include <string>

class TestGame;

// Plays a walk on the real program, a sixtieth of a second a frame. Every run of the program is a process of
// its own, so that nothing is left over but the player's files.
class WalkPlayer {
public:
    struct Options {
        ProgramOptions program;
        std::string shotFolder;       // none: pictures are drawn, but not kept
        bool hasLargeLetters = false; // the largest, in the dyslexic font, on the largest interface
    };

    WalkPlayer(const Walk& walk, Options options) : walk(walk), options(std::move(options)) {}

    // False, with a message on the terminal, at the first step that fails.
    bool Play();

private:
    bool PlayRun(const Walk::Run& run, double& seconds);
    // Each has a folder of its own, and the first one keeps the accounts of all.
    ProgramOptions Take(const std::string& device) const;
    void PlaySteps(const Walk::Run& run, TestGame& game);
    void Do(const WalkStep& step, TestGame& game);
    void TakeShot(const std::string& name);

    const Walk& walk;
    Options options;
};
