#include "support/TemporaryFolder.h"
#include "walks/WalkPlayer.h"

#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <vector>

// velmarch_walk FILE [--shots DIR] [--large-letters] [options of the game]
int main(int count, char** arguments) {
    WalkPlayer::Options options;
    std::vector<const char*> forProgram{arguments[0]};
    const char* file = nullptr;
    for (int i = 1; i < count; ++i) {
        if (!file && arguments[i][0] != '-')
            file = arguments[i];
        else if (std::strcmp(arguments[i], "--shots") == 0 && i + 1 < count)
            options.shotFolder = arguments[++i];
        else if (std::strcmp(arguments[i], "--large-letters") == 0)
            options.hasLargeLetters = true;
        else
            forProgram.push_back(arguments[i]);
    }
    int exitCode = 2;
    const auto program =
        Program::ReadOptions(static_cast<int>(forProgram.size()), forProgram.data(), exitCode);
    if (!file || !program) {
        std::fputs("velmarch_walk FILE [--shots DIR] [--large-letters] [options of the game]\n", stderr);
        return exitCode;
    }

    // No window of the player's desktop takes part, unless one is wished for.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    const TemporaryFolder data;
    options.program = *program;
    if (options.program.dataFolder.empty())
        options.program.dataFolder = data.Path();
    try {
        return WalkPlayer(Walk(file), options).Play() ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 2;
    }
}
