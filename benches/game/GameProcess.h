#pragma once

#include <string>

// The game in a process of its own, at the player's pace: so its time and memory are the whole program's.
class GameProcess {
public:
    struct Figures {
        double processorShare; // at rest, of one core
        double megabytes;      // of memory
        double secondsToMenu;  // from the start of the game, by the clock
    };
    // Of the menu, the map, a conversation or the war.
    static Figures Measure(const std::string& place);

    // What ./bench runs in that process: the arguments after the program's name.
    static constexpr const char* option = "--rest-in";
    static int Run(const std::string& place);
};
