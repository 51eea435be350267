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
        std::string without; // an order that is never given, named as WarPlayer::Commit::mode, or "help"
    };

    const char* name;
    const char* explanation;
    void (*play)(WarPlayer& player, const Aims& aims);

    static const std::vector<WarPlan>& All();
};
