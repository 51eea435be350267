#pragma once

#include "war/units/WarToken.h"

#include <functional>
#include <optional>
#include <random>
#include <string>
#include <vector>

class WarTile;

// Plays the player's side of an operation by what the tiles offer, as a person would with the mouse.
class WarPlayer {
public:
    // Something that a press on a tile would do now, after a unit was picked or something called in.
    struct Commit {
        std::string mode;   // "bomb", "support", "paratrooper", "marine", "reinforce", or empty
        Ref<WarToken> unit; // picked before; none for what needs none
        Ref<WarTile> tile;
        TileActionType action = TileActionType::None;
    };

    explicit WarPlayer(unsigned seed) : chance(seed) {}

    static std::vector<Commit> Commits();
    static void Do(const Commit& commit); // no reinforcement, which is many commits
    // The best toward a goal that a simple reckoning finds, among those that are allowed; none where nothing
    // is worth its point.
    static std::optional<Commit> BestToward(
        const std::string& goal,
        const std::function<bool(const Commit&)>& isAllowed = [](const Commit&) { return true; });

    const Commit& AnyOf(const std::vector<Commit>& commits) { return commits[chance() % commits.size()]; }
    // A turn of commits drawn by chance.
    void PlayAtRandom();
    // A turn toward a goal, by the best of each moment.
    void PlayToward(const std::string& goal);
    // Units from the stock wherever there is room for them.
    static void Reinforce(const std::string& goal);

private:
    std::mt19937 chance;
};
