#pragma once

#include "support/WarPlayer.h"

#include <functional>
#include <string>
#include <vector>

// What a player does in each turn of a simulated war, from the most helpless to the most sensible.
struct WarPlan {
    struct Aims {
        std::string town;    // the enemy's
        std::string supply;  // the tile that feeds it
        std::string without; // one of Orders() that is never given, or none
    };

    const char* name;
    const char* explanation;
    void (*play)(WarPlayer& player, const Aims& aims);

    static const std::vector<WarPlan>& All();
    // What a plan can do without: the modes of a WarPlayer::Commit, and "help".
    static std::vector<std::string> Orders();
};
